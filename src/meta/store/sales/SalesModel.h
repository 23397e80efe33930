#pragma once
#include <algorithm>

#include "meta/store/sales/SalesItemModel.h"

// The sales that are on, in the server's order.
class SalesModel {
public:
    void deserialize(const Value& entries) { sales = std::vector<SalesItemModel>(entries.list().begin(), entries.list().end()); }

    // The first of that id, or none.
    SalesItemModel* getById(std::string_view id) {
        const auto found = std::ranges::find(sales, id, &SalesItemModel::id);
        return found == sales.end() ? nullptr : &*found;
    }

private:
    std::vector<SalesItemModel> sales;
};
