#pragma once
#include <string>
#include <vector>

#include "runtime/core/Callback.h"

// The game's one door to the social network's windows for requests and posts. None of them opens unless the player is signed in there.
class FacebookRequestController : public Owner {
public:
    using Ids = std::vector<std::string>;  // in the social network; none: the player chooses in the window

    static FacebookRequestController& getInstance() { return single<FacebookRequestController>(); }

    // Pays a gold bar for everybody who was invited.
    void sendInvite(const std::string& playerName, const Ids& to = {});
    void sendGift(std::string_view giftID, const Ids& to, const std::string& message, const Callback& onSent = {});
    void sendGiftToAll(std::string_view giftID, const std::string& message) { sendGift(giftID, {}, message); }
    void share(const std::string& title, const std::string& message, const std::string& link, const std::string& picture);

    // `permissions` are separated by commas. A guest is not asked, and the callback hears nothing.
    void requestPermissions(std::string_view permissions, const CallbackWith<bool>& callback);

    // These are for a web page around the game. A phone has none, and nothing is sent.
    void sendAppEvent(std::string_view /*name*/, std::string_view /*value*/ = "") {}
    void sendTutorialComplete() {}
    void sendCompletedLevel(std::string_view /*level*/) {}
    void sendFound4LetterWordAchievement() {}
    void sendPowerUse(std::string_view /*power*/, std::string_view /*level*/) {}
    void sendBoosterUse(std::string_view /*booster*/, std::string_view /*level*/) {}

private:
    void onInvited(int count);
    void onUnsent(const Ids& ids);
};
