/*
 * Keeps the friends who play in one list, into which each batch of server records is merged by
 * facebookId. The model is made by the first batch, even by an empty one.
 */
#include "friend/FriendsController.h"

#include <algorithm>

void FriendsModel::deserialize(const Value& records) {
    for (const auto& record : records.list()) {
        const auto one = std::make_shared<FriendModel>();
        one->deserialize(record);
        const auto known = std::find_if(vFriend.begin(), vFriend.end(), [&](auto& other) { return other->facebookId == one->facebookId; });
        // A record without a facebookId is appended without comparison, or friends with empty ids
        // would overwrite one another.
        if (known == vFriend.end() || one->facebookId.empty()) {
            vFriend.push_back(one);
        } else {
            *known = one;
        }
    }
}

Ref<FriendModel> FriendsModel::getFriendByFacebookID(std::string_view id) const {
    const auto found = std::find_if(vFriend.begin(), vFriend.end(), [&](auto& one) { return one->facebookId == id; });
    return found == vFriend.end() ? nullptr : *found;
}

void FriendsController::setData(const Value& records) {
    if (!model) model = std::make_shared<FriendsModel>();
    model->deserialize(records);
}
