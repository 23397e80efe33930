/*
 * Offers the player of a lost level to go on or to finish, and reports the choice through one
 * callback. The constructor fills in the clip, and build makes a popup of it and puts the moving
 * figures on top. Both buttons and a paid video lead to decide, which accepts one answer and only
 * after onShown. A click without enough gold goes by way of the store and comes back to the same
 * click handler.
 */
#include "game/level/result/LevelResultContinueView.h"

#include "base/analytics/GameAnalyticsController.h"
#include "base/config/LevelGlobal.h"
#include "base/config/LevelMode.h"
#include "base/language/LanguageData.h"
#include "base/net/GameRequestController.h"
#include "base/player/UserDataController.h"
#include "engine/log/AnalyticsController.h"
#include "engine/picture/GpuAnimationUtil.h"
#include "engine/sound/SoundController.h"
#include "game/level/flow/LevelAlmostWinUtil.h"
#include "game/level/flow/LevelUtil.h"
#include "game/level/result/LevelResultContinueData.h"
#include "game/level/result/LevelResultController.h"
#include "game/level/rules/LevelChallengeType.h"
#include "game/level/rules/LevelModel.h"
#include "meta/loading/ConnectionCheckerController.h"
#include "meta/store/transaction/TransactionRequest.h"
#include "runtime/core/Text.h"
#include "runtime/vector/Clip.h"
#include "runtime/vector/ClipLibrary.h"
#include "runtime/vector/ClipText.h"

LevelResultContinueView::LevelResultContinueView(Ref<LevelModel> lost, CallbackWith<bool> callback)
    : content(ClipLibrary::app().create("mcLevelResultContinue")), level(std::move(lost)), callback(std::move(callback)) {
    setTexts();
    setOffer();
}

void LevelResultContinueView::setTexts() {
    using namespace LanguageKey;
    // The bomb is asked first, since it can end a level of either kind, with time or moves to
    // spare.
    const auto title = level->bombExploded                                ? OOPS_BOMB_EXPLODED
                       : level->challengeType == LevelChallengeType::TIME ? NO_TIME_LEFT
                                                                          : NO_PLAYS_LEFT;
    content->text("$level").setText(LanguageData::localize(title));
    content->text("$end.$text").setText(LanguageData::localize(FINISH));
    const bool isNear = LevelAlmostWinUtil::isAlmostWin && !level->bombExploded && LevelMode::tellsNearWin();
    content->child("$message").visible = isNear;
    if (isNear) {
        content->text("$message").setText(LevelResultContinueData::getMessageByLevel(*level));
    } else {
        // This has to happen before build, which reads these places for the animations.
        for (const auto* const part : {"$ruzu", "$bomb"}) content->child(part).y += 20;  // into the room of the message
    }
}

std::string LevelResultContinueView::getContinueText() const {
    using namespace LanguageKey;
    // After a bomb, and in this language, the button carries a general text without the number of
    // moves or seconds.
    if (level->bombExploded || LanguageData::LANGUAGE == "jp") return LanguageData::localize(TO_CONTINUE);
    const bool hasTime = level->challengeType == LevelChallengeType::TIME;
    return Text::replace(LanguageData::localize(hasTime ? X_SECONDS_RMW : X_PLAYS), "[number]",
                         std::to_string(LevelResultContinueData::getGain(*level)));
}

// What there is to have, in the middle of the room beside its price.
void LevelResultContinueView::setOffer() {
    // Read once for the button; the price has to be set before the view is made.
    const int cost = LevelUtil::CONTINUE_COST;
    auto& button = content->clip("$continue");
    auto& text = button.text("$text");
    text.setText(getContinueText());
    auto& sign = button.child("$sign");
    sign.visible = !level->bombExploded;
    button.text("$value").setText(std::to_string(cost));
    for (const auto* const part : {"$plate", "$gold", "$value"}) button.child(part).visible = cost > 0;

    constexpr double GAP = 4, LEFT = 14;
    // Without a price the room reaches to the right margin, as the plate that would bound it is
    // hidden.
    const double right = cost > 0 ? button.child("$plate").x : button.width() - LEFT;
    const double signWidth = sign.visible ? sign.width() + GAP : 0;
    // Sign and text are centred as one. With the plate at 200, a sign of 30 and a text of 80, left
    // is (14 + 200 - 34 - 80) / 2 = 50; the text then runs from 84 to 164, with 36 free on both
    // sides.
    const double left = (LEFT + right - signWidth - text.textWidth()) / 2;
    sign.x = left;
    text.x = left + signWidth;
}

