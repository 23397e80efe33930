/*
 * Puts a sign-in button, a permission button or a row of cards into a RankingPanel. build chooses
 * by what the player has allowed; a sign-in leads back to build, a granted permission to
 * onFriends, and createItems then replaces the button with cards. gpuMask is made only there, and
 * once it exists the panel keeps its look. Cards are made one by one from rows into vItem, by a
 * timer and by the finger that moves them.
 */
#include "meta/social/ranking/MobileRankingView.h"

#include "base/analytics/MixpanelController.h"
#include "base/config/RankingGlobal.h"
#include "base/language/LanguageData.h"
#include "base/net/LogController.h"
#include "base/player/Gift.h"
#include "base/player/UserDataController.h"
#include "engine/device/DeviceNetController.h"
#include "engine/device/DeviceUtil.h"
#include "engine/device/Settings.h"
#include "engine/log/AnalyticsController.h"
#include "engine/picture/ImageUtil.h"
#include "engine/storage/SharedObjectPersist.h"
#include "engine/storage/States.h"
#include "game/level/flow/LevelController.h"
#include "game/level/result/LevelResultController.h"
#include "meta/heart/HeartObject.h"
#include "meta/loading/ConnectionCheckerController.h"
#include "meta/social/friend/FacebookConnectUtil.h"
#include "meta/social/friend/FacebookData.h"
#include "meta/social/friend/FacebookRequestController.h"
#include "meta/social/friend/FriendsController.h"
#include "meta/social/friend/GiftController.h"
#include "meta/social/friend/SocialNetworkController.h"
#include "meta/social/invite/InviteController.h"
#include "meta/social/ranking/MobileRankingItemView.h"
#include "meta/social/ranking/RankingPanel.h"
#include "runtime/core/Text.h"
#include "runtime/display/Quad.h"
#include "runtime/display/Stage.h"
#include "runtime/vector/ClipLibrary.h"
#include "runtime/vector/ClipText.h"

namespace {

// In units of the panel.
constexpr Rect CARDS = {6.5, 41, 455, 80};
// CARD_STEP runs from one card's left edge to the next; END_MARGIN stays free at the right when
// the row is dragged to its end.
constexpr double CARD_STEP = 125, END_MARGIN = 3;

constexpr int FIRST_PRIZE_LEVEL = 7;

}

// parent is declared before scale and so is set first; scale must be read from it, since panel has
// been moved from by then.
MobileRankingView::MobileRankingView(Ref<RankingPanel> panel, Callback onFriends)
    : parent(std::move(panel)), onFriends(std::move(onFriends)), scale(parent->scale) {}

bool MobileRankingView::shouldCreateFacebookConnectButton() { return !RankingGlobal::hasFacebookData; }

// This is also the callback of connect, so a player who is still a guest then gets the button
// back.
void MobileRankingView::build() {
    const bool isGuest = shouldCreateFacebookConnectButton();
    if (!isGuest && SocialNetworkController::getInstance().hasPermission(SocialNetworkController::PERMISSION_FRIENDS)) return showLoading();
    if (!gpuMask) createFacebookConnect(!isGuest);
}

// The button.

void MobileRankingView::createFacebookConnect(bool permissionRequest) {
    // A button that stands stays, even if it asks for the other thing; to change it, call
    // destroyFacebookConnect first.
    if (facebookConnectButton) return;
    if (!gpuMask) parent->createRanking(RankingPanel::Look::guest);
    const auto clip = ClipLibrary::app().create("mcFacebookConnectButton");
    clip->name = "facebookConnect";
    clip->child("$down").visible = false;
    clip->text("$text").setText(LanguageData::localize(permissionRequest ? LanguageKey::REQUEST_FRIENDS_PERMISSION : LanguageKey::CONNECT));
    clip->x = (parent->width() / scale - clip->width()) / 2;

    // The prize is offered only to a player whose maxLevel is 7 or more and who has no saved
    // sign-in; the button then stands 6 units higher to make room.
    const bool wasConnected = SharedObjectPersist::getInstance().getData(States::HAS_SIGNED_IN) == Value("true");
    const bool hasPrize =
        UserDataController::getInstance().model.maxLevel >= FIRST_PRIZE_LEVEL && !wasConnected && FacebookConnectUtil::isAvailable();
    clip->y = hasPrize ? 32 : 38;
    facebookConnectButton = make<ButtonObject>(clip, scale, *parent->sprite);
    facebookConnectButton->addEvent({this, permissionRequest ? &MobileRankingView::requestPermission : &MobileRankingView::connect});
    if (hasPrize) delayedCall(1, {this, &MobileRankingView::addPrize});
}

