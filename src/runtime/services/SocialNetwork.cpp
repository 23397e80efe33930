/*
 * Plays a social network in which everything asked for succeeds. Windows become trace lines,
 * logging in and permissions change only the object's own state, and answers are made up and told
 * through Steps.
 */
#include "runtime/services/SocialNetwork.h"

#include "runtime/core/Log.h"
#include "runtime/time/Steps.h"

namespace {

const char* const FRIENDS[] = {"Ana", "Bruno", "Clara", "Diego", "Elena"};

// The step holds copies of both, as the caller's may be gone when it runs.
void answer(const OnServiceAnswer& then, Value data = {}) {
    Steps::answer([=] { then({ServiceAnswer::done, data}); });
}

}

void SocialNetworkStandIn::login(const std::string& permissions, const OnServiceAnswer& then) {
    // `self` keeps the object alive until the step has run.
    Steps::answer([=, this, self = refTo(this)] {
        loggedIn = true;
        // Passes an empty callback, so that `then` is told once, after the permissions are
        // granted.
        requestPermissions(permissions, {});
        then({});
    });
}

void SocialNetworkStandIn::requestPermissions(const std::string& permissions, const OnServiceAnswer& then) {
    // "a, b" grants "a" and "b".
    for (const auto& permission : Text::split(Text::replace(permissions, " ", ""), ",")) granted.insert(permission);
    answer(then);
}

void SocialNetworkStandIn::openRequest(const std::string& message, const std::string&, const std::vector<std::string>& to,
                                       const OnServiceAnswer& then) {
    trace("[SOCIAL] request: ", message);
    Value::List recipients(to.begin(), to.end());
    // Nobody can choose here, so the request goes to "1", the id getFriends() gives its first
    // friend.
    if (recipients.empty()) recipients = {"1"};
    answer(then, Value::Object{{"request", Text::join("request-", ++requests)}, {"to", recipients}});
}

void SocialNetworkStandIn::openShare(const std::string& title, const std::string&, const std::string& link, const std::string&,
                                     const OnServiceAnswer& then) {
    trace("[SOCIAL] share: ", title, ", ", link);
    answer(then, Value::Object());
}

void SocialNetworkStandIn::openPage(const std::string& id) { trace("[SOCIAL] page: ", id); }

void SocialNetworkStandIn::getFriends(int limit, const OnServiceAnswer& then) {
    Value::List friends;
    for (const auto* name : FRIENDS) {
        // Ids count from 1: a limit of 2 gives Ana as "1" and Bruno as "2", one of 0 or less gives
        // nobody.
        if (int(friends.size()) < limit) friends.push_back(Value::Object{{"id", std::to_string(friends.size() + 1)}, {"name", name}});
    }
    answer(then, friends);
}
