#pragma once
#include <map>

#include "engine/screen/AbstractScreen.h"

struct ScreenEvent;

// Shows one main screen at a time, and covers all but windows and lessons while the game must not be touched.
class ScreenManager : public Owner {
public:
    static ScreenManager& getInstance();

    void init(Container& root);
    void add(const Ref<AbstractScreen>& screen) { screens[screen->id] = screen; }
    void remove(const std::string& id) { screens.erase(id); }
    AbstractScreen* getScreenById(const std::string& id) const;

    // Nothing before the first screen. During a switch, until the new screen has come in, still the old one.
    std::string getCurrentScreenId() const { return current ? current->id : ""; }

    // Without `destroyCurrent` the old screen stays beneath the new one, as `last`, and is current again when that one has left.
    void changeTo(const std::string& id, bool destroyCurrent = true, bool build = true);
    // Ends a switch that is under way, so that the next one can begin.
    void finishSwitch();

    Ref<AbstractScreen> last;
    Ref<DisplayObject> lock;  // the cover, while the game is locked

private:
    void onTransitionIn(const ScreenEvent& event);
    void onTransitionOut(const ScreenEvent& event);
    void onLock();
    void onUnlock();

    Container* root = nullptr;
    std::map<std::string, Ref<AbstractScreen>> screens;
    Ref<AbstractScreen> current, next, leaving;
};
