#include "meta/reward/RewardView.h"

#include "base/analytics/GameAnalyticsController.h"
#include "base/language/LanguageData.h"
#include "engine/util/StageUtil.h"
#include "engine/window/GpuGlobal.h"
#include "engine/window/WindowScale.h"
#include "game/level/display/LevelDataGold.h"
#include "meta/reward/RewardType.h"
#include "meta/ui/MobileUserInterfaceView.h"
#include "meta/ui/UserInterfaceController.h"
#include "runtime/core/Text.h"
#include "runtime/display/Stage.h"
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
    black = make<Quad>(Stage::get().area, 0, 0.4);
    black->touchable = false;
    black->alpha = 0;
    GpuGlobal::FRONT->addChild(black);
    tween(black, 0.5).to(Prop::alpha, 1).ease(Ease::quintOut);

    auto& bar = UserInterfaceController::getInstance();
    window = make<GpuObject>(*fill(type, amount), getWindowScale());
    window->addEventToButton("$play", {this, &RewardView::onClickButton});
    window->center(bar.view ? int(bar.view->sprite->height()) : 0);
    GpuGlobal::FRONT->addChild(window->container);
    bar.show();

    const double place = window->container->x;
    window->container->x = -window->container->width();
    tween(window->container, 0.5).to(Prop::x, place).ease(Ease::elasticOut);
}

void RewardView::onClickButton() {
    hide();
    if (type == RewardType::GOLD) {
        LevelDataGold::createGold(window->getButton("$play")->button.get(), amount);
        GameAnalyticsController::getInstance().trackResourceEvent(amount, "Source", "GoldBars", "Reward", "Window");
    }
    delayedCall(1, collect);
}

void RewardView::hide() {
    window->removeEvents();
    tween(black, 0.4).to(Prop::alpha, 0).ease(Ease::quintIn);
    tween(window->container, 0.4).to(Prop::x, -window->container->width()).ease(Ease::elasticIn).then({this, &RewardView::destroy});
}

void RewardView::destroy() {
    black->destroy();
    window->destroy(true);
    end();
}
