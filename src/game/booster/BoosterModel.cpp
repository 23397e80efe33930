#include "game/booster/BoosterModel.h"

#include "data/UserDataController.h"
#include "game/inventory/InventoryController.h"
#include "language/LanguageData.h"

BoosterModel::BoosterModel(const Data& data)
    : name(data.name), description(LanguageData::localize(data.description)), cost(data.cost), level(data.level), frame(data.frame) {
    InventoryController::getInstance().create(name, 3);
    refreshAmount();
}

void BoosterModel::refreshAmount() {
    const auto* const item = InventoryController::getInstance().model.getItemById(name);
    amount = item ? item->quantity : 0;
}

void BoosterModel::changeAmount(int difference) {
    InventoryController::getInstance().changeAmount(name, difference);
    amount += difference;
}

bool BoosterModel::isUnlocked() const { return UserDataController::getInstance().model.maxLevel >= level; }
