#pragma once
#include "meta/account/AccountRecord.h"
#include "runtime/time/Calls.h"
#include "runtime/value/Value.h"

// What follows a sign-in in the middle of the game: the server hears what the guest has reached, and the account takes the guest's place.
// Each step waits for the reply to the one before. Whatever goes wrong, the guest plays on as before.
class AccountLoad : public Owner {
public:
    static constexpr double TIME_LIMIT = 20;  // seconds for all of it

    // `done` hears once whether the player is signed in now. `source` and `level` say where the player asked for it.
    AccountLoad(std::string source, int level, CallbackWith<bool> done) : source(std::move(source)), level(level), done(std::move(done)) {}
    void build();

private:
    void onLogin(const Value& reply);
    void onUploaded();
    void onGifts(const Value& reply);
    void askForAccount();
    void onAccount(const Value& reply, AccountRecord::Stamp stamp);
    void finish(bool isSignedIn);

    const std::string source;
    const int level;
    const CallbackWith<bool> done;
    int attemptsLeft = 3;  // a new account may take the server a moment
};
