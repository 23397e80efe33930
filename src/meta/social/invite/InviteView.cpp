/*
 * Fills the window from the model, makes a ticked cell for each friend who can be shown, and sends
 * invitations or lives to those still ticked. The check boxes of the cells are the only record of
 * the choice: recount() and onClickSend() both read them afresh. Sending goes out as events, and
 * both buttons that end the window do so through InviteController, which lets go of the view
 * before hiding it. The popup calls destroy() once it has closed.
 */
#include "meta/social/invite/InviteView.h"

#include <algorithm>
#include <cmath>

#include "base/analytics/MixpanelController.h"
#include "base/language/LanguageData.h"
#include "base/net/GameRequestController.h"
#include "base/player/Gift.h"
#include "engine/classic/CheckBox.h"
#include "engine/device/Settings.h"
#include "engine/event/EventBroadcaster.h"
#include "engine/log/AnalyticsController.h"
#include "engine/picture/ImageUtil.h"
#include "meta/social/friend/GiftEvent.h"
#include "meta/social/invite/InviteController.h"
#include "meta/social/invite/InviteEvent.h"
#include "meta/social/invite/InviteItemView.h"
#include "meta/social/invite/MobileInviteUtil.h"
#include "meta/ui/Popup.h"
#include "runtime/core/Text.h"
#include "runtime/vector/ClipLibrary.h"
#include "runtime/vector/ClipText.h"

namespace {

constexpr size_t CELLS_PER_STEP = 2;

GameRequestController& server() { return GameRequestController::getInstance(); }

}

void InviteView::build() {
    const auto content = ClipLibrary::app().create("mcInvite");
    // The popup is given the content with its texts set and the prize already taken out.
    fill(*content);
    popup = make<Popup>(*content, Popup::Options{.darkness = 0.8, .onClosed = {this, &InviteView::destroy}});
    popup->window->addEventToButton("$close", {this, &InviteView::onClickClose});
    popup->window->addEventToButton("$send", {this, &InviteView::onClickSend});
    popup->window->addEventToButton("$select_all", {this, &InviteView::onClickSelectAll});
    list = make<MobileInviteUtil>(popup->scale);
    popup->container->addChild(list->mask);
    ImageUtil::grow(*prize, popup->scale);
    model->isInvite ? server().sendInviteWindowMetric("show") : server().sendGiftWindowMetric("show");
    AnalyticsController::getInstance().trackPageview(model->isInvite ? "invite_friends/" : "send_hearts/");
    // This comes last because it draws into the list and recount() needs the popup's scale and the
    // prize.
    createItems();
}

void InviteView::fill(Clip& content) {
    content.text("$title").setText(LanguageData::localize(model->isInvite ? LanguageKey::INVITE_TITLE : LanguageKey::SEND_LIVES));
    content.text("$send.$text").setText(LanguageData::localize(model->isInvite ? LanguageKey::INVITE : LanguageKey::SEND));
    content.child("$scroll").visible = false;
    content.child("$bar").visible = false;
    content.child("$list.$mailbox").visible = model->vEntries.size() <= 6;  // more cells would leave only scraps of it
    prize = refTo(&content.clip("$prize"));
    prize->removeFromParent();  // it changes, and lies above the button

    // The box and its label stand in the middle together.
    constexpr int BOX_WIDTH = 34;
    selectAllClip = refTo(&content.clip("$select_all"));
    selectAll = make<CheckBox>(selectAllClip);
    auto& label = content.text("$name");
    label.setText(Text::replace(LanguageData::localize(LanguageKey::SELECT_ALL), "<br>", " "));
    label.setAutoSize(ClipText::left);
    // In a content 400 wide with a label of 100, the box goes to 200 - 67 = 133 and the label to
    // 167.
    selectAllClip->x = int(content.width()) / 2 - int(BOX_WIDTH + label.width()) / 2;
    label.x = selectAllClip->x + BOX_WIDTH;
}

