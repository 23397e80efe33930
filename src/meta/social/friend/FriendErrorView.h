#pragma once
#include <string>

#include "base/language/LanguageKey.h"
#include "meta/social/friend/FriendSentView.h"

// No request for help was sent, for the player chose nobody.
class FriendErrorView : public FriendSentView {
public:
    FriendErrorView(Container& parent, std::string level)
        : FriendSentView(parent, LanguageKey::REQUEST_NOT_SENT, LanguageKey::NO_FRIEND_SELECTED, LanguageKey::DONT_FORGET_SEND_REQUEST),
          level(std::move(level)) {}

    const std::string level;  // that the help was for; it is not shown
};
