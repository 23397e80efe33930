/*
 * Shows the contents of one chest in a popup, either closed with a countdown and arrows to its
 * neighbours, or opened with a button to accept. build chooses the visible parts once, since
 * isOpened never changes; fill sets all that depends on the number, and step changes the number
 * and fills again. The popup drives the rest: tick begins when it is shown, and the view ends when
 * it has closed.
 */
#include "meta/mode/chest/ChestEventView.h"

#include "base/language/LanguageData.h"
#include "base/language/LanguageKey.h"
#include "engine/resource/Resource.h"
#include "engine/resource/ResourceManager.h"
#include "engine/time/TimeUtil.h"
#include "engine/util/StringUtil.h"
#include "meta/mode/chest/ChestEventController.h"
#include "runtime/core/Text.h"
#include "runtime/time/Calls.h"
#include "runtime/vector/Clip.h"
#include "runtime/vector/ClipText.h"

namespace {

using ChestRewardUtil::CHESTS;

Ref<Clip> create(std::string_view clip) { return ResourceManager::getInstance().getDisplayObjectFromResource(Resource::CHEST, clip); }

ChestEventController& chests() { return ChestEventController::getInstance(); }

}

void ChestEventView::build() {
    content = create("mcChest");
    for (const auto* const part : {"$closed", "$timer", "$timer_bg", "$close"}) content->child(part).visible = !isOpened;
    for (const auto* const part : {"$opened", "$button"}) content->child(part).visible = isOpened;
    for (const auto* const part : {"$next", "$prev"}) content->child(part).visible = !isOpened && !chests().isLastChest();
    // Stays blank until the popup is shown and tick writes the first time.
    content->text("$timer").setText("");
    content->text("$button.$text").setText(LanguageData::localize(LanguageKey::ACCEPT));
    // Has to be read before fill, because dropPicture moves the picture. The opened chest comes to
    // rest at the same height.
    pictureY = content->child("$closed").y;
    if (isOpened) {
        constexpr double RAISED = 10;  // to make room for the button
        content->text("$text").setSize(28);
        for (const auto* const part : {"$text", "$rewards_bg"}) content->child(part).y -= RAISED;
    }

    popup = Popup::live(content, {.darkness = 0.4, .onShown = {this, &ChestEventView::tick}, .onClosed = {this, &ChestEventView::end}});
    popup->addButton(content->clip("$close"), {this, &ChestEventView::hide});
    popup->addButton(content->clip("$button"), {this, &ChestEventView::hide});
    popup->addButton(content->clip("$next"), {this, [this] { step(1); }});
    popup->addButton(content->clip("$prev"), {this, [this] { step(-1); }});
    fill();
}

void ChestEventView::fill() {
    const auto title = LanguageData::localize(LanguageKey::CHEST_TILE);
    content->text("$title").setText(StringUtil::fill(title, {{"[number]", std::to_string(number)}, {"[total]", std::to_string(CHESTS)}}));
    // The view counts chests from 1, the controller from 0.
    const auto level = std::to_string(chests().getLevelById(number - 1));
    content->text("$text").setText(isOpened ? Text::replace(LanguageData::localize(LanguageKey::YOU_WON_), "<BR>", " ")
                                            : Text::replace(LanguageData::localize(LanguageKey::CHEST_DESCRIPTION), "[level]", level));
    dropPicture();
    showRewards();
}

void ChestEventView::dropPicture() {
    const auto picture = refTo(&content->clip(isOpened ? "$opened" : "$closed"));
    // The arrows can be pressed while the last chest is still falling; its tweens would pull
    // against the new ones.
    stopTweens(*picture);
    picture->goToAndStop(number);
    picture->touchable = false;
    picture->alpha = 0;
    // Starts half its height above the resting place, but not above y = 0. With a height of 200, a
    // rest at 150 starts at 50, and a rest at 60 starts at 0.
    picture->y = pictureY - std::min(picture->height() / 2, pictureY);
    tween(picture, 0.6).to(Prop::alpha, 1);
    tween(picture, 0.6).delay(0.2).to(Prop::y, pictureY).ease(Ease::bounceOut);
}

void ChestEventView::showRewards() {
    constexpr double PITCH = 70, ICON = 64;
    // Each fill makes a new row, so the old one must go or its icons would stay underneath.
    if (rewards) rewards->destroy();
    rewards = make<Container>();
    const auto& items = ChestRewardUtil::REWARD[size_t(number - 1)];
    for (size_t i = 0; i < items.size(); i++) {
        const auto icon = create("mcChestRewardsIcon");
        icon->name = items[i];
        icon->goToAndStop(items[i]);
        icon->x = PITCH * double(i);
        icon->alpha = 0;
        tween(icon, 0.4).delay(0.1 * double(i + 1)).to(Prop::alpha, 1);
        rewards->addChild(icon);
    }
    const Rect field = content->child("$rewards_bg").bounds();
    // The row is as wide as the steps between its icons plus one icon: three make 2 * 70 + 64 =
    // 204, so a field 300 wide leaves 48 on the left.
    rewards->x = field.x + (field.width - PITCH * double(items.size() - 1) - ICON) / 2;
    rewards->y = field.y + (field.height - ICON) / 2;
    content->addChild(rewards);
}

// To the next chest that is still on the map; with none, it comes round to this one.
void ChestEventView::step(int direction) {
    // Three steps lead back to the start, so the loop ends even when no chest is left.
    for (int steps = 0; steps < CHESTS; steps++) {
        // CHESTS is added because % keeps the sign in C++: from chest 1 backwards, (0 - 1 + 3) % 3
        // + 1 gives 3, where without it the result would be 0.
        number = (number - 1 + direction + CHESTS) % CHESTS + 1;
        if (chests().hasChest(chests().getLevelById(number - 1))) break;
    }
    fill();
}

// An opened chest is the player's, whatever the clock says.
void ChestEventView::tick() {
    if (isOpened) return;
    const int seconds = entry->getTimeLeft();
    content->text("$timer").setText(TimeUtil::getTimeBySeconds(seconds));
    // Closing the popup also ends this view, through onClosed.
    if (seconds <= 0) return hide();
    timeout(1000, {this, &ChestEventView::tick});
}
