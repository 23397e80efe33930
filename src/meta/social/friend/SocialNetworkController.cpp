/*
 * Connects the player to the social network and reports events, permissions and friends through
 * its client, which may be null. A connection runs from connectFacebook through a login window, if
 * one is needed, to onLogin, then for any type but AT_START through AccountLoad, and ends in
 * finish. The fields `onResult`, `connecting`, `facebookLoginFlow` and `isLoading` carry its state
 * between these steps, so a second call joins the attempt under way instead of starting another.
 */
#include "meta/social/friend/SocialNetworkController.h"

#include <glib.h>

#include "base/analytics/AppsFlyerController.h"
#include "base/analytics/GameAnalyticsController.h"
#include "base/config/RankingGlobal.h"
#include "base/net/GameRequestController.h"
#include "engine/device/Settings.h"
#include "engine/storage/States.h"
#include "meta/social/friend/AccountLoad.h"
#include "meta/social/friend/SocialDialog.h"
#include "runtime/services/SocialNetwork.h"

namespace {
constexpr auto PERMISSIONS = "public_profile, email, user_friends";
constexpr int MOST_FRIENDS = 5000;
}

void SocialNetworkController::init() {
    const auto& client = SocialNetwork::client;
    if (!client) return;
    client->start(Settings::socialApplicationId);
    if (client->isLoggedIn()) client->logEvent("activated_app");
}

bool SocialNetworkController::isConnected() const { return SocialNetwork::client && SocialNetwork::client->isLoggedIn(); }

Value SocialNetworkController::getFacebookToken() const { return SocialNetwork::getToken(); }

Value SocialNetworkController::getSavedFacebookToken() const { return States::getData(States::USER_DATA_ACCESS_TOKEN); }

void SocialNetworkController::connectFacebook(const CallbackWith<bool>& callback, std::string_view type, int connectLevel) {
    const auto& client = SocialNetwork::client;
    if (!client) return callback(false);
    client->start(Settings::socialApplicationId);
    // A player who is logged in to the network may still lack the game's account: then go on and load it.
    if (client->isLoggedIn() && !isLoading && (type == AT_START || RankingGlobal::hasFacebookData)) return callback(true);

    // The newest callback replaces one that is waiting, but a call without a callback leaves it in
    // place.
    if (callback) onResult = callback;
    if (isLoading) return;
    connecting = type != AT_START;
    source = type;
    level = connectLevel;
    if (client->isLoggedIn()) return onLogin(true);
    // While a window is open, a further call has still updated the type and level above: a login
    // begun at the start goes on to load the account if another type was asked for meanwhile.
    if (std::exchange(facebookLoginFlow, true)) return;
    // Ending the old owner cuts off its callbacks, so a late answer to that window can't interfere
    // with the new one.
    if (attempt) attempt->end();  // its window was never answered
    attempt = make<Owner>();
    const auto onAnswer = [this](const ServiceAnswer& answer) { onLogin(answer.outcome == ServiceAnswer::done); };
    // Silence just lowers the flag, so the player can try again. The result callback keeps
    // waiting, and a late answer still reaches onLogin until a new attempt begins.
    client->login(PERMISSIONS, SocialDialog::open({attempt, onAnswer}, {attempt, [this] { facebookLoginFlow = false; }}));
}

void SocialNetworkController::onLogin(bool isLoggedIn) {
    facebookLoginFlow = false;
    // An account is loaded after a successful login that wasn't made at the start. Otherwise
    // finish follows at once with the result of the login.
    isLoading = std::exchange(connecting, false) && isLoggedIn;
    if (!isLoading) return finish(isLoggedIn);
    make<AccountLoad>(source, level, CallbackWith<bool>(this, &SocialNetworkController::finish));
}

void SocialNetworkController::finish(bool isSignedIn) {
    // Still set only when an account load has just ended, so a plain login at the start isn't
    // tracked as a connection.
    if (std::exchange(isLoading, false) && isSignedIn && onResult) {
        AppsFlyerController::getInstance().trackEvent(AppsFlyerEventData::FACEBOOK_CONNECT, "", true);
        GameAnalyticsController::getInstance().trackDesignEvent("Facebook:Connect");
    }
    // Cleared before the call, so that a callback which connects again doesn't lose its new one.
    std::exchange(onResult, {})(isSignedIn);
}

bool SocialNetworkController::hasPermission(std::string_view permission) const {
    return isConnected() && SocialNetwork::client->hasPermission(std::string(permission));
}

void SocialNetworkController::requestPermissions(std::string_view permissions, const CallbackWith<bool>& callback) {
    if (!isConnected()) return callback(false);
    const auto onAnswer = [=, this](const ServiceAnswer& answer) {
        const bool isGranted = answer.outcome == ServiceAnswer::done;
        if (isGranted) GameRequestController::getInstance().saveToken(getFacebookToken().toText(), {}, {});  // it has more rights now
        callback(isGranted);
    };
    // Silence counts as a refusal, yet the dialog still accepts a late answer: the callback may
    // hear false first and the real result afterwards.
    const auto onSilence = [onAnswer] { onAnswer({ServiceAnswer::failed}); };
    SocialNetwork::client->requestPermissions(std::string(permissions), SocialDialog::open({this, onAnswer}, {this, onSilence}));
}

void SocialNetworkController::updateFriends(const Callback& then) {
    // `then` runs on every path, with or without the permission and whatever the answer, so the
    // caller can go on.
    if (!hasPermission(PERMISSION_FRIENDS)) return then();
    const auto onList = [then](const ServiceAnswer& answer) {
        std::string ids;
        for (const auto& one : answer.data.list()) ids += one["id"].toText();
        // The server gets a checksum of the ids, not the ids themselves. They are joined in the
        // order of the reply, so the same friends in another order give another digest. GLib
        // allocates the text, hence g_free.
        const std::unique_ptr<gchar, decltype(&g_free)> digest(g_compute_checksum_for_string(G_CHECKSUM_MD5, ids.c_str(), -1), g_free);
        // A failed answer sends nothing, as its digest would not describe the player's friends.
        if (answer.outcome == ServiceAnswer::done) GameRequestController::getInstance().updateFriends(digest.get());
        then();
    };
    SocialNetwork::client->getFriends(MOST_FRIENDS, {this, onList});
}

void SocialNetworkController::trackLevelComplete(const std::string& level, int points) const {
    const auto& client = SocialNetwork::client;
    if (client) client->logEvent("achieved_level", Value::Object{{"level", level}, {"description", std::to_string(points)}});
}

void SocialNetworkController::trackTutorialComplete() const {
    if (SocialNetwork::client) SocialNetwork::client->logEvent("completed_tutorial");
}

void SocialNetworkController::trackFacebookPurchase(const std::string& productId, double price, const std::string& currency) const {
    const Value::Object details = {
        {"currency", currency}, {"content_id", productId}, {"description", productId}, {"content_type", "product"}, {"num_items", "1"}};
    // The price is passed apart from the details, which hold text.
    if (SocialNetwork::client) SocialNetwork::client->logEvent("purchased", details, price);
}
