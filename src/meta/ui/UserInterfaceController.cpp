/*
 * Gives the rest of the game one place to reach the top bar. Until init() has made the view, calls
 * to the bar do nothing and its height is 0.
 */
#include "meta/ui/UserInterfaceController.h"

#include "base/config/GameUtil.h"
#include "game/power/MobilePowersView.h"
#include "game/power/PowersController.h"
#include "meta/ui/MobileUserInterfaceView.h"

UserInterfaceController& UserInterfaceController::getInstance() { return single<UserInterfaceController>(); }

void UserInterfaceController::init() {
    if (view) return;
    view = make<MobileUserInterfaceView>();
    // A new view counts as shown, so it has to be sent away if one of these is open already.
    if (GameUtil::inviteOpen || GameUtil::inboxOpen) hide();
}

// Not while the inbox or the invitations are open: they show the top bar when they close.
void UserInterfaceController::show() {
    if (view && !GameUtil::inviteOpen && !GameUtil::inboxOpen) view->show();
}

void UserInterfaceController::hide() {
    if (view) view->hide();
}

int UserInterfaceController::height() const { return view ? int(view->sprite->height()) : 0; }

void UserInterfaceController::initGame() {
    if (view) view->initGame();
}

void UserInterfaceController::endGame() {
    if (view) view->endGame();
}

void UserInterfaceController::repositionUI(bool hasBanner) {
    if (view) view->setSettingsPosition(hasBanner);
    // Looked up on each call and moved even without a top bar.
    if (const auto& powers = PowersController::getInstance().view) powers->setPosition(hasBanner);
}