void LevelResultContinueView::build() {
    // Raises the price of the next offer, since the cost of this one is already fixed. Modes that
    // don't raise it here do so in onClickContinue; counting in both places would skip a step of
    // the price ladder.
    if (LevelUtil::CONTINUE_COST > 0 && LevelMode::raisesPriceAtOffer()) LevelResultContinueData::cont++;

    auto &ruzu = content->clip("$ruzu"), &bomb = content->clip("$bomb");
    ruzu.visible = bomb.visible = false;  // they move
    createExtraStuff();
    popup = make<Popup>(*content, Popup::Options{.darkness = 0.8,
                                                 .delay = 1,
                                                 .bar = Popup::Bar::shown,
                                                 .onShown = {this, &LevelResultContinueView::onShown},
                                                 .onClosed = {this, &LevelResultContinueView::end}});
    // Needs the popup, whose scale and container the animations use.
    createRuzuAnim();
    if (level->bombExploded) addAnimation(bomb, {bomb.x, bomb.y});
    popup->window->updateButtonsIndex();
    AnalyticsController::getInstance().trackPageview("map/stage/result_loss_continue");
    GameAnalyticsController::getInstance().trackDesignEvent("ContinueWindow:Show");
}

void LevelResultContinueView::createExtraStuff() {
    delayedCall(1.1, {this, [] { SoundController::getInstance().playSoundFX("sLevelFail"); }});
}

void LevelResultContinueView::createRuzuAnim() {
    auto& ruzu = content->clip("$ruzu");
    addAnimation(ruzu, {ruzu.x, ruzu.y});
}

void LevelResultContinueView::addAnimation(Clip& clip, Point place) {
    const double scale = popup->scale;
    // build has hidden the clip to keep it out of the popup's still picture; it must be visible
    // again to be turned into a movie.
    clip.visible = true;
    const auto movie = GpuAnimationUtil::createGpuClipFromDisplayList(clip);
    movie->setScale(scale);
    // The movie is added to the container at its own scale, so its place is scaled too: 100 at a
    // scale of 1.5 becomes 150. Rounding keeps it on whole units.
    movie->x = std::round(place.x * scale);
    movie->y = std::round(place.y * scale);
    popup->container->addChild(movie);
}

void LevelResultContinueView::onShown() {
    isShown = true;
    // The video was paid for while the window was still on its way. The buttons are left without
    // handlers, as there is nothing more to choose.
    if (isPaid) return decide(true);
    popup->window->addEventToButton("$continue", {this, &LevelResultContinueView::onClickContinue});
    popup->window->addEventToButton("$end", {this, &LevelResultContinueView::onClickEnd});
}

void LevelResultContinueView::freeContinue() {
    GameAnalyticsController::getInstance().trackDesignEvent("ContinueWindow:Free");
    LevelUtil::CONTINUE_COST = 0;
    isPaid = true;
    // Before the window is shown decide would ignore the call, so isPaid carries the answer over
    // to onShown.
    if (isShown) decide(true);
}

void LevelResultContinueView::onClickContinue() {
    // Without a connection the click is not lost: it is handed on as the callback and starts again
    // from the top.
    if (!ConnectionCheckerController::connected)
        return ConnectionCheckerController::getInstance().showView(false, {this, &LevelResultContinueView::onClickContinue});
    if (request) request->destroy();
    auto& player = UserDataController::getInstance();
    const int cost = LevelUtil::CONTINUE_COST;
    if (cost == 0) player.saveContinueUse();
    // Only checks that the gold is there. Nothing is taken from the player here, as that is left
    // to the owner of the callback.
    if (player.model.coins >= cost) {
        if (!LevelMode::raisesPriceAtOffer()) LevelResultContinueData::cont++;
        return decide(true);
    }
    // An endless level has its step as a negative number: -12 gives "_endless_12". On the map a
    // price of 500 at level 45 gives "_500_level_45".
    const auto context =
        LevelMode::is(LevelMode::endless) ? Text::join("_endless_", -level->number) : Text::join("_", cost, "_level_", level->number);
    pauseTimer = true;
    request = TransactionRequest::forGold(Transaction::NEW_CHANCE, cost, context, getContinueText(),
                                          {this, &LevelResultContinueView::onGoldAnswer});
}

// Without the gold the offer stays: the player may come to it in another way.
void LevelResultContinueView::onGoldAnswer(bool isBought) {
    pauseTimer = false;
    // Goes through the whole click again, so the gold is compared with the price once more before
    // the level goes on.
    if (isBought) onClickContinue();
}

void LevelResultContinueView::onClickEnd() {
    // In the level editor its own callback takes over, and decide is not reached.
    if (LevelGlobal::isLevelEditor && LevelGlobal::levelEditorCallback) return LevelGlobal::levelEditorCallback();
    GameAnalyticsController::getInstance().trackDesignEvent("ContinueWindow:Finish");
    GameRequestController::getInstance().heartsUpdateDate();
    decide(false);
}

void LevelResultContinueView::decide(bool goesOn) {
    // Lets one answer through: a second click, or a video that pays after a click, finds the flag
    // already down.
    if (!std::exchange(isShown, false)) return;
    if (request) request->destroy();
    auto& open = LevelResultController::getInstance().continueView;
    // Clears the controller's pointer only if it still means this window, so that a newer offer is
    // not dropped.
    if (open.get() == this) open = nullptr;
    AnalyticsController::getInstance().trackEvent("result_loss_continue", "click", goesOn ? "continue" : "finish", level->number);
    popup->hide();
    // Comes last, when the offer is closed and the controller has forgotten it; the callback may
    // start the next stage of the level at once.
    callback(goesOn);
}
