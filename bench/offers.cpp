/*
 * Finds the slowest frame in which each promotional window opens, and what frames cost while the
 * wheel turns. play sets the gift data, then opens the entries of WINDOWS in turn and writes each
 * name into session.scene, which labels the filmed frames. The body at the end picks the frames by
 * the same names.
 */
#include "base/player/BoosterNames.h"
#include "bench/Bench.h"
#include "bench/Session.h"
#include "harness/Finger.h"
#include "harness/Friends.h"
#include "meta/reward/dailyspin/DailySpinController.h"
#include "meta/store/StoreController.h"
#include "meta/store/StoreData.h"
#include "meta/store/gift/StoreGiftController.h"
#include "meta/store/gift/StoreGiftFriendWinView.h"
#include "meta/ui/Popup.h"
#include "runtime/core/Text.h"
#include "runtime/device/Device.h"
#include "runtime/time/Calls.h"
#include "runtime/time/Steps.h"

namespace {

StoreGiftController& gifts() { return StoreGiftController::getInstance(); }

void openStoreWith(bool& flag) {
    flag = true;
    StoreController::getInstance().loadAndShow();
}

// Played from top to bottom. The wheel has to stay last, because play presses its button after the
// loop, while that window is still open.
constexpr struct {
    const char* name;
    void (*open)();
} WINDOWS[] = {
    {"the power promotion", [] { openStoreWith(StoreData::IS_BOOSTER); }},
    {"the gold promotion", [] { openStoreWith(StoreData::IS_PROMOTION); }},
    {"the daily deal", [] { openStoreWith(StoreData::IS_DEAL); }},
    {"the gift's first window", [] { gifts().showBuy(); }},
    {"the choice of 500 friends", [] { gifts().showSelectFriend(); }},
    {"the choice of packages", [] { gifts().showOptions(); }},
    {"the sent gift", [] { gifts().showFriendSent(); }},
    {"the received gift", [] { make<StoreGiftFriendWinView>(); }},
    {"the wheel", [] { DailySpinController::getInstance().init(); }},
};
constexpr const char *TURNS = "the wheel turns", *PRIZE = "the wheel's prize";

void play(Session& session) {
    StoreData::boosterName = BoosterNames::EXTRA_MOVES;
    gifts().setCurrentFriend(Friends::add(500, true).front());
    gifts().currentPackageId = "CRPKEN_3";
    gifts().currentGift = make<StoreGiftItemModel>(Value::Object{{"id", "1"}, {"package", "CRPKEN_3"}});
    gifts().currentGift->from = gifts().selectedFriend;
    for (const auto& window : WINDOWS) {
        // Closes what the previous round has left open. This and the next step run without a
        // label, so the closing is not charged to the window that follows.
        if (Popup::isAnyOpen()) Device::onBackKey.call();
        Steps::advance(1);
        session.scene = window.name;
        delayedCall(0, {&session, window.open});  // within a step, like a tap
        Steps::advance(1);
        session.scene = nullptr;
    }
    press("$button");
    session.scene = TURNS;
    // The label changes 3.8 seconds after the press: frames up to then count as turning, those of
    // the next 2 seconds as the prize.
    Steps::advance(3.8);
    session.scene = PRIZE;
    Steps::advance(2);
}

}

// The windows that the phone never opens by itself, and the wheel while it turns.
static const Bench offers("offers", [] {
    const auto frames = Session::film(3, 5, play);
    // The member pointer chooses between real and cpu. Frames of other scenes count as 0.
    const auto slowest = [&](const char* scene, double Session::Frame::*time) {
        double most = 0;
        for (const auto& frame : frames) most = std::max(most, frame.scene == scene ? frame.*time : 0);
        return most;
    };
    for (const auto& window : WINDOWS)
        Bench::report(Text::join(window.name, " opens"), slowest(window.name, &Session::Frame::real), "ms", Bench::FRAME);
    Bench::report(Text::join(PRIZE, " opens"), slowest(PRIZE, &Session::Frame::real), "ms", Bench::FRAME);
    double sum = 0, count = 0;
    for (const auto& frame : frames) {
        if (frame.scene != TURNS) continue;
        sum += frame.cpu;
        count++;
    }
    Bench::report(Text::join(TURNS, ", a frame"), sum / count, "ms", 2);
    Bench::report(Text::join(TURNS, ", the slowest"), slowest(TURNS, &Session::Frame::cpu), "ms", Bench::FRAME);
});
