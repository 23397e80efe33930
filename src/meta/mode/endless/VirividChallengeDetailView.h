#pragma once
#include "meta/ui/Popup.h"

class RankingPanel;
struct VirividChallengeModel;

// Between two endless levels: which one is next, the best so far, and the points of the run. Below it the friends' ranking.
class VirividChallengeDetailView : public Owner {
public:
    explicit VirividChallengeDetailView(const VirividChallengeModel& run);
    void build();
    void hide();
    void destroy();

    Ref<RankingPanel> ranking;

private:
    void onClickPlay();
    void initGame();
    void onClickClose();

    const Ref<Clip> content;
    const std::string levelID;  // "chars_3"
    Ref<GpuObject> window;
    Ref<Popup> popup;
};
