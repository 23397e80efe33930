#include "friend/SocialNetworkController.h"

#include "data/States.h"
#include "runtime/services/SocialNetwork.h"

bool SocialNetworkController::isConnected() const { return !SocialNetwork::token.empty(); }

Value SocialNetworkController::getFacebookToken() const { return isConnected() ? Value(SocialNetwork::token) : Value(); }

std::string SocialNetworkController::getSavedFacebookToken() const { return States::getData(States::USER_DATA_ACCESS_TOKEN).toText(); }

void SocialNetworkController::connectFacebook(const CallbackWith<bool>& callback) {
    if (isConnected()) return callback(true);
    facebookLoginFlow = true;
    SocialNetwork::signIn({this, [this, callback](bool isSignedIn) {
                               facebookLoginFlow = false;
                               callback(isSignedIn);
                           }});
}
