#pragma once
#include "meta/social/friend/FriendsModel.h"
#include "runtime/core/Callback.h"

// Fills the list of the player's friends.
class FriendsController : public Owner {
public:
    static FriendsController& getInstance() { return single<FriendsController>(); }

    static std::string getName(const std::string& facebookId);  // empty for a stranger

    Ref<FriendsModel> model;  // none before the first records; a guest has an empty one

    // Adds friends who play: the server's records, or nothing.
    void setData(const Value& records);
    bool hasRealFriends() const { return model && model->hasRealFriends(); }

    // These ask the server, for a player who is logged in. Only the last callback hears of a reply.
    void loadNonPlayingFriendsData(const Callback& callback = {});
    void loadFriendsCount();
    void loadSentGifts(const Callback& callback = {});

private:
    FriendsModel& friends();

    Callback onNonPlayers;
};
