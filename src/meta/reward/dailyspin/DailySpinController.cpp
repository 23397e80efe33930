/*
 * Runs the lucky wheel. init() opens it, a prize that it stops on opens the reward window, and the
 * end of that window opens the wheel again. spin() takes the price, draws an entry of `prizes` and
 * enters it in the Ledger as owed; collect() pays it out. spinCount tells the free first spin from
 * the ones that cost gold.
 */
#include "meta/reward/dailyspin/DailySpinController.h"

#include "base/net/GameRequestController.h"
#include "base/player/BoosterNames.h"
#include "base/player/Ledger.h"
#include "base/player/PowerNames.h"
#include "base/player/UserDataController.h"
#include "engine/storage/States.h"
#include "meta/reward/dailyspin/DailySpinRewardView.h"
#include "meta/reward/dailyspin/DailySpinWheelView.h"
#include "runtime/core/Log.h"
#include "runtime/core/Random.h"
#include "runtime/core/Text.h"

namespace {

constexpr auto OWED = "daily_spin";
constexpr auto LAST_SPIN = "runemeadow_user_daily_spin";  // on the device, for guests have no record on the server
constexpr double DAY = 24 * 3600e3;                       // milliseconds
constexpr double PAUSE = 0.1;                             // seconds between two windows, in which the map stays locked

Prize toOwed(const DailySpinPrize& won) {
    Prize prize;
    prize.reason = "DailySpin";
    // An empty item marks gold; anything else goes to the inventory under the item's name.
    if (won.item.empty()) {
        prize.gold = won.amount;
    } else {
        prize.items[std::string(won.item)] = won.amount;
    }
    return prize;
}

}

// The place in this table is what spin() returns. The chances add up to 85 and need not reach 100,
// since draw() starts over after the last entry.
std::vector<DailySpinPrize> DailySpinController::prizes = {
    {"GOLD", 25, 25, 1},  {"MOVES", 1, 5, 8, BoosterNames::EXTRA_MOVES},  //
    {"GOLD", 50, 25, 3},  {"SHUFFLE", 1, 5, 2, PowerNames::SHUFFLE},      //
    {"GOLD", 100, 10, 5}, {"HAMMER", 1, 5, 4, PowerNames::HAMMER},        //
    {"GOLD", 1000, 5, 7}, {"WAND", 1, 5, 6, PowerNames::SPECIAL_PIECE},
};

bool DailySpinController::isDue() const {
    // The later date counts, so a free spin noted in either place holds the next one back.
    const Date last = std::max(UserDataController::getInstance().model.dailySpin, States::getData(LAST_SPIN).toDate());
    return Steps::date().milliseconds - last.milliseconds > DAY;
}

void DailySpinController::init() {
    // The wheel has a fixed number of places; with a table of another size it does not open.
    if (prizes.size() != WheelMotion::ITEMS) return trace("DailySpinController.prizes incorrect number of elements!");
    make<DailySpinWheelView>(DailySpinWheelView::OnPrize(this, &DailySpinController::onSpinEnd));
}

void DailySpinController::onSpinEnd(const DailySpinPrize& prize) {
    make<DailySpinRewardView>(Callback(this, &DailySpinController::onRewardEnd), prize, PAUSE);
}

void DailySpinController::onRewardEnd() {
    make<DailySpinWheelView>(DailySpinWheelView::OnPrize(this, &DailySpinController::onSpinEnd), PAUSE);
}

int DailySpinController::spin() {
    auto& player = UserDataController::getInstance();
    if (isFree()) {
        GameRequestController::getInstance().saveDailySpinDate();
        player.model.dailySpin = Steps::date();
        States::setData(LAST_SPIN, Steps::date());
    } else {
        // The count still leaves this spin out, so the second spin of a run is booked as
        // "DailySpinCost1".
        player.changeCoinsAmount(-SPIN_COST, {.reason = Text::join("DailySpinCost", spinCount)});
    }
    // Raised only now, because isFree() and the reason above need the old count.
    spinCount++;
    const int entry = draw();
    Ledger::owe(OWED, toOwed(prizes[size_t(entry)]));
    return entry;
}

void DailySpinController::collect() { Ledger::pay(OWED); }

// Round and round the table until a prize hits its chance, so that the early ones come up more often than their weights say.
int DailySpinController::draw() {
    // In the first round entry 0 wins 25% of the draws, entry 1 gets 5% of the other 75%, or
    // 3.75%, and entry 2 gets 25% of what is left, about 17.8%. At least one chance must be above
    // 0, or the loop never ends.
    for (size_t entry = 0;; entry = (entry + 1) % prizes.size()) {
        if (Random::rules().below(100) < prizes[entry].winPercentage) return int(entry);
    }
}