void MobileRankingView::addPrize() {
    // The button may have gone during the delay, and there is one prize at most.
    if (!facebookConnectButton || prize) return;
    const auto clip = ClipLibrary::app().create("mcInvitePrize");
    clip->text("$text").setText(Text::join(LanguageData::localize(LanguageKey::TO_GET), " ", FacebookData::CONNECT_REWARD));
    prize = ImageUtil::getImageAndAplyScaleToDisplay(*clip, scale);
    prize->touchable = false;
    const auto& button = *facebookConnectButton->button;
    prize->x = std::round(button.x + (button.width() - prize->width()) / 2);
    prize->y = std::round(button.y + button.height() - 14 * scale);
    parent->sprite->addChild(prize);
    prize->alpha = 0;
    tween(prize, 1).to(Prop::alpha, 1).ease(Ease::quintOut);
}

void MobileRankingView::destroyFacebookConnect() {
    if (const auto button = std::exchange(facebookConnectButton, nullptr)) button->destroy();
    if (const auto label = std::exchange(prize, nullptr)) label->destroy();
}

void MobileRankingView::showLoading() {
    destroyFacebookConnect();
    if (!gpuMask) parent->createRanking(RankingPanel::Look::loading);
}

void MobileRankingView::connect() {
    if (!FacebookConnectUtil::isAvailable() || !DeviceNetController::getInstance().hasInternet()) {
        ConnectionCheckerController::getInstance().showView(true);
    } else {
        showLoading();
        FacebookConnectUtil::connect(LevelResultController::getInstance().view != nullptr, {this, &MobileRankingView::build});
    }
}

void MobileRankingView::requestPermission() {
    showLoading();
    const auto onAnswer = [this](bool isGranted) {
        if (isGranted) return onFriends();
        // After a refusal the button that showLoading removed is made again, unless cards have
        // come meanwhile.
        if (!gpuMask) createFacebookConnect(true);
    };
    FacebookConnectUtil::requestFriendsPermission({this, onAnswer});
}

// The cards.

void MobileRankingView::createItems(RankingModel& ranking) {
    if (gpuMask) return;
    const auto& friends = FriendsController::getInstance().model;
    // The reference matters twice: positions are written into the ranking itself before a row is
    // copied, and the address tells the player's own row. Other rows stay only if they are
    // friends, and places close up: if the second of three is no friend, the third gets position
    // 2. Without a friends model no row is kept.
    for (auto& row : ranking.vItem) {
        if (!friends || (&row != ranking.getMainUserEntry() && !friends->getFriendByID(row.id))) continue;
        row.position = int(rows.size()) + 1;
        rows.push_back(row);
    }
    destroyFacebookConnect();
    parent->createRanking(rows.empty() ? RankingPanel::Look::nobody : RankingPanel::Look::friends);

    gpuMask = make<Container>();
    gpuMask->x = std::round(CARDS.x * scale);
    gpuMask->y = std::round(CARDS.y * scale);
    gpuMask->clipRect = Rect{0, 0, std::round(CARDS.width * scale), std::round(CARDS.height * scale)};
    gpuMask->addChild(make<Quad>(*gpuMask->clipRect, 0, 0));  // the finger may come down anywhere
    gpuMask->addChild(gpuContainer);
    parent->sprite->addChild(gpuMask);
    // Three cards leave 455 - 375 = 80 units, so the row starts at 40 to stand in the middle and
    // needs no finger. Four leave -45, so the row can be moved.
    const double spare = CARDS.width - double(rows.size()) * CARD_STEP;
    if (spare > 0) {
        gpuContainer->x = std::round(spare / 2 * scale);
    } else {
        gpuMask->onTouch.add({this, &MobileRankingView::onTouch});
    }
    nextCard = delayedCall(Settings::TIME_STEP, {this, &MobileRankingView::addCardsInSight});
}

// One in a step, so that no frame is late; each a little before it comes into sight.
void MobileRankingView::addCardsInSight() {
    const double x = std::round(double(vItem.size()) * CARD_STEP * scale);
    // Stops when all cards are there, when a step is already waiting, or when the next card would
    // start more than one step beyond the right edge. At scale 1 with the row at 0 the limit is
    // 580: the fifth card, at 500, is added, and the sixth, at 625, waits until the finger moves
    // the row.
    if (vItem.size() == rows.size() || nextCard.isWaiting() || gpuContainer->x + x > (CARDS.width + CARD_STEP) * scale) return;
    addCard();
    nextCard = delayedCall(Settings::TIME_STEP, {this, &MobileRankingView::addCardsInSight});
}

void MobileRankingView::addCard() {
    const double x = std::round(double(vItem.size()) * CARD_STEP * scale);
    // The index is read before the card joins vItem: with two cards there, it takes rows[2].
    auto* const card = vItem.emplace_back(make<MobileRankingItemView>(rows[vItem.size()], scale)).get();
    const auto& sprite = card->gpuObject->container;
    sprite->x = x;
    sprite->alpha = 0;
    tween(sprite, 0.2).to(Prop::alpha, 1);
    gpuContainer->addChild(sprite);
    const auto onHeart = [this, card] {
        if (!isDragged) card->sendHeart();
    };
    card->gpuObject->addEventToButton("$heart", {this, onHeart});
}

