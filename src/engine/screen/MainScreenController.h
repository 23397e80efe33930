#pragma once
#include <map>

#include "engine/screen/IMainScreen.h"

struct ScreenEvent;

// Goes from one main screen to another, with their controllers, when anybody asks for it on the bus.
class MainScreenController : public Owner {
public:
    static MainScreenController& getInstance();

    void init(Container& root);
    // Without `destroysCurrent` this screen comes over the one that is shown, which stays.
    void addScreen(const Ref<AbstractScreen>& screen, IMainScreen& controller, bool destroysCurrent = true);

private:
    struct Entry {
        IMainScreen* controller;
        bool destroysCurrent;
    };

    void onChangeScreen(const ScreenEvent& event);

    Container* root = nullptr;
    std::map<std::string, Entry> entries;
};
