/*
 * Opens and closes the inbox window. Opening first loads the movie that the window's clips come
 * from, then waits until the map is the current screen; a failed load shows the connection window
 * instead. mountInbox() fills the model that the window gets when it is made, so the entries have
 * to be mounted before that. The model's entries are copies and don't follow later changes to the
 * lists.
 */
#include "meta/mode/versus/VersusInboxController.h"

#include "base/config/Movies.h"
#include "engine/event/EventBroadcaster.h"
#include "engine/resource/Resource.h"
#include "engine/screen/Screen.h"
#include "engine/screen/ScreenManager.h"
#include "meta/loading/ConnectionCheckerController.h"
#include "meta/mode/versus/VersusController.h"
#include "meta/mode/versus/VersusInboxEvent.h"
#include "meta/mode/versus/VersusInboxView.h"
#include "meta/mode/versus/VersusSelectController.h"
#include "runtime/time/Calls.h"

void VersusInboxController::mountInbox() {
    model = {};
    for (const auto& challenge : VersusController::getInstance().model.getAll()) {
        model.addEntry({.entryType = challenge.type,
                        .friendName = challenge.friendName,
                        .entryID = challenge.id,
                        .userFacebookID = challenge.friendFacebookId,
                        .levelID = challenge.levelId,
                        .friendID = challenge.friendId,
                        .canRematch = challenge.canRematch});
    }
}

void VersusInboxController::loadAndShowInbox() {
    Movies::load(Resource::VERSUS, Resource::VERSUS, {this, &VersusInboxController::onMovieLoaded},
                 {this, &VersusInboxController::onMovieMissing});
}

void VersusInboxController::onMovieLoaded() {
    // The player may have left the map while the movie loaded. This method then calls itself again
    // after 0.1 until the map is back.
    if (ScreenManager::getInstance().getCurrentScreenId() != Screen::MAP) {
        delayedCall(0.1, {this, &VersusInboxController::onMovieLoaded});
    } else if (VersusController::getInstance().model.count == 0) {
        VersusSelectController::getInstance().loadAndShowInvite();
    } else if (!view) {
        view = make<VersusInboxView>(model);
    }
}

void VersusInboxController::onMovieMissing() { ConnectionCheckerController::getInstance().showView(true); }

void VersusInboxController::hide() {
    // The member is emptied before the window hides, so the inbox can be opened again at once.
    if (view) std::exchange(view, nullptr)->hide();
    EventBroadcaster::broadcastEvent(VersusInboxEvent(VersusInboxEvent::INBOX_CLOSED));
}

void VersusInboxController::destroyView() {
    // hide() empties `view`, so the window is held here to be destroyed afterwards.
    const auto open = view;
    hide();
    if (open) open->destroy();
}
