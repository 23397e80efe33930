#pragma once
#include "runtime/services/Analytics.h"

// Tells the service GameAnalytics how levels go, what gold comes and goes for, and what players press.
class GameAnalyticsController : public Owner {
public:
    static GameAnalyticsController& getInstance() { return single<GameAnalyticsController>(); }

    Ref<Analytics> client = std::make_shared<AnalyticsStandIn>("GameAnalytics");

    void init();
    bool enabled = false;  // once the service has started; until then events are dropped

    // `receipt` has the store's `receipt` and `signature`.
    void trackBusinessEvent(std::string_view itemType, std::string_view itemId, double price, std::string_view currency,
                            std::string_view reason, const Value& receipt);
    // "Start", "Fail" or anything else, which is a win.
    void trackProgressionEvent(std::string_view action, std::string_view level, int score = 0);
    // Gold that comes from a "Source", or goes.
    void trackResourceEvent(int amount, std::string_view flow, std::string_view currency, std::string_view itemType,
                            std::string_view itemId);
    // Parts of a name are separated by ":".
    void trackDesignEvent(std::string_view name, double value = 0);

private:
    void send(std::string_view category, Value::Object event);
};
