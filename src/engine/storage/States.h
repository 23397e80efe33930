#pragma once
#include "runtime/value/Value.h"

// The keys under which the player's profile is kept on the device.
class States {
public:
    static constexpr std::string_view GAME_NAME = "runemeadow_";

    static constexpr std::string_view USER_DEVICE_ID = "runemeadow_user_device_id";
    static constexpr std::string_view USER_MIXPANEL_ID = "runemeadow_user_mixpanel_id";
    static constexpr std::string_view USER_DATA_ID = "runemeadow_user_data_id";  // of the account that was loaded last
    static constexpr std::string_view USER_DATA_NAME = "runemeadow_user_data_name";
    static constexpr std::string_view USER_DATA_LOCALE = "runemeadow_user_data_locale";
    static constexpr std::string_view USER_DATA_UPDATEAT = "runemeadow_user_data_updateAt";
    static constexpr std::string_view USER_DATA_FACEBOOK_ID = "runemeadow_user_data_facebook_id";
    static constexpr std::string_view HAS_SIGNED_IN = "hasFacebookData";                        // ever, on this device
    static constexpr std::string_view USER_DATA_ACCESS_TOKEN = "runemeadow_user_access_token";  // unreadable in the file

    static constexpr std::string_view USER_DATA_COINS = "runemeadow_user_data_coins";
    static constexpr std::string_view USER_DATA_MAX_LEVEL = "runemeadow_user_data_max_level";
    static constexpr std::string_view USER_DATA_SEVENTH_PIECE = "runemeadow_user_data_seventh_piece";
    static constexpr std::string_view USER_DATA_LAST_ACTION = "runemeadow_user_last_action";
    static constexpr std::string_view USER_DATA_DAILY = "runemeadow_user_data_daily";
    static constexpr std::string_view USER_DATA_DAILY_DATE = "runemeadow_user_data_daily_date";
    static constexpr std::string_view USER_PAYING = "runemeadow_user_paying";
    static constexpr std::string_view LAST_PURCHASE = "runemeadow_user_last_purchase";
    static constexpr std::string_view USER_UNLOCK_TIME = "runemeadow_user_unlock_time";

    static constexpr std::string_view USER_DATA_HEARTS = "runemeadow_user_data_hearts";
    static constexpr std::string_view USER_DATA_ENERGY = "runemeadow_user_data_energy";
    static constexpr std::string_view USER_DATA_HEARTS_SINCE = "runemeadow_user_data_hearts_since";  // when the next life began to come
    static constexpr std::string_view USER_DATA_HEARTS_DATE = "runemeadow_user_data_hearts_date";
    static constexpr std::string_view USER_DATA_HEARTS_DATE_LAST = "runemeadow_heart_last_usage_last";

    static constexpr std::string_view MAP_CURRENT_SECTION_ID = "runemeadow_map_current_section_id";
    static constexpr std::string_view INVENTORY = "runemeadow_inventory_";

    // These go on with the id of a level or an item.
    static constexpr std::string_view LEVEL_MAX_POINTS = "runemeadow_level_max_points";
    static constexpr std::string_view LEVEL_STARS = "runemeadow_level_stars_";
    static constexpr std::string_view FRIENDS_REQUIREMENT_UNLOCKED = "runemeadow_friends_requirement_unlocked_";
    static constexpr std::string_view INVENTORY_ITEM_QUANTITY = "runemeadow_inventory_item_quantity_";

    // What is stored, or what a new player has: gold, first level, first section, no stars.
    static Value getData(std::string_view key);
    static void setData(std::string_view key, Value value);
};
