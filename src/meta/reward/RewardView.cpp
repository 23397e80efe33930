/*
 * Builds the window for a reward and handles its button. fill() lays the clip out either as a
 * notice, for a prize that is expired or used, or as an icon with title and amount, and build()
 * puts it into a popup. Pressing the button hides the popup, calls the owner's callback and, for
 * gold, sends off the bars. The view ends when the popup reports that it has closed.
 */
#include "meta/reward/RewardView.h"

#include "base/analytics/GameAnalyticsController.h"
#include "game/level/display/LevelDataGold.h"
#include "meta/reward/RewardType.h"
#include "runtime/core/Text.h"
#include "runtime/time/Calls.h"
#include "runtime/vector/Clip.h"
#include "runtime/vector/ClipLibrary.h"
#include "runtime/vector/ClipText.h"

namespace {

Ref<Clip> fill(int type, int amount) {
    const auto clip = ClipLibrary::app().create("mcReward");
    clip->text("$level").setText(RewardType::getTitleUp());
    clip->text("$play.$text").setText(RewardType::getButton());
    auto& line = clip->text("$amount");
    if (type == RewardType::EXPIRED || type == RewardType::USED) {
        line.setMarkup(type == RewardType::USED ? RewardType::getUsedText() : RewardType::getExpiredText());
        auto& notice = clip->clip("$notice");
        notice.goToAndStop(type == RewardType::USED ? "used" : "expired");
        notice.visible = true;
        line.y = notice.y + notice.height();
        // The text gets the room between notice and button: if the notice ends at 180 and the
        // button starts at 400, it is 220 high.
        line.setHeight(clip->child("$play").y - line.y);
        for (const auto* const part : {"$title", "$shine", "$icon", "$icon_bg"}) clip->child(part).visible = false;
        return clip;
    }
    auto& icon = clip->clip("$icon");
    // The icon's frames follow the numbers of RewardType, so HAMMER shows frame 6.
    icon.goToAndStop(type >= RewardType::GOLD && type <= RewardType::SWITCH ? type : icon.totalFrames());  // the last is a present
    clip->text("$title").setText(Text::replace(RewardType::getTitle(), "<BR>", " "));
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
    collect();
    if (type == RewardType::GOLD) {
        // The bars start at the button, so the popup's window is still needed after hide().
        LevelDataGold::createGold(popup->window->getButton("$play")->button.get(), amount);
        GameAnalyticsController::getInstance().trackResourceEvent(amount, "Source", "GoldBars", "Reward", "Window");
    }
}
