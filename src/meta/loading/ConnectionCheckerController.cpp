/*
 * Looks for the network every two seconds while the error window is up; once it is back, closes
 * the window and runs the held-back action.
 */
#include "meta/loading/ConnectionCheckerController.h"

#include "engine/device/DeviceNetController.h"

void ConnectionCheckerController::showView(bool canClose, const Callback& callback) {
    if (callback) heldBack = callback;
    if (!view) view = make<ConnectionErrorView>(canClose);
    nextCheck.cancel();
    nextCheck = delayedCall(2, {this, &ConnectionCheckerController::check});
}

void ConnectionCheckerController::check() {
    // The next check is set before the test, because hideView() cancels it when the test succeeds.
    nextCheck = delayedCall(2, {this, &ConnectionCheckerController::check});
    if (DeviceNetController::getInstance().hasInternet()) hideView();
}

void ConnectionCheckerController::hideView() {
    if (!view) return;
    view->hide();
    onViewCallBacks();
}

void ConnectionCheckerController::onViewCallBacks() {
    nextCheck.cancel();
    view = nullptr;
    if (heldBack) delayedCall(0.1, std::exchange(heldBack, {}));
}
