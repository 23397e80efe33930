/*
 * Holds what one power costs and whether it can be had now. Stock and gold aren't kept here but
 * asked of the player's controllers each time, so the answers follow each change. Only the end of
 * the free status is the model's own state.
 */
#include "game/power/PowerModel.h"

#include "base/config/LevelMode.h"
#include "base/language/LanguageData.h"
#include "base/player/InventoryController.h"
#include "base/player/UserDataController.h"
#include "game/level/flow/LevelController.h"

PowerModel::PowerModel(const Data& data, Ref<BasicPower> behavior)
    : name(data.name),
      displayName(LanguageData::localize(data.displayName)),
      description(LanguageData::localize(data.description)),
      behavior(std::move(behavior)),
      executeOnSelect(data.executeOnSelect),
      removeFreeAtFirstUse(data.removeFreeAtFirstUse),
      cost(data.cost),
      freeLevel(data.freeLevel) {
    InventoryController::getInstance().create(name, InventoryController::FIRST_AMOUNT);
}

int PowerModel::getPowerCost() const {
    // For whoever is there for the first time, or has just won it.
    const auto& levels = LevelController::getInstance();
    // With a `freeLevel` of 15 the power is free on level 15 while the highest level is 16 or
    // less, so not for a player who comes back later.
    const bool isFree = freeLevel > 0 && !isFreeOver && !LevelMode::is(LevelMode::endless) &&
                        levels.currentLevelID == std::to_string(freeLevel) &&
                        UserDataController::getInstance().model.maxLevel - 1 <= freeLevel;
    return isFree ? 0 : cost;
}

int PowerModel::amount() const { return InventoryController::getInstance().getAvailable(name); }

void PowerModel::changeAmount(int amount, const CallbackWith<bool>& then) const {
    InventoryController::getInstance().changeAmount(name, amount, then);
}

// A free power costs 0, so this holds for an empty purse too.
bool PowerModel::haveEnoughMoney() const { return getPowerCost() <= UserDataController::getInstance().model.coins; }

// The stock is looked at first: whoever owns one needs no gold.
bool PowerModel::canBeSelected() const { return behavior->canBeUsed() && (amount() > 0 || haveEnoughMoney()); }
