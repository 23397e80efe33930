/*
 * Turns the server's gift entries into records and counts them by type.
 */
#include "base/player/FriendGiftsModel.h"

#include <algorithm>
#include <cmath>

#include "base/player/UserDataController.h"
#include "runtime/time/Steps.h"

void FriendGiftsModel::deserialize(const Value& list) {
    const auto& player = UserDataController::getInstance();
    // Read once before the loop, so that all gifts of one list share a date; without a loaded
    // profile it is the present moment.
    const auto date = player.isLoaded ? player.model.sessionStartedAt : Steps::date();
    for (const auto& gift : list.list()) {
        addGiftEntry({gift["gift_id"].toText(), gift["id"].toText(), "", date, gift["facebook_id"].toText(), ""});
    }
}

int FriendGiftsModel::getGiftsAmountByType(std::string_view type, std::optional<Date> date) const {
    // Whole seconds are compared: 5200 ms and 5900 ms both give 5.
    const auto second = [](Date moment) { return std::floor(moment.milliseconds / 1000); };
    return int(std::count_if(vGifts.begin(), vGifts.end(), [&](auto& gift) {
        return gift.type == type && (!date || (gift.date && second(*gift.date) == second(*date)));
    }));
}