void InviteView::createItems() {
    for (size_t index = 0; index < model->vEntries.size(); index++) {
        if (!InviteItemView::canShow(*model->vEntries[index])) continue;
        const auto clip = ClipLibrary::app().create("mcInviteItemSmall");
        // Index 5 is in the right column of the third row, at x = 193 and y = 124.
        const Point place = MobileInviteUtil::getCellPlace(index);
        clip->x = place.x;
        clip->y = place.y;
        cells.push_back(make<InviteItemView>(model->vEntries[index], clip, Callback{this, &InviteView::recount}));
        vItem.push_back(cells.back());
        // The list ends below the last row: for index 5 at 124 + 60 = 184 units, times the scale.
        list->setLength((place.y + MobileInviteUtil::ROW_STEP) * list->scale);
        // Up to 12 entries fit in sight, so dragging starts with the 13th.
        if (index >= MobileInviteUtil::CELLS_IN_SIGHT) list->addEvents();
    }
    recount();
    list->drawRows(cells.size(), CELLS_PER_STEP, {this, [this](size_t cell) { cells[cell]->createGpu(*list); }});
    // hasFriendsToShow() counts entries that canShow() turns down, so a window without cells is
    // possible. It closes a step later, since InviteController::hide() does nothing until the
    // controller has stored the view.
    if (cells.empty()) delayedCall(Settings::TIME_STEP, {this, &InviteView::onClickClose});
}

void InviteView::recount() {
    reward = int(std::ranges::count_if(cells, [](const auto& cell) { return cell->select->enabled; }));
    // Only invitations earn a prize; for lives the count is kept but not shown.
    if (!model->isInvite) return;
    prize->text("$text").setText(Text::join(LanguageData::localize(LanguageKey::TO_GET), " ", reward));
    // The number is part of the image, so each change needs a new one, and the old one has to go
    // first.
    if (prizeImage) prizeImage->destroy();
    prizeImage = ImageUtil::getImage(*prize, popup->scale);
    prizeImage->x = std::round(prize->x * popup->scale);
    prizeImage->y = std::round(prize->y * popup->scale);
    // The image lies above the send button and must let taps through to it.
    prizeImage->touchable = false;
    popup->container->addChild(prizeImage);
}

void InviteView::onClickSelectAll() {
    selectAll->onClick();
    // setSelected() doesn't call recount(), so one call below covers all cells.
    for (const auto& cell : cells) cell->setSelected(selectAll->enabled);
    const auto redraw = [this] {
        for (const auto& cell : cells) cell->refreshCheck();
    };
    // Only the drawing waits a step; the boxes have changed already, so recount() gets the new
    // number at once.
    delayedCall(Settings::TIME_STEP, {this, redraw});
    recount();
    trackClick(selectAll->enabled ? "select_all" : "unselect_all");
    popup->window->updateButtonVisual(*selectAllClip);
}

void InviteView::onClickSend() {
    trackClick("send");
    std::vector<std::string> invitations, lives;
    for (const auto& cell : cells) {
        if (!cell->select->enabled) continue;
        // The friend decides what is sent, not the mode of the window. The mark is set on the
        // shared FriendModel, so it outlasts this view.
        auto& one = *cell->friendModel;
        (one.nonPlayer ? one.inviteSent : one.requestSent) = true;
        (one.nonPlayer ? invitations : lives).push_back(one.facebookId);
    }
    if (!lives.empty()) {
        server().sendGiftWindowMetric("send", int(lives.size()));
        // One event carries all ids for sending, whereas the map is told of each friend singly.
        EventBroadcaster::broadcastEvent(GiftEvent(GiftEvent::SEND_GIFT_LIST, Gift::HEART, 1, "", "", lives));
    }
    // Their hearts on the map turn grey.
    for (const auto& id : lives) EventBroadcaster::broadcastEvent(GiftEvent(GiftEvent::HEART_GIFT_SENT, Gift::HEART, 1, id));
    if (!invitations.empty()) {
        server().sendInviteWindowMetric("invite", int(invitations.size()));
        EventBroadcaster::broadcastEvent(InviteEvent(InviteEvent::SEND_INVITE_LIST, "", invitations));
    }
    // This is reported even when nobody is ticked, with a count of 0.
    model->isInvite ? trackResult(invitations.size(), "invite") : trackResult(lives.size(), "send_lives");
    InviteController::getInstance().hide();
}

void InviteView::onClickClose() {
    trackResult(0, "close");
    trackClick("close");
    InviteController::getInstance().hide();
}

void InviteView::trackClick(std::string_view label) const {
    AnalyticsController::getInstance().trackEvent(model->isInvite ? "invite_friends" : "send_hearts", "click", label);
}

void InviteView::trackResult(size_t count, std::string_view action) const {
    auto& analytics = MixpanelController::getInstance();
    model->isInvite ? analytics.sendInvites("auto", int(count), action) : analytics.sendLives("auto", int(count), action);
}

void InviteView::hide() { popup->hide(); }

void InviteView::destroy() {
    selectAll->destroy();
    list->destroy();
    cells.clear();
    ItemsView::destroy();
}
