#pragma once
#include <map>

#include "engine/screen/AbstractScreen.h"

struct ScreenEvent;

// Shows one main screen at a time, and covers everything while the game must not be touched.
class ScreenManager : public Owner {
public:
    static ScreenManager& getInstance();

    void init(Container& root);
    void add(const Ref<AbstractScreen>& screen) { screens[screen->id] = screen; }
    AbstractScreen* getScreenById(const std::string& id) const;

    // Nothing before the first screen. During a switch, until the new screen has come in, still the old one.
    std::string getCurrentScreenId() const { return current ? current->id : ""; }

    void changeTo(const std::string& id);
    // Ends a switch that is under way, so that the next one can begin.
    void finishSwitch();

private:
    void onTransitionIn(const ScreenEvent& event);
    void onTransitionOut(const ScreenEvent& event);
    void lock();
    void unlock();

    Container* root = nullptr;
    std::map<std::string, Ref<AbstractScreen>> screens;
    Ref<AbstractScreen> current, next, leaving;
    Ref<DisplayObject> cover;
};
