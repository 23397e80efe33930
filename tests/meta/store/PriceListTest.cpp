/*
 * Checks which gold package covers a cost and how pack amounts grow with the days since a payment,
 * row by row from tables.
 */
#include <gtest/gtest.h>

#include "base/config/PackUtil.h"
#include "base/language/LanguageData.h"
#include "meta/store/transaction/TransactionOptionsModel.h"

TEST(PriceList, HasTheSmallestPackageThatCoversACost) {
    // The rows sit on the edges: 600 is covered by GEN_1 and 601 is not, and above 67200 no
    // package is left, so the result is null.
    constexpr struct {
        const char* language;
        int cost;
        std::string_view package;
    } CASES[] = {{"en", 600, "GEN_1"},   {"en", 601, "GEN_2"},     {"de", 3150, "GEN_2"}, {"fr", 6481, "GEN_6"},
                 {"en", 67200, "GEN_5"}, {"pt_BR", 5000, "GBR_3"}, {"en", 67201, ""}};
    for (const auto& [language, cost, package] : CASES) {
        LanguageData::FULL_LANGUAGE = language;
        const TransactionOptionsModel list;
        const auto* const best = list.getBestOptionForCost(cost);
        EXPECT_EQ(best ? best->packageID : "", package) << cost;
    }
    const TransactionOptionsModel list;
    EXPECT_TRUE(list.getValuesAsGetParameters().starts_with("&a1=600&v1=0.99&f1=0&a2=3000&v2=4.99&f2=150&a3="));
    EXPECT_TRUE(list.getOptionById("SPBR_1"));
    EXPECT_FALSE(list.getOptionById("GBR_1"));
}

TEST(Packs, GrowWithTheDaysWithoutAPurchase) {
    // Steps of a tenth, fractions dropped at each: 6480, 7128, 7840, 8624.
    for (const auto& [days, gold] : {std::pair{7, 6480}, {8, 7128}, {29, 8624}, {448, 11477}, {449, 12624}, {1000, 12624}}) {
        PackUtil::daysWithoutSpend = days;
        EXPECT_EQ(PackUtil::getGoldAmount(6480), gold) << days;
    }
}
