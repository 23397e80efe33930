/*
 * Reads a quest from a record, and sends requests for a single quest whose answers pass through
 * the same reading of progress. Reading rejects nothing, so whoever reads a list has to ask
 * isSound() afterwards.
 */
#include "meta/quest/QuestItemModel.h"

#include "base/net/GameRequestController.h"

namespace {

std::map<std::string, std::string> readTexts(const Value& byLanguage) {
    std::map<std::string, std::string> texts;
    for (const auto& [language, text] : byLanguage.object()) {
        // An empty text counts as a missing language, so that the view can fall back to another.
        if (!text.toText().empty()) texts[language] = text.toText();
    }
    return texts;
}

// A flag comes as a boolean, a number or a text.
bool isSet(const Value& flag) { return flag.toText() == "true" || flag.toInt() != 0; }

}

void QuestItemModel::deserialize(const Value& data) {
    id = data["id"].toText();
    names = readTexts(data["name"]);
    description = readTexts(data["description"]);
    level = data["level"].toInt();
    goal = {data["goal"]["type"].toText(), data["goal"]["quantity"].toInt()};
    reward = {data["reward"]["id"].toText(), data["reward"]["quantity"].toInt()};
    // Comes last, because completion is judged by the goal that has just been read.
    readProgress(data["progress"]);
}

bool QuestItemModel::isSound() const {
    // The goal must be above zero also because the view divides by it.
    return !id.empty() && !names.empty() && !goal.type.empty() && goal.quantity > 0 && !reward.id.empty() && reward.quantity > 0;
}

void QuestItemModel::readProgress(const Value& record) {
    progress.active = isSet(record["active"]);
    progress.collected = isSet(record["collected"]);
    // A negative count starts from 0.
    progress.quantity = std::max(record["quantity"].toInt(), 0);
    // A full count whose completion was never reported can't advance any more, and would block its slot for ever.
    progress.complete = isSet(record["complete"]) || progress.quantity >= goal.quantity;
}

void QuestItemModel::addProgress(int amount) {
    GameRequestController::getInstance().progressQuest(id, amount, {this, &QuestItemModel::onProgress});
}

void QuestItemModel::complete() { GameRequestController::getInstance().completeQuest(id, {this, &QuestItemModel::onProgress}); }

void QuestItemModel::collect(const CallbackWith<bool>& callback) {
    // A quest already collected answers false at once, without a request: true means that this
    // call collected it.
    if (isCollected()) return callback(false);
    const auto onCollect = [this, callback](const Value& reply) {
        onProgress(reply);
        // The flag beside the progress decides, even over the one that onProgress() has just read.
        progress.collected = isSet(reply["collected"]);
        callback(progress.collected);
    };
    GameRequestController::getInstance().collectQuest(id, {this, onCollect});
}

void QuestItemModel::onProgress(const Value& reply) {
    // A reply without progress leaves the present state as it is.
    if (reply["progress"].isObject()) readProgress(reply["progress"]);
}
