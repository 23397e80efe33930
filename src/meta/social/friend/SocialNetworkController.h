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
    Value getFacebookToken() const;       // of the current login; null without one
    Value getSavedFacebookToken() const;  // of the last login, also in an earlier run

    // Signs the player in, through the network's login window if that is needed. `type` and `connectLevel` tell the server where: at a
    // "level", or its "result". When the callback gets true, the account is loaded and current; at the start it is only logged in, and
    // the start-up loads it. The callback of a later call replaces one that still waits.
    void connectFacebook(const CallbackWith<bool>& callback, std::string_view type = "level", int connectLevel = 1);

    // Without a login: always false, and no window asks for permissions.
    bool hasPermission(std::string_view permission) const;
    void requestPermissions(std::string_view permissions, const CallbackWith<bool>& callback);  // separated by commas

    // Lets the server check its list of the player's friends. `then` doesn't wait for its reply.
    void updateFriends(const Callback& then);

    // The network's windows; none opens while nobody is logged in. Without recipients the player chooses them. `callback` is called only
    // when something was sent; `onUnsent` gets the recipients who got nothing, for whatever reason.
    using Ids = std::vector<std::string>;
    using OnUnsent = CallbackWith<const Ids&>;
    void sendInvite(const std::string& message, const Ids& to, const CallbackWith<int>& callback,
                    const OnUnsent& onUnsent = {});  // how many were sent
    // A life, a wish for one, or a request for help with a level.
    void sendGift(std::string_view giftID, const std::string& message, const Ids& to = {}, const Callback& callback = {},
                  const OnUnsent& onUnsent = {});
    void share(const std::string& title, const std::string& message, const std::string& url, const std::string& picture,
               const CallbackWith<const Value&>& callback = {});
    void showLikePage();  // the game's page; also without a login

    // An e-mail to the makers. The callback gets whether it was sent or saved, and if not, why.
    bool canSendEmail() const;
    void sendRatingEmail(const std::string& message, const CallbackWith<bool, const std::string&>& callback);

    // For the network's own statistics.
    void trackLevelComplete(const std::string& level, int points) const;
    void trackTutorialComplete() const;
    void trackFacebookPurchase(const std::string& productId, double price, const std::string& currency) const;

    // While a window of the network covers the game, the game counts as being played.
    static inline bool facebookRequest = false;
    bool facebookLoginFlow = false;  // the login window is open
    bool connecting = false;         // a button in the game has begun the login

private:
    void openRequest(const std::string& message, const std::string& filter, const Ids& to, const CallbackWith<const Value&>& onSent,
                     const OnUnsent& onUnsent);
    void onLogin(bool isLoggedIn);
    void finish(bool isSignedIn);

    Ref<Owner> attempt;  // to log in; the next attempt ends it
    CallbackWith<bool> onResult;
    std::string source;
    int level = 0;
    bool isLoading = false;  // the account
};
