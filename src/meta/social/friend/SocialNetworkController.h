#pragma once
#include "runtime/core/Callback.h"
#include "runtime/value/Value.h"

// The player's account with the social network.
class SocialNetworkController : public Owner {
public:
    static constexpr std::string_view PERMISSION_FRIENDS = "user_friends";
    static constexpr std::string_view AT_START = "init";  // the type of connect that the start-up makes

    static SocialNetworkController& getInstance() { return single<SocialNetworkController>(); }

    void init();

    bool isConnected() const;             // somebody is logged in on this device
    Value getFacebookToken() const;       // what the network gave them; nothing without one
    Value getSavedFacebookToken() const;  // from an earlier login in this game

    // Signs the player in, through the network's login window if that is needed. `type` and `connectLevel` tell the server where: at a
    // "level", or its "result". By the time the callback hears yes, the account has taken the guest's place; only the start-up loads it
    // itself. A later call takes the place of one that still waits, unless it brings no callback.
    void connectFacebook(const CallbackWith<bool>& callback, std::string_view type = "level", int connectLevel = 1);

    // Nobody has any who isn't logged in, and nobody is asked for one.
    bool hasPermission(std::string_view permission) const;
    void requestPermissions(std::string_view permissions, const CallbackWith<bool>& callback);  // separated by commas

    // Lets the server see whether its list of the player's friends is still right. The callback is called unless the server is silent.
    void updateFriends(const Callback& callback);

    // Opens the network's window for a life, or a wish for one; without recipients the player chooses them.
    void sendGift(std::string_view giftID, const std::string& message, const std::vector<std::string>& to = {});

    // For the network's own statistics.
    void trackLevelComplete(const std::string& level, int points) const;
    void trackTutorialComplete() const;

    // While a window of the network covers the game, the game counts as being played.
    bool facebookLoginFlow = false;
    static inline bool facebookRequest = false;
    bool connecting = false;  // by a button in the game

private:
    void onLogin(bool isLoggedIn);
    void finish(bool isSignedIn);

    CallbackWith<bool> onResult;
    std::string source;
    int level = 0;
    bool isLoading = false;  // the account
};
