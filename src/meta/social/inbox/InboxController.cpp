#include "meta/social/inbox/InboxController.h"

#include <algorithm>

#include "base/player/Gift.h"
#include "base/player/UserDataController.h"
#include "runtime/core/Log.h"
#include "runtime/time/Calls.h"

void InboxController::mountInbox() {
    const auto& player = UserDataController::getInstance();
    if (!player.isLoaded) {
        delayedCall(0.1, {this, &InboxController::mountInbox});
    } else if (player.model.giftsModel) {
        model = player.model.giftsModel;
    }
}

bool InboxController::hasToShowInbox() const {
    return model && std::ranges::any_of(model->vGifts, Gift::isUnlockRequest, &FriendGiftModel::type);
}

void InboxController::loadAndShowInbox(bool) { trace("[INBOX] requests wait, but there is no window for them"); }
