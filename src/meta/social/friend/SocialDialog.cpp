/*
 * Tracks one window of the network from build to its answer, and gives up waiting after a while in
 * front.
 */
#include "meta/social/friend/SocialDialog.h"

#include "meta/social/friend/SocialNetworkController.h"
#include "runtime/time/Calls.h"
#include "runtime/time/Steps.h"

namespace {
constexpr int PATIENCE = 5;  // seconds
}

OnServiceAnswer SocialDialog::open(OnServiceAnswer onAnswer, Callback onSilence) {
    return {make<SocialDialog>(std::move(onAnswer), std::move(onSilence)), &SocialDialog::hear};
}

void SocialDialog::build() {
    openCount++;
    SocialNetworkController::facebookRequest = true;
    watch(0);
}

void SocialDialog::watch(int secondsInFront) {
    if (!isOpen) return;
    if (secondsInFront < PATIENCE) {
        // Time in the background starts the count over, so it takes five one-second checks in a
        // row in front to reach silence.
        delayedCall(1, {this, [=, this] { watch(Steps::inBackground ? 0 : secondsInFront + 1); }});
        return;
    }
    // Closes without ending the object, so hear can still receive a late answer.
    close();
    onSilence();
}

void SocialDialog::hear(const ServiceAnswer& answer) {
    close();
    end();
    onAnswer(answer);
}

void SocialDialog::close() {
    // Silence and a late answer both come here, but the window is counted off once.
    if (std::exchange(isOpen, false)) SocialNetworkController::facebookRequest = --openCount > 0;
}
