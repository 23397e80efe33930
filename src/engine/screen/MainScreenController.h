#pragma once
#include <map>

#include "engine/screen/IMainScreen.h"

struct ScreenEvent;

// Goes from one main screen to another, with their controllers, when anybody asks for it on the bus.
class MainScreenController : public Owner {
public:
    static MainScreenController& getInstance();

    void init(Container& root);
    void addScreen(const Ref<AbstractScreen>& screen, IMainScreen& controller);

private:
    void onChangeScreen(const ScreenEvent& event);

    Container* root = nullptr;
    std::map<std::string, IMainScreen*> controllers;
};
