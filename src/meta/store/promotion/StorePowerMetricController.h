/*
 * Passes the views and purchases that the base class reports on to the server's metric for power
 * promotions, through one shared instance.
 */
#pragma once
#include "base/net/GameRequestController.h"
#include "meta/store/promotion/PromotionMetric.h"

// Counts the promotion of three of a power.
class StorePowerMetricController : public PromotionMetric {
public:
    static StorePowerMetricController& getInstance() { return single<StorePowerMetricController>(); }

private:
    void send(int level, std::string_view type) override { GameRequestController::getInstance().sendPowerPromotionMetric(level, type); }
};
