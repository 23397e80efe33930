#pragma once
#include "base/language/LanguageKey.h"
#include "meta/social/friend/FriendSentView.h"

// The requests for help are on their way.
class FriendConfirmationView : public FriendSentView {
public:
    explicit FriendConfirmationView(Container& parent)
        : FriendSentView(parent, LanguageKey::REQUEST_SENT, LanguageKey::WE_SENT_YOUR_REQUEST, LanguageKey::ASK_FRIENDS_FOR_HELP) {}
};
