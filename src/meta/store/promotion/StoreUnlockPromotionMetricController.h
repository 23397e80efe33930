/*
 * Passes the views and purchases that the base class reports on to the server's metric for unlock
 * promotions, through one shared instance of its own.
 */
#pragma once
#include "base/net/GameRequestController.h"
#include "meta/store/promotion/PromotionMetric.h"

// Counts the promotion of a gold package.
class StoreUnlockPromotionMetricController : public PromotionMetric {
public:
    static StoreUnlockPromotionMetricController& getInstance() { return single<StoreUnlockPromotionMetricController>(); }

private:
    void send(int level, std::string_view type) override { GameRequestController::getInstance().sendUnlockPromotionMetric(level, type); }
};
