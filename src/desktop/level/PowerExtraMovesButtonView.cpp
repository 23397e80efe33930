/*
 * Offers more moves or time during a level for gold, and takes itself away once used. A click
 * either passes the purchase check or opens a request for the gold, whose success leads back into
 * the same click. After that the extra goes to the level, the button slides out, and the display
 * that holds it destroys it.
 */
#include "desktop/level/PowerExtraMovesButtonView.h"

#include <cmath>
#include <utility>

#include "base/analytics/GameAnalyticsController.h"
#include "base/language/LanguageData.h"
#include "base/language/LanguageKey.h"
#include "base/player/UserDataController.h"
#include "desktop/PageLayout.h"
#include "desktop/level/LevelDataView.h"
#include "engine/classic/ClassicButton.h"
#include "engine/time/TimerObject.h"
#include "engine/util/NumberUtil.h"
#include "game/level/board/LevelView.h"
#include "game/level/flow/LevelController.h"
#include "game/level/result/LevelResultContinueData.h"
#include "game/level/rules/LevelChallengeType.h"
#include "game/level/rules/LevelModel.h"
#include "meta/social/friend/FacebookRequestController.h"
#include "meta/store/transaction/Transaction.h"
#include "meta/store/transaction/TransactionRequest.h"
#include "runtime/core/Text.h"
#include "runtime/display/Container.h"
#include "runtime/time/Calls.h"
#include "runtime/time/Tween.h"
#include "runtime/vector/Clip.h"
#include "runtime/vector/ClipText.h"

namespace {
constexpr auto REASON = "before_continue";
using Continue = LevelResultContinueData;  // it brings the same
}

// The price is read once here, before a purchase raises the continue counter, so label, check and
// tracking use the same cost. With the anchor that the display passes, 26 taller than its field,
// the clip's y lands 3 above the field's lower edge.
PowerExtraMovesButtonView::PowerExtraMovesButtonView(Container& page, const Rect& anchor, Ref<LevelModel> level, Ref<LevelDataView> display)
    : content(PageLayout::add(page, "mcPowerExtraMoves", {anchor.x + 24, anchor.y + anchor.height - 29})),
      cost(LevelResultContinueData::getCostValue(false)),
      level(std::move(level)),
      display(std::move(display)) {}

bool PowerExtraMovesButtonView::isTime() const { return level->challengeType == LevelChallengeType::TIME; }

std::string PowerExtraMovesButtonView::getLabel() const {
    const auto text = LanguageData::localize(isTime() ? LanguageKey::X_SECONDS_RMW : LanguageKey::X_PLAYS);
    return Text::replace(text, "[number]", std::to_string(isTime() ? Continue::SECONDS : Continue::MOVES));
}

void PowerExtraMovesButtonView::build() {
    constexpr double PLUS = 8;  // its width
    const double width = content->width();
    content->addChildAt(refTo(&content->child("$shine")), 0);
    content->text("$value").setText(std::to_string(cost));
    auto &text = content->text("$text"), &plus = content->text("$plus");
    text.setText(getLabel());
    // Centres plus and label as one group: at a width of 100 and a text of 40, the plus goes to 50
    // - 24 + 1 = 27 and the text to 35.
    plus.x = std::floor(width / 2) - std::floor((PLUS + text.textWidth()) / 2) + 1;
    text.x = plus.x + PLUS;
    button = make<ClassicButton>(content, Callback(this, &PowerExtraMovesButtonView::onClick));

    // The x given by the constructor becomes the target, while the clip itself jumps to minus its
    // width and slides in from there.
    tween(content, 0.6).to(Prop::x, std::exchange(content->x, -width)).to(Prop::alpha, 1).ease(Ease::quintOut);
    content->alpha = 0;
}

void PowerExtraMovesButtonView::onClick() {
    if (LevelController::getInstance().isLevelEnded) return;
    if (request) request->destroy();
    if (!UserDataController::getInstance().canBuy(cost, true, {.reason = REASON, .level = level->number})) {
        const auto onAnswer = [this](bool isBought) {
            // Runs the whole click again, so a level that ended during the purchase gets no extra.
            if (isBought) onClick();
        };
        request = TransactionRequest::forGold(Transaction::NEW_CHANCE_BEFORE, cost, Text::join("_", cost, "_level_", level->number),
                                              getLabel(), {this, onAnswer});
        return;
    }
    LevelResultContinueData::cont++;
    applyExtra();
    hide();
    FacebookRequestController::getInstance().sendAppEvent("continue_used", level->id);
    GameAnalyticsController::getInstance().trackResourceEvent(cost, "Sink", "GoldBars", REASON,
                                                              "Level_" + NumberUtil::getTextByNumber(level->number, 100));
}

void PowerExtraMovesButtonView::applyExtra() {
    auto& levels = LevelController::getInstance();
    display->challenge->desactiveWarning();
    if (isTime()) {
        if (levels.timerObject) levels.timerObject->current += Continue::SECONDS + 1;  // the next tick takes one
        return;
    }
    // Reads the count when it fires, so a move played between two steps is not overwritten.
    const auto addMove = [&levels] { levels.setChallengeLeft(levels.currLevelModel->challengeCurrentValue + 1); };
    // The calls are bound to the board's view, so they don't depend on this button. Three moves
    // arrive after 0.1, 0.2 and 0.3 seconds.
    for (int move = 1; move <= Continue::MOVES; move++) delayedCall(0.1 * move, {levels.view, addMove});
}

void PowerExtraMovesButtonView::stopSelling() {
    button->destroy();
    if (request) std::exchange(request, nullptr)->destroy();
}

void PowerExtraMovesButtonView::hide() {
    // Ends selling before the slide begins, so that no second click buys again on the way out.
    stopSelling();
    // The entrance may still be running and would pull x the other way.
    stopTweens(*content);
    tween(content, 0.5).to(Prop::x, -content->contents().width).ease(Ease::elasticIn).then({this, [this] {
                                                                                                display->destroyPowerButton();
                                                                                            }});
}

void PowerExtraMovesButtonView::destroy() {
    stopSelling();
    content->destroy();
    end();
}
