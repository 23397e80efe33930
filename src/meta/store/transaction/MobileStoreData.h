/*
 * Holds everything that is sold for money in three constant tables, and finds a row by its id. A
 * lookup goes through the tables in turn and gives a pointer into them, or null for an unknown id.
 * As the tables last as long as the program, such a pointer may be kept.
 */
#pragma once
#include <algorithm>
#include <span>

#include "meta/store/transaction/TransactionOptionsModel.h"

// The price list.
namespace MobileStoreData {

// The last two numbers are the gold and the bonus on top, and the name shows their sum: 3000 + 150
// gives "3150 Gold Bars". Within a currency the rows go by rising price, not by the number in the
// id, so GEN_6 stands before GEN_4.
constexpr TransactionOptionModel PACKAGES[] = {
    {"GBR_1", "600 Barras de Ouro", 1.99, "BRL", 600, 0},
    {"GBR_2", "3150 Barras de Ouro", 9.99, "BRL", 3000, 150},
    {"GBR_3", "6480 Barras de Ouro", 19.99, "BRL", 6000, 480},
    {"GBR_6", "13080 Barras de Ouro", 39.99, "BRL", 12000, 1080},
    {"GBR_4", "33000 Barras de Ouro", 99.99, "BRL", 30000, 3000},
    {"GBR_5", "67200 Barras de Ouro", 199.99, "BRL", 60000, 7200},
    {"GEN_1", "600 Gold Bars", 0.99, "USD", 600, 0},
    {"GEN_2", "3150 Gold Bars", 4.99, "USD", 3000, 150},
    {"GEN_3", "6480 Gold Bars", 9.99, "USD", 6000, 480},
    {"GEN_6", "13080 Gold Bars", 19.99, "USD", 12000, 1080},
    {"GEN_4", "33000 Gold Bars", 49.99, "USD", 30000, 3000},
    {"GEN_5", "67200 Gold Bars", 99.99, "USD", 60000, 7200},
};

// A row without gold names what it holds in one of the two texts at its end: first the pack, then
// the deal. A deal therefore needs the empty text before it.
constexpr TransactionOptionModel PRODUCTS[] = {
    {"PROMO_1", "3000 Gold Bars", 2.99, "USD", 3100},
    {"DDBR_1", "Vidas Infinitas", 9.99, "BRL", 0, 0, "", "infinite_hearts"},
    {"DDEN_1", "Infinite Lives", 4.99, "USD", 0, 0, "", "infinite_hearts"},
    {"SPBR_1", "Starter Pack", 1.99, "BRL", 0, 0, "starter_pack"},
    {"SPEN_1", "Starter Pack", 0.99, "USD", 0, 0, "starter_pack"},
    {"SPBR_2", "Super Pack", 9.99, "BRL", 0, 0, "super_pack"},
    {"SPEN_2", "Super Pack", 4.99, "USD", 0, 0, "super_pack"},
    {"SPBR_3", "Champions Pack", 19.99, "BRL", 0, 0, "champions_pack"},
    {"SPEN_3", "Champions Pack", 9.99, "USD", 0, 0, "champions_pack"},
};

// Sold in their season only.
constexpr TransactionOptionModel SEASONAL[] = {
    {"SPBR_4", "Valentine's Pack", 19.99, "BRL", 0, 0, "valeintes_pack"},
    {"SPEN_4", "Valentine's Pack", 9.99, "USD", 0, 0, "valeintes_pack"},
    {"SLPKBR_SPRING", "Spring Pack", 19.99, "BRL", 0, 0, "sales_pack"},
    {"SLPKEN_SPRING", "Spring Pack", 9.99, "USD", 0, 0, "sales_pack"},
    {"CRPKBR_1", "Gift 1", 3.99, "BRL"},
    {"CRPKEN_1", "Gift 1", 1.99, "USD"},
    {"CRPKBR_2", "Gift 2", 9.99, "BRL"},
    {"CRPKEN_2", "Gift 2", 4.99, "USD"},
    {"CRPKBR_3", "Gift 3", 19.99, "BRL"},
    {"CRPKEN_3", "Gift 3", 9.99, "USD"},
};

// The comparison is exact, so an id must come in upper case: "gen_2" finds nothing.
constexpr const TransactionOptionModel* find(std::span<const TransactionOptionModel> list, std::string_view id) {
    const auto found = std::ranges::find(list, id, &TransactionOptionModel::packageID);
    return found == list.end() ? nullptr : &*found;
}

// Leaves the gold packages out, so a result also tells that the id is a product.
constexpr const TransactionOptionModel* getProduct(std::string_view id) {
    const auto* const product = find(PRODUCTS, id);
    return product ? product : find(SEASONAL, id);
}

// In whatever currency; none for an unknown id.
constexpr const TransactionOptionModel* getOptionById(std::string_view id) {
    // No id stands in two tables, so the order of the lookups doesn't change the result.
    const auto* const package = find(PACKAGES, id);
    return package ? package : getProduct(id);
}

}
