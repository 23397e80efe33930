#pragma once
#include "runtime/display/Button.h"

class MobileTutorialArrowUtil;
class Popup;

// Opens the quests from the map, and tells how many prizes wait there. Before the first one is collected, a lesson darkens everything
// else and points at it.
class QuestButton : public Owner {
public:
    explicit QuestButton(Ref<Container> mapLayer) : mapLayer(std::move(mapLayer)) {}
    void build();
    void destroy();

    // Draws it anew, and asks for the lesson when that is due.
    void refreshText();
    void show();
    void hide();

private:
    void onClick();
    void createTutorial();
    void pointAtButton();
    void destroyTutorial();

    const Ref<Container> mapLayer;
    Ref<Button> button;
    bool isTutorialAskedFor = false;
    Ref<Popup> tutorial;  // only its darkness and its lock
    Ref<MobileTutorialArrowUtil> arrow;
};
