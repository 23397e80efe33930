#include "meta/social/ranking/MobileRankingView.h"

#include "base/config/RankingGlobal.h"
#include "base/language/LanguageData.h"
#include "base/player/UserDataController.h"
#include "engine/device/DeviceNetController.h"
#include "engine/device/Settings.h"
#include "engine/picture/ImageUtil.h"
#include "engine/storage/SharedObjectPersist.h"
#include "game/level/result/LevelResultController.h"
#include "meta/loading/ConnectionCheckerController.h"
#include "meta/social/friend/FacebookConnectUtil.h"
#include "meta/social/friend/FacebookData.h"
#include "meta/social/friend/FriendsController.h"
#include "meta/social/friend/SocialNetworkController.h"
#include "meta/social/ranking/MobileRankingItemView.h"
#include "meta/social/ranking/RankingPanel.h"
#include "runtime/core/Text.h"
#include "runtime/display/Quad.h"
#include "runtime/vector/ClipLibrary.h"
#include "runtime/vector/ClipText.h"

namespace {

// In units of the panel.
constexpr Rect CARDS = {6.5, 41, 455, 80};
constexpr double CARD_STEP = 125, END_MARGIN = 3, TAP_SLACK = 8;

constexpr int FIRST_PRIZE_LEVEL = 7;

}

MobileRankingView::MobileRankingView(Ref<RankingPanel> panel, Callback onFriends)
    : parent(std::move(panel)), onFriends(std::move(onFriends)), scale(parent->scale) {}

void MobileRankingView::build() {
    const bool seesFriends = SocialNetworkController::getInstance().hasPermission(SocialNetworkController::PERMISSION_FRIENDS);
    RankingGlobal::hasFacebookData&& seesFriends ? showLoading() : createFacebookConnect();
}

// The button.

void MobileRankingView::createFacebookConnect() {
    if (gpuMask) return;
    const bool isSignedIn = RankingGlobal::hasFacebookData;
    parent->createRanking(RankingPanel::Look::guest);
    const auto clip = ClipLibrary::app().create("mcFacebookConnectButton");
    clip->name = "facebookConnect";
    clip->child("$down").visible = false;
    clip->text("$text").setText(LanguageData::localize(isSignedIn ? LanguageKey::REQUEST_FRIENDS_PERMISSION : LanguageKey::CONNECT));
    clip->x = (parent->width() / scale - clip->width()) / 2;

    const bool wasConnected = SharedObjectPersist::getInstance().getData("hasFacebookData") == Value("true");
    const bool hasPrize =
        UserDataController::getInstance().model.maxLevel >= FIRST_PRIZE_LEVEL && !wasConnected && FacebookConnectUtil::isAvailable();
    clip->y = hasPrize ? 32 : 38;
    facebookConnectButton = make<ButtonObject>(clip, scale, *parent->sprite);
    facebookConnectButton->addEvent({this, isSignedIn ? &MobileRankingView::requestPermission : &MobileRankingView::connect});
    if (hasPrize) delayedCall(1, {this, &MobileRankingView::addPrize});
}

void MobileRankingView::addPrize() {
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
    parent->createRanking(RankingPanel::Look::loading);
}

void MobileRankingView::connect() {
    if (!FacebookConnectUtil::isAvailable()) {
        make<ConnectionErrorView>(true, ConnectionErrorView::noSignIn);
    } else if (!DeviceNetController::getInstance().hasInternet()) {
        ConnectionCheckerController::getInstance().showView(true);
    } else {
        showLoading();
        FacebookConnectUtil::connect(LevelResultController::getInstance().view != nullptr, {this, &MobileRankingView::build});
    }
}

void MobileRankingView::requestPermission() {
    showLoading();
    FacebookConnectUtil::requestFriendsPermission({this, [this](bool isGranted) { isGranted ? onFriends() : createFacebookConnect(); }});
}

// The cards.

void MobileRankingView::createItems(const RankingModel& ranking) {
    if (gpuMask) return;
    const auto& friends = FriendsController::getInstance().model;
    for (const auto& row : ranking.vItem) {
        if (!friends || (&row != ranking.getMainUserEntry() && !friends->getFriendByID(row.id))) continue;
        rows.push_back(row);
        rows.back().position = int(rows.size());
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
    if (vItem.size() == rows.size() || nextCard.isWaiting() || gpuContainer->x + x > (CARDS.width + CARD_STEP) * scale) return;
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
    nextCard = delayedCall(Settings::TIME_STEP, {this, &MobileRankingView::addCardsInSight});
}

void MobileRankingView::onTouch(const Touch& touch) {
    if (touch.phase == Touch::began) {
        lastPosition = touch.in(*gpuContainer).x;
        touchStart = touch.point;
        isDragged = false;
    } else if (touch.phase == Touch::moved) {
        isDragged |= std::abs(touch.point.x - touchStart.x) > TAP_SLACK * scale;
        const double farthest = (CARDS.width - double(rows.size()) * CARD_STEP - END_MARGIN) * scale;
        gpuContainer->x = std::round(std::clamp(touch.in(*gpuMask).x - lastPosition, farthest, 0.0));
        addCardsInSight();
    }
}

void MobileRankingView::destroy() {
    destroyFacebookConnect();
    for (const auto& card : vItem) card->destroy();
    gpuContainer->destroy();
    if (gpuMask) gpuMask->destroy();
    end();
}
