/*
 * Turns a server record into a friend, and decides from the friend's flags and gift list whether a
 * life or an invitation may still go to them. Reading a record again refreshes the data and
 * replaces the gift list but leaves the sending flags alone, so whoever was marked stays marked.
 * It is markAsUnsent that lifts the marks.
 */
#include "meta/social/friend/FriendModel.h"

#include "base/config/FacebookUtil.h"
#include "base/player/Gift.h"
#include "base/player/PersonName.h"
#include "engine/util/DateUtil.h"

void FriendModel::deserialize(const Value& record) {
    id = record["id"].toText();
    name = readPersonName(record["name"]);
    if (record["facebook_id"].toBool()) facebookId = record["facebook_id"].toText();
    if (record["platform_id"].toBool()) platformId = record["platform_id"].toText();
    const auto login = record["last_login"].toText();
    lastLogin = engine::DateUtil::isoDateToDate(login.empty() ? std::nullopt : std::optional<std::string_view>(login));
    // Comes after facebookId is read, for the fallback picture is built from it.
    pic = record["thumbnailUrl"].toText(FacebookUtil::getPicURL(facebookId));
    bigPic = record["thumbnailUrl"].toText(FacebookUtil::getPicURL(facebookId, 160, 160));
    levelID = record[record.has("max_level") ? "max_level" : "level_id"].toText();
    if (record.has("friend")) isFriend = record["friend"].toBool();
    giftsModel = std::make_shared<FriendGiftsModel>();
    giftsModel->deserialize(record["gifts"]);
}

bool FriendModel::canSendHeart() const {
    if (avoidSendingHeart || inviteSent || requestSent) return false;
    if (nonPlayer) return !nonPlayerInviteSent;
    // Whatever their date: the server lists only today's, and its list may have come before the player's session was known.
    return giftsModel && giftsModel->getGiftsAmountByType(Gift::HEART) == 0;
}

void FriendModel::markAsUnsent() {
    avoidSendingHeart = false;
    nonPlayerInviteSent = false;
    requestSent = false;
    inviteSent = false;
    // A heart left here without a request id would keep canSendHeart false even with the flags
    // cleared.
    if (giftsModel) std::erase_if(giftsModel->vGifts, [](const auto& gift) { return gift.requestID.empty(); });  // not the server's
}
