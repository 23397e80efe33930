/*
 * Shows the ladder of daily gold and books today's step when the button is pressed. The
 * constructor fixes streak, step and amount, fill() draws the five boxes for that step, and
 * build() opens them in a popup unless a level is running. The press stores the streak, tells the
 * server and enters the gold in the Ledger, which pays it a second later. GameUtil::dailyOpen is
 * true from build() until the popup has closed.
 */
#include "meta/reward/daily/DailyRewardView.h"

#include "base/analytics/GameAnalyticsController.h"
#include "base/config/GameUtil.h"
#include "base/language/JapaneseFontUtil.h"
#include "base/language/LanguageData.h"
#include "base/language/LanguageKey.h"
#include "base/language/RussianFontUtil.h"
#include "base/net/GameRequestController.h"
#include "base/player/Ledger.h"
#include "base/player/UserDataController.h"
#include "game/level/display/LevelDataGold.h"
#include "game/level/flow/LevelController.h"
#include "meta/reward/daily/DailyRewardData.h"
#include "runtime/core/Text.h"
#include "runtime/vector/Clip.h"
#include "runtime/vector/ClipLibrary.h"
#include "runtime/vector/ClipText.h"

namespace {

// Read at day - 1, so day 3 gives 40 bars. There must be one entry for each of the DAYS.
constexpr std::array GOLD = {25, 35, 40, 55, 90};
constexpr int MOST_LUCK = 19;  // the last day's mystery box holds up to so many bars more

constexpr auto OWED = "daily";

struct BoxLook {
    int frame;
    uint32_t text, outline;
};
constexpr BoxLook FUTURE = {1, 0xCF6104, 0x582C00};
constexpr BoxLook CURRENT = {2, 0xFFFFFF, 0xD96D00};
constexpr BoxLook PAST = {3, 0xFFFFFF, 0x686F00};

void fillBox(Clip& box, int day, int today) {
    const auto& look = day < today ? PAST : day == today ? CURRENT : FUTURE;
    const auto write = [&](std::string_view name, std::string_view words, double outline) {
        auto& text = box.text(name);
        text.setText(words);
        text.setColor(look.text);
        // An outline of 2 becomes 0.6 on a day still to come.
        text.setOutline(look.outline, day > today ? outline * 0.3 : outline);  // dark on dark, a thick one would close the letters
    };
    box.clip("$bg").goToAndStop(look.frame);
    box.child("$check").visible = day < today;
    // With today at 3, the boxes read: the weekday two days ago, "Yesterday", "Today", "Tomorrow",
    // and the weekday two days ahead.
    write("$day", DailyRewardData::getDayText(day - today), 2);
    // The last day goes on below without a number, as its amount is partly drawn by chance.
    if (day < DailyRewardView::DAYS) {
        box.clip("$gold").goToAndStop(day);
        write("$gold_amount", Text::of(GOLD[size_t(day - 1)]), 3.2);
        write("$gold_bars", LanguageData::localize(LanguageKey::BARS), 1.7);
        return;
    }
    write("$gold_bars", Text::replace(LanguageData::localize(LanguageKey::MYSTERY_BOX), "<br>", " "), 3);
    auto& ruzu = box.clip("$ruzu");
    ruzu.goToAndStop(day == today ? 2 : 1);
    ruzu.alpha = day == today ? 1 : 0.75;
}

}

// The members are set in the order of their declaration, and each needs the one before. A streak
// of 7 gives step 5 and 90 bars plus the draw; 0 or less counts as 1. The draw is made once, here,
// so that the flying bars, the server and the Ledger all get the same amount.
DailyRewardView::DailyRewardView(int days)
    : streak(std::max(days, 1)),
      today(std::min(streak, DAYS)),
      amount(GOLD[size_t(today - 1)] + (today == DAYS ? GameUtil::random(0, MOST_LUCK) : 0)) {}

bool DailyRewardView::isPrizeWaiting() {
    const auto daily = UserDataController::getInstance().model.getDaily();
    // Without a daily record nothing waits; with one, whatever is not the text "true" counts as
    // not collected.
    return daily.isObject() && daily["received"].toText() != "true";
}

Ref<Clip> DailyRewardView::fill(int today) {
    // Must come before the boxes are filled, since getDayText() reads the language set here.
    DailyRewardData::setLanguage(LanguageData::LANGUAGE);
    const auto clip = ClipLibrary::app().create("mcDaily");
    for (int day = 1; day <= DAYS; day++) fillBox(clip->clip(Text::join("$day_0", day)), day, today);
    clip->text("$title").setText(LanguageData::localize(LanguageKey::DAILY_PRIZE));
    clip->text("$subtitle")
        .setMarkup(LanguageData::localize(today < DAYS ? LanguageKey::DAILY_PRIZE_DESCRIPTION : LanguageKey::DAILY_PRIZE_NEW_ROUND));
    clip->text("$button.$text").setText(LanguageData::localize(LanguageKey::TO_CONTINUE));
    return clip;
}

void DailyRewardView::build() {
    RussianFontUtil::registerFont();
    JapaneseFontUtil::registerFont();
    // Leaves before the flag is set and before there is a popup.
    if (LevelController::getInstance().data) return destroy();
    GameUtil::dailyOpen = true;
    const Popup::Options options{
        .darkness = 0.5, .bar = Popup::Bar::shown, .hasSound = false, .onClosed = {this, &DailyRewardView::destroy}};
    popup = make<Popup>(*fill(today), options);
    popup->window->addEventToButton("$button", {this, &DailyRewardView::onClickContinue});
}

// What was shown is paid and booked, also when the account's record has come meanwhile and tells of another day.
void DailyRewardView::onClickContinue() {
    popup->hide();
    auto& player = UserDataController::getInstance().model;
    auto daily = player.getDaily();
    // The whole streak is stored, not the step of the ladder: 7 stays 7, though it was paid as day
    // 5.
    daily.set("days", streak);
    player.setDaily(daily);
    LevelDataGold::createGold(popup->window->getButton("$button")->button.get(), amount);
    GameRequestController::getInstance().saveDailyReward(amount);
    Ledger::owe(OWED, {.gold = amount, .reason = "Daily Reward"});
    // Bound to the player's controller and not to this view, which may have ended with its popup
    // before the second is over.
    delayedCall(1, {&UserDataController::getInstance(), [] { Ledger::pay(OWED); }});

    auto& analytics = GameAnalyticsController::getInstance();
    analytics.trackDesignEvent(Text::join("DailyReward:Day_", today));
    analytics.trackResourceEvent(amount, "Source", "GoldBars", "DailyReward", Text::of(today));
}

void DailyRewardView::destroy() {
    GameUtil::dailyOpen = false;
    end();
}
