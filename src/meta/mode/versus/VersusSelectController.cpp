/*
 * Collects the friends who may be challenged and opens the window to choose one. The list is
 * filled once and then reused, unless it is empty or the caller forces it. `view` stands for the
 * open window only, while `last` still finds one that is sliding out.
 */
#include "meta/mode/versus/VersusSelectController.h"

#include "base/config/RankingGlobal.h"
#include "engine/resource/Resource.h"
#include "engine/resource/ResourceManager.h"
#include "engine/screen/Screen.h"
#include "engine/screen/ScreenManager.h"
#include "meta/mode/versus/VersusSelectView.h"
#include "meta/social/friend/FriendsController.h"

void VersusSelectController::mountInvite(const Callback& callback, bool force) {
    constexpr int MOST_FRIENDS = 50;
    if (!RankingGlobal::hasFacebookData) return;
    if (force || model.vEntries.empty()) {
        const auto& friends = FriendsController::getInstance().model;
        // Without a friends model the list stays empty, so the next call tries again.
        model.vEntries = friends ? friends->getFriends(MOST_FRIENDS) : FriendsModel::Friends();
    }
    callback();
}

void VersusSelectController::loadAndShowInvite() {
    if (view || ScreenManager::getInstance().getCurrentScreenId() == Screen::GAME) return;
    mountInvite();  // friends may have come later than the button
    if (model.vEntries.empty() || !ResourceManager::getInstance().exists(Resource::VERSUS)) return;
    view = make<VersusSelectView>(model);
    // Held weakly, so that it doesn't keep a finished window alive.
    last = view;
}

void VersusSelectController::hide() {
    if (view) std::exchange(view, nullptr)->hide();
}

void VersusSelectController::destroyView() {
    // After hide() `view` is empty already, so the window is reached through `last`.
    view = nullptr;
    if (const auto shown = last.lock()) shown->destroy();
}
