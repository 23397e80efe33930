/*
 * Reads one gift entry of the server's reply. The sender is looked up in the friends model, so
 * `from` stays empty while that model doesn't exist.
 */
#include "meta/store/gift/StoreGiftItemModel.h"

#include "meta/social/friend/FriendsController.h"

StoreGiftItemModel::StoreGiftItemModel(const Value& entry)
    : id(entry["id"].toText()),
      packageId(entry["package"].toText()),
      received(entry["received"].toText() == "true" || entry["received"].toInt() != 0) {
    if (const auto& friends = FriendsController::getInstance().model) from = friends->getFriendByFacebookID(entry["from"].toText());
}
