#include "meta/quest/QuestController.h"

#include "base/config/FeatureUtil.h"
#include "base/net/GameRequestController.h"

void QuestController::init() {
    isActive = FeatureUtil::isFeatureActive(FeatureKey::QUESTS);
    if (isActive && !hasData) rebuild();
}

void QuestController::rebuild() {
    hasData = false;
    quests.clear();
    GameRequestController::getInstance().getQuests({this, &QuestController::onRetrieveQuests});
}

void QuestController::onRetrieveQuests(const Value& reply) {
    hasData = true;
    quests = reply["quests"].list();
}
