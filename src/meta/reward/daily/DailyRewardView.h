#pragma once
#include "meta/ui/Popup.h"

// The ladder of five days of gold, with today's step lit. Its button collects that step, and is the only way out.
class DailyRewardView : public Owner {
public:
    static constexpr int DAYS = 5;

    explicit DailyRewardView(int days);  // of the streak; more than five count as five
    void build();                        // opens nothing during a level

    // Whether the player's record has a prize that is not collected yet.
    static bool isPrizeWaiting();

    // The art for a day of the streak, with all its texts.
    static Ref<Clip> fill(int today);

private:
    void onClickContinue();
    void destroy();

    const int streak;  // in days, as the player's record counts them
    const int today;   // the step of the ladder
    const int amount;  // gold bars
    Ref<Popup> popup;
};
