/*
 * Fetches the gifts model from the player's profile, asking again every 0.1 seconds until the
 * profile is loaded.
 */
#include "inbox/InboxController.h"

#include "data/UserDataController.h"
#include "runtime/time/Calls.h"

void InboxController::mountInbox() {
    const auto& player = UserDataController::getInstance();
    if (!player.isLoaded) {
        delayedCall(0.1, {this, &InboxController::mountInbox});
    } else if (player.model.giftsModel) {
        // A profile without gifts leaves the present model as it was.
        model = player.model.giftsModel;
    }
}