void MobileRankingView::onTouch(const Touch& touch) {
    if (touch.phase == Touch::began) {
        finger = touch.finger;
        // Where the finger holds the row, in the row's own coordinates; the finger's place in the
        // mask minus this gives the row's new x.
        lastPosition = touch.in(*gpuContainer).x;
        touchStart = touch.point;
        isDragged = false;
    } else if (touch.phase == Touch::moved && touch.finger == finger) {
        // Once past the slack it counts as a drag until the next touch begins, even if the finger
        // comes back.
        isDragged |= std::abs(touch.point.x - touchStart.x) > Stage::get().tapSlack();
        const double farthest = (CARDS.width - double(rows.size()) * CARD_STEP - END_MARGIN) * scale;
        // With four cards at scale 1, farthest is 455 - 500 - 3 = -48. A row held at 200 with the
        // finger now at 150 would go to -50 and stops at -48. clamp needs farthest to be no more
        // than 0, which holds because createItems adds this handler only when no space is spare.
        gpuContainer->x = std::round(std::clamp(touch.in(*gpuMask).x - lastPosition, farthest, 0.0));
        addCardsInSight();
    } else if (touch.phase == Touch::ended && touch.finger == finger && isDragged) {
        Stage::get().forgetTaps();
    }
}

// All hearts at once.

void MobileRankingView::createHelpAll() {
    while (vItem.size() < rows.size()) addCard();
    // All cards must exist by now, as canSendToAnybody looks only at those in vItem.
    checkInviteButton();
}

bool MobileRankingView::canSendToAnybody() const {
    return std::ranges::any_of(vItem, [](const auto& card) { return card->canSendHeart(); });
}

void MobileRankingView::checkInviteButton() {
    const bool helps = canSendToAnybody();
    const auto clip = ClipLibrary::app().create("mcMobileHelpAll");
    clip->name = "helpAll";
    clip->clip("$icon").goToAndStop(helps ? 1 : 2);
    clip->text("$text").setText(LanguageData::localize(helps ? LanguageKey::RANKING_HELP : LanguageKey::INVITE));
    clip->x = CARDS.x + CARDS.width - clip->width();
    clip->y = 4;
    if (helpAll) helpAll->destroy();
    helpAll = make<ButtonObject>(clip, scale, *parent->sprite);
    helpAll->addEvent({this, &MobileRankingView::onClickHelpAll});
}

void MobileRankingView::onClickHelpAll() {
    // The cards are asked again, as hearts may have been sent one by one since the button was
    // drawn.
    if (canSendToAnybody()) {
        onClickSendHeart();
        return checkInviteButton();
    }
    FacebookRequestController::getInstance().sendInvite(UserDataController::getInstance().model.name);
    auto& invite = InviteController::getInstance();
    if (!DeviceUtil::isTouch && invite.hasFriendsToShow()) invite.loadAndShowInvite({.forceShow = true, .forceInvite = true});
}

void MobileRankingView::onClickSendHeart() {
    std::vector<std::string> lives, invitations;
    for (const auto& card : vItem) {
        if (!card->canSendHeart()) continue;
        auto& one = *card->heart->model;
        // Whoever is a nonPlayer goes to invitations, the others to lives; each heart is marked
        // before the requests below go out.
        one.nonPlayerInviteSent = one.nonPlayer;
        (one.nonPlayer ? invitations : lives).push_back(one.facebookId);
        card->heart->markAsSent();
    }
    if (!lives.empty()) {
        GiftController::getInstance().sendHeartGiftToList(lives, Gift::HEART);
        const auto* const origin = LevelController::getInstance().detail ? "level_detail_ranking_all" : "level_result_ranking_all";
        MixpanelController::getInstance().sendLives(origin, int(lives.size()), "send_lives");
    }
    if (!invitations.empty()) {
        AnalyticsController::getInstance().trackEvent("ranking", "click", "send_all");
        LogController::getInstance().sendLog("[INVITE]Invite realizado do Ranking para mais de um amigo");
    }
    FacebookRequestController::getInstance().sendInvite(UserDataController::getInstance().model.name, invitations);
}

void MobileRankingView::destroy() {
    if (helpAll) helpAll->destroy();
    destroyFacebookConnect();
    for (const auto& card : vItem) card->destroy();
    // The row is destroyed by its own call because it joins gpuMask only in createItems, which may
    // never have run.
    gpuContainer->destroy();
    if (gpuMask) gpuMask->destroy();
    end();
}
