#pragma once
#include "base/net/RequestError.h"
#include "meta/account/AccountRecord.h"
#include "runtime/time/Calls.h"

// Finds out who plays: a guest, or somebody whom the social network knows, with the record that the game server keeps of them. Whatever
// goes wrong or takes too long ends as a guest. A login that succeeds after all takes the guest's place, also in the middle of the game.
class PlayerLogin : public Owner {
public:
    static constexpr double FACEBOOK_CONNECT_TIME = 15;  // seconds

    // `ready` is called whenever there is a new profile; `progress` hears of parts of the loading bar's steps. The player waits for the
    // game server `patience` seconds at most.
    PlayerLogin(Callback ready, CallbackWith<double> progress, double patience = 3)
        : ready(std::move(ready)), progress(std::move(progress)), patience(patience) {}
    void build() { checkToken(); }

private:
    void checkToken();
    void onFacebookConnectResponse(bool isSignedIn);
    void onLogin(const Value& reply);
    void callServices();
    void onRecord(const Value& reply, AccountRecord::Stamp stamp);
    void onInitCompleted(const Value& reply, AccountRecord::Stamp stamp);
    void takeAccount(const Value& reply, AccountRecord::Stamp stamp);
    void onFriends(const Value& reply);
    void onReceivedGifts(const Value& reply);
    void manageInbox();

    void playMeanwhile();
    void playAsGuest();

    // Acts when it is time, and looks every 0.1 s whether it is.
    void when(const std::function<bool()>& isTime, const std::function<void()>& act);

    const Callback ready;
    const CallbackWith<double> progress;
    const double patience;
    Value earlyFriends;  // that came before the record
    TimedCall limit;
    bool hasAccount = false;  // the server's record is the profile
};
