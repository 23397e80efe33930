/*
 * Holds a booster's fixed data and its isActive flag, while the count stays with
 * InventoryController under the booster's name. Nothing is cached here, so amount follows the
 * inventory.
 */
#include "game/booster/BoosterModel.h"

#include "base/language/LanguageData.h"
#include "base/player/InventoryController.h"
#include "base/player/UserDataController.h"

BoosterModel::BoosterModel(const Data& data)
    : name(data.name), description(LanguageData::localize(data.description)), cost(data.cost), level(data.level), frame(data.frame) {
    createItem();
}

void BoosterModel::createItem() const { InventoryController::getInstance().create(name, InventoryController::FIRST_AMOUNT); }

int BoosterModel::amount() const { return InventoryController::getInstance().getAvailable(name); }

void BoosterModel::changeAmount(int difference, const CallbackWith<bool>& then) const {
    // The entry has to exist before it is changed.
    createItem();
    InventoryController::getInstance().changeAmount(name, difference, then);
}

// The level itself counts: a booster from level 20 on is open at a maxLevel of 20, not at 19.
bool BoosterModel::isUnlocked() const { return UserDataController::getInstance().model.maxLevel >= level; }
