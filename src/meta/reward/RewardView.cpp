#include "meta/reward/RewardView.h"

#include "base/analytics/GameAnalyticsController.h"
#include "base/language/LanguageData.h"
#include "engine/util/StageUtil.h"
#include "game/level/display/LevelDataGold.h"
#include "meta/reward/RewardType.h"
#include "meta/ui/MobileUserInterfaceView.h"
#include "runtime/core/Text.h"
#include "runtime/time/Calls.h"
#include "runtime/vector/Clip.h"
#include "runtime/vector/ClipLibrary.h"
#include "runtime/vector/ClipText.h"

namespace {

Ref<Clip> fill(int type, int amount) {
    const auto clip = ClipLibrary::app().create("mcReward");
    clip->text("$level").setText(LanguageData::localize(LanguageKey::PRIZE));
    clip->text("$play.$text").setText(LanguageData::localize(LanguageKey::TO_CONTINUE));
    auto& line = clip->text("$amount");
    if (type == RewardType::EXPIRED || type == RewardType::USED) {
        line.setMarkup(
            LanguageData::localize(type == RewardType::USED ? LanguageKey::ALREADY_CLAIMED_PRIZE : LanguageKey::PRIZE_HAS_EXPIRED));
        line.y = clip->child("$title").y;
        line.setHeight(clip->child("$play").y - line.y);
        for (const auto* const part : {"$title", "$shine", "$icon", "$icon_bg"}) clip->child(part).visible = false;
        return clip;
    }
    auto& icon = clip->clip("$icon");
    icon.goToAndStop(type >= RewardType::GOLD && type <= RewardType::SWITCH ? type : icon.totalFrames());  // the last is a present
    clip->text("$title").setText(Text::replace(LanguageData::localize(LanguageKey::YOU_WON_), "<BR>", " "));
    line.setText(RewardType::getAmountText(amount, type));
    return clip;
}

}

void RewardView::build() {
    popup = make<Popup>(*fill(type, amount),
                        Popup::Options{.darkness = 0.4, .bar = Popup::Bar::shown, .hasSound = false, .onClosed = {this, &RewardView::end}});
    popup->window->addEventToButton("$play", {this, &RewardView::onClickButton});
}

void RewardView::onClickButton() {
    popup->hide();
    if (type == RewardType::GOLD) {
        LevelDataGold::createGold(popup->window->getButton("$play")->button.get(), amount);
        GameAnalyticsController::getInstance().trackResourceEvent(amount, "Source", "GoldBars", "Reward", "Window");
    }
    delayedCall(1, collect);
}
