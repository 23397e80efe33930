/*
 * Stands between the game and the platform's SocialNetwork client, which can be absent: then
 * nobody counts as connected and a login fails at once. A login sets facebookLoginFlow until the
 * client answers, and the waiting callback is kept in onResult meanwhile.
 */
#include "friend/SocialNetworkController.h"

#include "config/Settings.h"
#include "data/States.h"
#include "runtime/services/SocialNetwork.h"

namespace {
constexpr auto PERMISSIONS = "public_profile, email, user_friends";
}

void SocialNetworkController::init() {
    const auto& client = SocialNetwork::client;
    if (!client) return;
    client->start(Settings::socialApplicationId);
    if (client->isLoggedIn()) client->logEvent("activated_app");
}

bool SocialNetworkController::isConnected() const { return SocialNetwork::client && SocialNetwork::client->isLoggedIn(); }

// Without a login this is a null Value, and the client is not touched.
Value SocialNetworkController::getFacebookToken() const { return isConnected() ? SocialNetwork::client->getAccessToken() : Value(); }

Value SocialNetworkController::getSavedFacebookToken() const { return States::getData(States::USER_DATA_ACCESS_TOKEN); }

void SocialNetworkController::connectFacebook(const CallbackWith<bool>& callback) {
    const auto& client = SocialNetwork::client;
    if (!client) return callback(false);
    client->start(Settings::socialApplicationId);
    if (client->isLoggedIn()) return callback(true);

    onResult = callback;
    facebookLoginFlow = true;
    client->login(PERMISSIONS, {this, [this](const ServiceAnswer& answer) {
                                    facebookLoginFlow = connecting = false;
                                    // onResult is emptied before the callback runs, so a callback
                                    // that starts another login does not have its new entry wiped
                                    // afterwards.
                                    std::exchange(onResult, {})(answer.outcome == ServiceAnswer::done);
                                }});
}
