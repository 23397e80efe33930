#pragma once
#include "runtime/services/Analytics.h"
#include "runtime/time/Calls.h"

// First times that tell which advertisement brought players who stay.
namespace AppsFlyerEventData {
constexpr std::string_view LEVEL_001_START = "LEVEL_001_START";
constexpr std::string_view LEVEL_001_PLACE_LETTER_001 = "LEVEL_001_PLACE_LETTER_001";
constexpr std::string_view LEVEL_001_PLACE_LETTER_002 = "LEVEL_001_PLACE_LETTER_002";
constexpr std::string_view LEVEL_001_PLACE_LETTER_003 = "LEVEL_001_PLACE_LETTER_003";
constexpr std::string_view LEVEL_001_WORD_CORRECT_001 = "LEVEL_001_WORD_CORRECT_001";
constexpr std::string_view LEVEL_001_WORD_CORRECT_002 = "LEVEL_001_WORD_CORRECT_002";
constexpr std::string_view LEVEL_001_WORD_CORRECT_003 = "LEVEL_001_WORD_CORRECT_003";
constexpr std::string_view LEVEL_001_COMPLETE = "LEVEL_001_COMPLETE";
constexpr std::string_view LEVEL_006_COMPLETE = "LEVEL_006_COMPLETE";
constexpr std::string_view LEVEL_010_COMPLETE = "LEVEL_010_COMPLETE";
constexpr std::string_view LEVEL_020_COMPLETE = "LEVEL_020_COMPLETE";
constexpr std::string_view LEVEL_002_MAP = "LEVEL_002_MAP";
constexpr std::string_view LEVEL_002_START = "LEVEL_002_START";
constexpr std::string_view LEVEL_021_UNLOCK = "LEVEL_021_UNLOCK";
constexpr std::string_view FACEBOOK_CONNECT = "FACEBOOK_CONNECT";
constexpr std::string_view WATCH_FIRST_VIDEO_AD = "WATCH_FIRST_VIDEO_AD";
}

// Tells the service AppsFlyer what becomes of an installation, and hears from it where the player came from.
class AppsFlyerController : public Owner {
public:
    static AppsFlyerController& getInstance() { return single<AppsFlyerController>(); }

    Ref<Analytics> client = std::make_shared<AnalyticsStandIn>("AppsFlyer");

    void init(const std::string& developerKey);

    // With `funnel`, only the first time on this device.
    void trackEvent(std::string_view name, std::string_view value, bool funnel = false);
    void trackPurchase(std::string_view itemId, std::string_view type, double price, std::string_view currency);

    // Which campaign and advertisement led here; nothing before the service has ever told.
    Value getConversionData();

private:
    void setUser();
    void track(std::string_view name, const Value& details);
    void onOrigin(const std::string& json);

    Value conversionData;
};
