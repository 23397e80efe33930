#pragma once
#include "meta/mode/endless/VirividChallengesModel.h"
#include "runtime/core/Owner.h"

class LevelModel;
class VirividChallengeDetailView;

// The endless challenge: generated levels that grow, with a window between them. Nothing on the map leads to it.
class VirividChallengeController : public Owner {
public:
    static VirividChallengeController& getInstance() { return single<VirividChallengeController>(); }

    static constexpr std::string_view id = "endless";
    VirividChallengesModel model;
    Ref<VirividChallengeDetailView> detail;  // while it is open

    // Takes a list of runs, or none, and chooses the one whose goal is letters.
    void setData(const Value& data);
    VirividChallengeModel& getRun();  // the current one; a new one where there is none

    // From the map to the game's screen, where the window opens.
    void enter();
    void showDetail();
    void hideDetail();

    void onLevelWon(const LevelModel& level);
    void showResult(const LevelModel& level);  // its board has gone
};
