/*
 * Renders the ranking clip into a flat image and lays a connect button over it while there is no
 * Facebook data. The clip itself stays off the sprite: draw() chooses its visible parts and makes
 * a new image of it. Pressing the button shows the loading state and starts the connection, which
 * gets build() as its callback, so the panel then shows friends or the button again. dropIn() and
 * rise() need that image for its height.
 */
#include "ranking/RankingPanel.h"

#include "data/RankingGlobal.h"
#include "data/SharedObjectPersist.h"
#include "data/SoundController.h"
#include "data/UserDataController.h"
#include "engine/device/DeviceNetController.h"
#include "engine/loading/ConnectionCheckerController.h"
#include "engine/picture/ImageUtil.h"
#include "friend/FacebookConnectUtil.h"
#include "friend/FacebookData.h"
#include "game/level/result/LevelResultController.h"
#include "language/LanguageData.h"
#include "runtime/core/Text.h"
#include "runtime/services/SocialNetwork.h"
#include "runtime/vector/ClipLibrary.h"
#include "runtime/vector/ClipText.h"

RankingPanel::RankingPanel(bool isBoss, double scale) : scale(scale), content(ClipLibrary::app().create("mcRanking")) {
    content->clip("$ranking_bg").goToAndStop(isBoss ? 2 : 1);
    content->text("$title").setText(LanguageData::localize(LanguageKey::RANKING_TITLE));
    content->text("$loading").setText(Text::join(LanguageData::localize(LanguageKey::LOADING), "..."));
    ImageUtil::grow(*content, scale);
}

void RankingPanel::build() {
    draw(false);
    if (!RankingGlobal::hasFacebookData) createFacebookConnect();
}

void RankingPanel::draw(bool isLoading) {
    const bool hasFriends = isLoading || RankingGlobal::hasFacebookData;
    content->child("$title").visible = content->child("$friendsContainer").visible = hasFriends;
    content->child("$guests").visible = !hasFriends;
    content->child("$loading").visible = isLoading;
    if (image) image->destroy();
    image = ImageUtil::getImage(*content, scale);
    // At the bottom, so that a new image never covers the button or the prize.
    sprite->addChildAt(image, 0);
}

void RankingPanel::dropIn(double delay) {
    // The current y is where the panel comes to rest, so the owner has to place it before this
    // call. With y 300 and an image 200 high it starts at 100 and falls back to 300.
    const double place = sprite->y;
    sprite->y -= image->height();
    sprite->alpha = 0;  // it is a little wider than the window that it waits behind
    tween(sprite, 0.05).delay(delay).to(Prop::alpha, 1);
    tween(sprite, 0.5).delay(delay).to(Prop::y, place).ease(Ease::elasticOut);
    delayedCall(delay, {this, [] { SoundController::getInstance().playSoundFX("sRankingAnim"); }});
}

void RankingPanel::rise() {
    tween(sprite, 0.4).to(Prop::y, sprite->y - image->height()).ease(Ease::quintOut);
    SoundController::getInstance().playSoundFX("sRankingAnim");
}

void RankingPanel::createFacebookConnect() {
    const auto clip = ClipLibrary::app().create("mcFacebookConnectButton");
    clip->name = "facebookConnect";
    clip->child("$down").visible = false;
    clip->text("$text").setText(LanguageData::localize(LanguageKey::CONNECT));
    const double width = clip->width();
    // Counted in the clip's unscaled units: an image 600 wide at scale 2 and a button 100 wide
    // give (300 - 100) / 2 = 100.
    clip->x = (image->width() / scale - width) / 2;
    clip->y = 32;
    facebookConnect = make<ButtonObject>(clip, scale, *sprite);
    facebookConnect->addEvent({this, &RankingPanel::connect});

    const bool wasConnected = SharedObjectPersist::getInstance().getData("hasFacebookData") == Value("true");
    // The reward is offered from level 7 on, and only to players not yet marked as connected.
    if (UserDataController::getInstance().model.maxLevel > 6 && !wasConnected) delayedCall(1, {this, &RankingPanel::addPrize});
}

void RankingPanel::addPrize() {
    // During the second's delay a press may have removed the button, or another call may have
    // added the prize.
    if (!facebookConnect || prize) return;
    const auto clip = ClipLibrary::app().create("mcInvitePrize");
    clip->text("$text").setText(Text::join(LanguageData::localize(LanguageKey::TO_GET), " ", FacebookData::CONNECT_REWARD));
    prize = ImageUtil::getImageAndAplyScaleToDisplay(*clip, scale);
    // It overlaps the button, and presses there should still reach that.
    prize->touchable = false;
    const auto& button = *facebookConnect->button;
    prize->x = std::round(button.x + (button.width() - prize->width()) / 2);
    // Overlaps the lower edge by 14 unscaled units: at scale 2, a button at 64 that is 80 high
    // puts the prize at 116.
    prize->y = std::round(button.y + button.height() - 14 * scale);
    sprite->addChild(prize);
    prize->alpha = 0;
    tween(prize, 1).to(Prop::alpha, 1).ease(Ease::quintOut);
}

void RankingPanel::destroyFacebookConnect() {
    // The members are emptied first, so a delayed addPrize() finds no button and a second call
    // does nothing.
    if (const auto button = std::exchange(facebookConnect, nullptr)) button->destroy();
    if (const auto label = std::exchange(prize, nullptr)) label->destroy();
}

void RankingPanel::connect() {
    const bool canConnect = SocialNetwork::client && DeviceNetController::getInstance().hasInternet();
    // Offline the button stays, so the player can try again.
    if (!canConnect) return ConnectionCheckerController::getInstance().showView(true);
    destroyFacebookConnect();
    draw(true);
    FacebookConnectUtil::connect(LevelResultController::getInstance().view != nullptr, {this, &RankingPanel::build});
}

void RankingPanel::destroy() {
    if (hasEnded()) return;
    destroyFacebookConnect();
    sprite->destroy();
    // From here on a waiting addPrize() or a late build() from the connection no longer runs.
    end();
}
