#pragma once
#include <string>
#include <vector>

#include "engine/device/DeviceUtil.h"

// Something that is sold for money.
struct TransactionOptionModel {
    std::string_view packageID, title;
    double price;
    std::string_view currency;
    int quantity = 0, free = 0;             // gold bars, and those on top
    std::string_view type = "", deal = "";  // of a pack; of a deal

    constexpr int getGold() const { return quantity + free; }
};

// All that is sold, with the gold in the currency of the language that the game speaks when it is made.
class TransactionOptionsModel {
public:
    TransactionOptionsModel();

    std::vector<TransactionOptionModel> vCurrencyOptions;  // gold, the smallest package first
    std::vector<TransactionOptionModel> vProductOptions;

    // The package of exactly that size, else the smallest that is enough. None when there is no such thing.
    const TransactionOptionModel* getBestOptionForCost(int cost) const;
    const TransactionOptionModel* getOptionById(std::string_view id) const;
    std::string getValuesAsGetParameters() const;  // "&a1=600&v1=0.99&f1=0&a2=…"
};

struct StoreCurrencyUtil {
    static constexpr std::string_view USD = "US$", BRL = "R$";

    static constexpr std::string_view getCurrency(std::string_view language) { return language == "pt" && !DeviceUtil::isIOS ? BRL : USD; }

    // "R$ 1,99", "US$ 0.99"
    static std::string getPrice(std::string_view currency, const std::string& amount);
};
