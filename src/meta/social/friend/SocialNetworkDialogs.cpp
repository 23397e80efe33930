// The half of SocialNetworkController that opens the network's windows for requests, posts and e-mail.
#include <algorithm>

#include "base/analytics/GameAnalyticsController.h"
#include "base/language/LanguageData.h"
#include "base/net/GameRequestController.h"
#include "base/player/Gift.h"
#include "engine/device/MobileUtil.h"
#include "engine/device/Settings.h"
#include "meta/social/friend/FriendConfirmationView.h"
#include "meta/social/friend/FriendsController.h"
#include "meta/social/friend/SocialDialog.h"
#include "meta/social/friend/SocialNetworkController.h"
#include "runtime/core/Text.h"
#include "runtime/display/Stage.h"
#include "runtime/services/SocialNetwork.h"
#include "runtime/time/Steps.h"

namespace {

constexpr auto NON_PLAYERS_ONLY = "app_non_users";

// Sends one event to the game's own analytics.
void track(const std::string& event) { GameAnalyticsController::getInstance().trackDesignEvent(event); }

// The game learns only now whom the player has chosen in the network's window.
void markInvited(const Value::List& ids) {
    // The list of friends may not exist yet, and an id may belong to nobody in it; both are passed
    // over. The flag is set only on people who don't play the game yet.
    const auto& friends = FriendsController::getInstance().model;
    for (const auto& id : ids) {
        const auto one = friends ? friends->getAnybodyByFacebookID(id.toText()) : nullptr;
        if (one && one->nonPlayer) one->inviteSent = true;
    }
}

}

// Splits the outcome between the two callbacks. The recipients named in the answer's "to" list are
// struck from a copy of `to`, and what is left goes to `onUnsent`. With `to` = {a, b, c} and an
// answer that names a and c, `onSent` gets the data first and `onUnsent` then gets {b}. An answer
// other than done strikes nobody, so `onUnsent` gets the whole list.
void SocialNetworkController::openRequest(const std::string& message, const std::string& filter, const Ids& to,
                                          const CallbackWith<const Value&>& onSent, const OnUnsent& onUnsent) {
    // Handed to Steps::post rather than called in place. The lambda copies the list and the
    // callback, because both came in as references that can be gone once this method has returned.
    if (!isConnected()) return Steps::post([=] { onUnsent(to); });
    const auto onAnswer = [=](const ServiceAnswer& answer) {
        // The lambda's own copy of `to` is const, so the ids are erased from a second one.
        auto left = to;
        if (answer.outcome == ServiceAnswer::done) {
            for (const auto& id : answer.data["to"].list()) std::erase(left, id.toText());
            onSent(answer.data);
        }
        // With an empty `to`, where the player chose the recipients in the window, nothing can be
        // left over and `onUnsent` stays silent after an answer.
        if (!left.empty()) onUnsent(left);
    };
    SocialNetwork::client->openRequest(message, filter, to, SocialDialog::open({this, onAnswer}, {this, [=] { onUnsent(to); }}));
}

// The number given to the callback is counted from the network's answer, not from `to`. If five
// were asked and the answer names three, the callback gets 3 and `onUnsent` the other two.
void SocialNetworkController::sendInvite(const std::string& message, const Ids& to, const CallbackWith<int>& callback,
                                         const OnUnsent& onUnsent) {
    const auto onSent = [callback](const Value& request) {
        // Comes before the callback, so that whatever the callback redraws already finds the
        // invitations marked.
        markInvited(request["to"].list());
        track("Facebook:SendInvite");
        callback(int(request["to"].list().size()));
    };
    openRequest(message, NON_PLAYERS_ONLY, to, {this, onSent}, onUnsent);
}

void SocialNetworkController::sendGift(std::string_view giftID, const std::string& message, const Ids& to, const Callback& callback,
                                       const OnUnsent& onUnsent) {
    // The id is copied into a string of its own, since the answer comes after this method has
    // returned and the caller's text may be gone by then.
    const auto onSent = [id = std::string(giftID), callback](const Value& request) {
        if (Gift::isHeart(id)) {
            // The recipients are read from the answer, because `to` is empty when the player
            // picked them in the window.
            GameRequestController::getInstance().sendGift(
                Value::Object{{"gift_id", id}, {"facebook_id", request["to"]}, {"request_id", request["request"]}});
            track("Facebook:SendLive");
        } else {
            // A gift that isn't a heart counts as a request for help, and its level is read out of
            // the gift id.
            track("Facebook:AskForHelp:Level_" + Gift::getLevelFromGiftId(id));
            make<FriendConfirmationView>(*Stage::get().classic);
        }
        callback();
    };
    openRequest(message, "", to, {this, onSent}, onUnsent);
}

// Unlike a request, a post that doesn't happen is not reported: without a login, after a cancel
// and after an error the callback is simply not called, so no caller may wait for it.
void SocialNetworkController::share(const std::string& title, const std::string& message, const std::string& url,
                                    const std::string& picture, const CallbackWith<const Value&>& callback) {
    if (!isConnected()) return;
    const auto onAnswer = [callback](const ServiceAnswer& answer) {
        if (answer.outcome == ServiceAnswer::done) callback(answer.data);
    };
    SocialNetwork::client->openShare(title, message, url, picture, SocialDialog::open({this, onAnswer}));
}

// The network tells of no end: the page counts as closed when the game is back.
void SocialNetworkController::showLikePage() {
    // Asks for the client and not for a login, as the page can be shown to a guest too.
    if (!SocialNetwork::client) return;
    const auto& language = LanguageData::LANGUAGE;
    // What this returns, which the other windows pass on as the receiver of their answer, is
    // dropped here.
    SocialDialog::open({});
    SocialNetwork::client->openPage(language == "es"   ? Settings::socialPageEs
                                    : language == "pt" ? Settings::socialPagePt
                                                       : Settings::socialPage);
}

bool SocialNetworkController::canSendEmail() const { return SocialNetwork::client && SocialNetwork::client->canSendEmail(); }

// Without e-mail the callback runs at once, inside this call; otherwise it runs with the window's
// answer. The text is "unavailable", "Cancelled" or the answer's own error, and means something
// only when the first value is false.
void SocialNetworkController::sendRatingEmail(const std::string& message, const CallbackWith<bool, const std::string&>& callback) {
    if (!canSendEmail()) return callback(false, "unavailable");
    const auto& device = MobileUtil::getDeviceDetails();
    // The body is markup, so the player's text is escaped first and the tags are added afterwards;
    // the other way round they would be escaped as well.
    auto body = Text::escape(message);
    for (int line = 0; line < 9; line++) body += "<br/>";
    body += Text::join(" ----- <br/>App Version: ", MobileUtil::getAppVersion(), "<br/>Device: ", device.deviceManufacturer, " ",
                       device.deviceModel, "(", device.deviceName, ")<br>OS Version: ", device.deviceOS);
    const auto onAnswer = [callback](const ServiceAnswer& answer) {
        callback(answer.outcome == ServiceAnswer::done, answer.outcome == ServiceAnswer::cancelled ? "Cancelled" : answer.error);
    };
    SocialNetwork::client->openEmail(LanguageData::localize(LanguageKey::MY_COMMENTS_ABOUT_RMW), Settings::contactAddress, body,
                                     SocialDialog::open({this, onAnswer}));
}
