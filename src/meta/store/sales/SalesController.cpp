/*
 * Loads the list of sales from the server and answers from it what has been bought and how long a
 * sale still runs. A purchase is marked in the list only when the server's reply to it arrives.
 */
#include "meta/store/sales/SalesController.h"

#include "base/net/GameRequestController.h"
#include "engine/log/FirebugLog.h"
#include "engine/util/ServerDateUtils.h"
#include "runtime/value/Json.h"

void SalesController::init() { GameRequestController::getInstance().getSalesData({this, &SalesController::onSales}); }

bool SalesController::hasPurchased(std::string_view id) {
    const auto* const sale = model.getById(id);
    return !sale || sale->purchased;
}

int SalesController::getSaleTime(std::string_view id) {
    const auto* const sale = model.getById(id);
    // An unknown sale ends at 0, so the result is the present time with a minus sign.
    const int end = sale ? ServerDateUtils::dateToSeconds(sale->end, true) : 0;
    return end - ServerDateUtils::dateToSeconds(Steps::date(), true);
}

void SalesController::onSales(const Value& reply) {
    FirebugLog::log(Text::join("[SALES] data loaded: ", Json::write(reply)), FirebugLog::AMF_REQUEST);
    model.deserialize(reply["sales"]);
}

void SalesController::savePurchase(std::string_view id) {
    // An unknown id counts as purchased, so nothing is sent for it either.
    if (hasPurchased(id)) return;
    FirebugLog::log("[SALES] saving purchase", FirebugLog::AMF_REQUEST);
    GameRequestController::getInstance().saveSalesPurchase(id, {this, &SalesController::onPurchaseSaved});
}

void SalesController::onPurchaseSaved(const Value& reply) {
    if (auto* const sale = model.getById(reply["id"].toText())) sale->purchased = true;
}
