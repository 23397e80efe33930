#include "base/player/ParkedAccounts.h"

#include <algorithm>

#include "engine/storage/SharedObjectPersist.h"
#include "engine/storage/States.h"

namespace {

// What the device's keys begin with.
constexpr std::string_view DEVICE[] = {
    // settings, and what belongs to files
    "language",
    "isMusicOn",
    "isSoundOn",
    "rmw_database_version_",
    "DatabaseManagerTables",
    "runemeadow_store_version",
    "runemeadow_server_config",
    // who is signed in, and what waits for the server
    States::HAS_SIGNED_IN,
    States::USER_DATA_ID,
    States::USER_DATA_FACEBOOK_ID,
    States::USER_DATA_ACCESS_TOKEN,
    "runemeadow_sync_new_rows",
    ParkedAccounts::KEY,
    // the installation, as analytics and the system's reminders know it
    States::USER_DEVICE_ID,
    States::USER_MIXPANEL_ID,
    "USER_CONVERSION_DATA",
    "APPSFLYER_",
    "user_notification_",
    "notification_tracking_storage",
    // the phone's store and links: who has paid, and the orders and codes that have been used up
    "runemeadow_order_",
    "rating_showed_",
    "runemeadow_redeem_key_",
    "runemeadow_claim_order:",
    "runemeadow_claim_amazon:",
    "runemeadow_claim_gift_back:",
    "runemeadow_claim_connect:",
};

bool isPlayers(std::string_view key) {
    return std::ranges::none_of(DEVICE, [key](std::string_view start) { return key.starts_with(start); });
}

}

bool ParkedAccounts::swap(const std::string& before, const std::string& after) {
    auto& store = SharedObjectPersist::getInstance();
    store.setData(KEY + before, store.takeOut(&isPlayers));
    const auto left = store.getData(KEY + after);
    store.removeData(KEY + after);
    for (const auto& [key, value] : left.object()) store.setData(key, value);
    return !left.isNull();
}
