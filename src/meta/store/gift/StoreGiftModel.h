#pragma once
#include <algorithm>

#include "meta/store/gift/StoreGiftItemModel.h"

// The gifts that the player has been sent, in the server's order.
struct StoreGiftModel {
    std::vector<Ref<StoreGiftItemModel>> gifts;

    // Adds those of the reply.
    void deserialize(const Value& reply) {
        for (const auto& entry : reply["gifts"].list()) {
            if (!entry["id"].toText().empty()) gifts.push_back(make<StoreGiftItemModel>(entry));
        }
    }

    // The first that is still to be collected, or none.
    Ref<StoreGiftItemModel> getNext() const {
        const auto found = std::ranges::find(gifts, false, &StoreGiftItemModel::received);
        return found == gifts.end() ? nullptr : *found;
    }
    bool hasGifts() const { return getNext() != nullptr; }
};
