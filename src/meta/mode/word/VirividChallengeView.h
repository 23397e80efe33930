#pragma once
#include "meta/ui/Popup.h"

// Invites to the challenge of the day's words, fetches the weekday's level and starts it.
class VirividChallengeView : public Owner {
public:
    static constexpr int REWARD = 30;  // gold bars

    VirividChallengeView();
    void build();
    void hide();
    void destroy();

private:
    void create();
    void onClickPlay();
    void initGame(bool isReady);

    const std::string levelID;  // "D1" on Sunday to "D7"
    Ref<Popup> popup;           // none before its movie is there
    bool isLoading = false;
};
