#pragma once
#include <algorithm>
#include <string_view>

// What a real server would only count, or has nothing for: the local server confirms these calls, from anybody, and drops them.
inline bool isOnlyCounted(std::string_view service) {
    static constexpr std::string_view SERVICES[] = {
        "AbTest/list",
        "AbTest/mobile_scenarios",
        "AbTest/scenarios",
        "Facebook/friend",
        "Facebook/longest_word_tracking",
        "Facebook/share_image",
        "Link/create",
        "Link/farm_get",
        "Link/farm_view",
        "Mobile/notification_sync",
        "Mobile/notification_track",
        "Mobile/session",
        "Object/save_daily_log",
        "Object/save_share_log",
        "email/coming_soon",
        "email/get_coming_soon",
        "instance/stop",
        "log/add",
        "mobile/save_last_action",
        "mobile/save_rating",
        "object/add_daily_reward_notification",
        "object/remove_daily_reward_notification",
        "object/save_abhint",
        "object/save_gold_log",
        "object/save_level_info",
        "object/save_loss",
        "object/save_test_message",
    };
    return service.starts_with("Metrics/") || std::ranges::count(SERVICES, service) > 0;
}
