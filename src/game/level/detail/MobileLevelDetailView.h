#pragma once
#include "meta/ui/Popup.h"
#include "runtime/vector/Clip.h"

class LevelModel;
class RankingPanel;

// Before a level, over the map: what it asks for, how well the player has done there, what to take along, and friends.
class MobileLevelDetailView : public Owner {
public:
    explicit MobileLevelDetailView(Ref<LevelModel> level);
    void build();

    const Ref<Clip> content;
    Ref<GpuObject> gpuObject;  // boosters draw their buttons on it again

    void hide();  // back to the map
    void destroy();

private:
    void setStars();
    void setGoals();
    void onClickPlay();
    void onClickClose();
    void initGame();

    const Ref<LevelModel> level;
    const Ref<Container> container = make<Container>();  // the window, and behind it the friends
    Ref<Popup> popup;
    Ref<RankingPanel> ranking;
};
