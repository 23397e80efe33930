#include "meta/store/transaction/AndroidMarketController.h"

#include "engine/device/Settings.h"
#include "runtime/core/Log.h"
#include "runtime/services/Billing.h"

void AndroidMarketController::create() {
    if (!Billing::client || Settings::billingPublicKey.empty()) return trace("[MARKET] no billing");
    const auto onStarted = [this](const ServiceAnswer& answer) {
        available = answer.outcome == ServiceAnswer::done;
        if (!available) return trace("[MARKET] ", answer.error);
        Billing::client->loadInventory({this, [this](const ServiceAnswer& inventory) { owned = inventory.data.list(); }});
    };
    Billing::client->start(Settings::billingPublicKey, {this, onStarted});
}
