/*
 * Picks the gold packages of one market out of a fixed table when the model is made, and copies
 * all products beside them. The lookups hand out pointers into these two lists, so the lists must
 * not change while a caller holds one. A later change of language has no effect on a model that is
 * already made.
 */
#include "meta/store/transaction/TransactionOptionsModel.h"

#include "base/language/LanguageData.h"
#include "meta/store/transaction/MobileStoreData.h"
#include "runtime/core/Text.h"

TransactionOptionsModel::TransactionOptionsModel()
    : vProductOptions(std::begin(MobileStoreData::PRODUCTS), std::end(MobileStoreData::PRODUCTS)) {
    // A package's id begins with its market. The game in Portuguese on iOS or Amazon still gets
    // the GEN packages.
    const bool hasReais = LanguageData::FULL_LANGUAGE.starts_with("pt") && !DeviceUtil::isIOS && !DeviceUtil::isAmazon;
    const auto* const market = hasReais ? "GBR" : "GEN";
    for (const auto& package : MobileStoreData::PACKAGES) {
        if (package.packageID.starts_with(market)) vCurrencyOptions.push_back(package);
    }
}

// No package with its free gold reaches the next one, so the first that is enough is also the one of exactly that size.
const TransactionOptionModel* TransactionOptionsModel::getBestOptionForCost(int cost) const {
    for (const auto& package : vCurrencyOptions) {
        if (package.getGold() >= cost) return &package;
    }
    return nullptr;
}

const TransactionOptionModel* TransactionOptionsModel::getOptionById(std::string_view id) const {
    // Gold is searched first, then the products, so one id serves for both kinds.
    for (const auto* const options : {&vCurrencyOptions, &vProductOptions}) {
        for (const auto& option : *options) {
            if (option.packageID == id) return &option;
        }
    }
    return nullptr;
}

std::string StoreCurrencyUtil::getPrice(std::string_view currency, const std::string& amount) {
    return Text::join(currency, " ", currency == BRL ? Text::replace(amount, ".", ",") : amount);
}

std::string TransactionOptionsModel::getValuesAsGetParameters() const {
    std::string text;
    int n = 0;
    for (const auto& package : vCurrencyOptions) {
        n++;
        text += Text::join("&a", n, "=", package.quantity, "&v", n, "=", package.price, "&f", n, "=", package.free);
    }
    return text;
}
