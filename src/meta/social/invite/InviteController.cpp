/*
 * Builds the list of friends to suggest, opens the window for it and passes invitations on to
 * FacebookRequestController. Opening takes two steps: hasFriendsToShow() mounts a new model, then
 * loadAndShowInvite() shows the model that is there. The mode therefore has to be set before the
 * first step; what the second step sets counts only for the next model.
 */
#include "meta/social/invite/InviteController.h"

#include "base/config/GameUtil.h"
#include "base/config/RankingGlobal.h"
#include "base/player/UserDataController.h"
#include "engine/event/EventBroadcaster.h"
#include "engine/event/ScreenEvent.h"
#include "engine/screen/Screen.h"
#include "engine/screen/ScreenManager.h"
#include "meta/heart/HeartPlayGameView.h"
#include "meta/map/DueWindows.h"
#include "meta/social/friend/FacebookRequestController.h"
#include "meta/social/friend/FriendsController.h"
#include "meta/social/invite/InviteEvent.h"
#include "meta/social/invite/InviteView.h"
#include "runtime/time/Calls.h"

namespace {

constexpr int DAYS_AWAY = 14, MOST = 50;

const UserDataModel& player() { return UserDataController::getInstance().model; }
bool isInLevel() { return ScreenManager::getInstance().getCurrentScreenId() == Screen::GAME; }

}

void InviteController::init() {
    EventBroadcaster::addEventListener(InviteEvent::SEND_INVITE, this, &InviteController::onSendInvite);
    EventBroadcaster::addEventListener(InviteEvent::SEND_INVITE_LIST, this, &InviteController::onSendInviteList);
}

void InviteController::onSendInvite(const InviteEvent& event) {
    FacebookRequestController::getInstance().sendInvite(player().name, {event.facebookIdTo});
}

void InviteController::onSendInviteList(const InviteEvent& event) {
    FacebookRequestController::getInstance().sendInvite(player().name, event.facebookIdsList);
}

void InviteController::setMode(bool invite, bool sendEnergy) {
    forceInvite = invite;
    forceSendEnergy = sendEnergy;
}

// Without friends data the former model, if there is one, stays in place.
void InviteController::mountInvite() {
    const auto& friends = FriendsController::getInstance().model;
    if (!RankingGlobal::hasFacebookData || !friends) return;
    // If both modes are forced, inviting wins. If neither is, a draw of 1 out of 0 and 1 means
    // inviting.
    model = make<InviteModel>();
    // The draw is one of looks: it must not change the next level.
    model->isInvite = forceInvite || (!forceSendEnergy && Random::looks().below(2) == 1);
    if (!model->isInvite) {
        model->vEntries = friends->getInactiveFriends(DAYS_AWAY, MOST, true, false);
        model->min = friends->gifts;
        model->max = friends->playing;
        return;
    }
    model->vEntries = friends->getNonPlayingFriends(MOST);
    model->min = friends->playing;
    // With 30 friends playing and 12 entries, the range is 30 to 42.
    model->max = model->min + int(model->vEntries.size());
    if (!model->vEntries.empty()) return;
    // Forcing invitations again would find nobody again, so the next model is free to suggest
    // sending lives.
    forceInvite = false;
    // A level lifts its own locks.
    const auto unlock = [] {
        // Asked when the call comes, not when it is planned: the player may have entered a level
        // in between.
        if (!isInLevel()) EventBroadcaster::broadcastEvent(ScreenEvent(ScreenEvent::UNLOCK, ""));
    };
    delayedCall(2, {this, unlock});
}

bool InviteController::hasFriendsToShow() {
    if (!FriendsController::getInstance().hasRealFriends()) return false;
    mountInvite();
    return model && !model->vEntries.empty();
}

void InviteController::loadAndShowInvite(const Opening& opening) {
    setMode(opening.forceInvite, opening.forceSendEnergy);
    // `forceShow` lifts only the limit of once a run; a level, an open window or a lack of a model
    // still prevents opening.
    if ((showedInvite && !opening.forceShow) || isInLevel() || view || !model) return;
    showedInvite = true;
    GameUtil::inviteOpen = true;
    view = make<InviteView>(model);
    const auto addMascots = [this] {
        // The window may have been closed during the delay.
        if (view) mascots.emplace();
    };
    delayedCall(ScreenRuzuHappy::DELAY, {this, addMascots});
}

void InviteController::offerAtStart() {
    // The mode is copied now and set again when the window falls due, since other callers may
    // change it while this one waits.
    const auto open = [this, opening = Opening{.forceInvite = forceInvite, .forceSendEnergy = forceSendEnergy}] {
        setMode(opening.forceInvite, opening.forceSendEnergy);
        if (hasFriendsToShow()) loadAndShowInvite(opening);
    };
    DueWindows::add({this, open}, 0.6);
}

void InviteController::hide() {
    if (!view) return;
    if (auto overlay = std::exchange(mascots, {})) overlay->hide();
    GameUtil::inviteOpen = false;
    // `view` is emptied before the window hides, so a further call of hide() returns at once.
    std::exchange(view, nullptr)->hide();
    if (player().hearts.amount <= 0) DueWindows::add({this, [] { make<HeartPlayGameView>(); }});
}
