#include "meta/quest/QuestManager.h"

#include <algorithm>

#include "engine/storage/DatabaseManager.h"
#include "meta/quest/QuestItemModel.h"
#include "runtime/core/Log.h"
#include "runtime/core/Text.h"
#include "runtime/value/Json.h"

namespace {

void attempt(const std::function<void()>& work) try { work(); } catch (const Database::Error& error) {
    trace("[QUEST] table quests: ", error.what());
}

Value parseTexts(const Value& column) try { return Json::read(column.toText()); } catch (const Json::ReadError&) {
    return {};
}

Value recordOf(const Value& row) {
    using Record = Value::Object;
    return Record{
        {"id", row["quest_id"]},
        {"name", parseTexts(row["name"])},
        {"description", parseTexts(row["description"])},
        {"goal", Record{{"type", row["goal_type"]}, {"quantity", row["goal_quantity"]}}},
        {"reward", Record{{"id", row["reward_type"]}, {"quantity", row["reward_quantity"]}}},
        {"level", row["level"]},
        {"position", row["position"]},
        {"progress",
         Record{{"active", row["active"]}, {"complete", row["complete"]}, {"collected", row["collected"]}, {"quantity", row["progress"]}}},
    };
}

}

void QuestManager::addQuests(const Value& data) {
    Statement count("SELECT COUNT(*) AS known FROM quests WHERE quest_id = :id");
    Statement insert(
        "INSERT INTO quests (quest_id, name, description, goal_type, goal_quantity, reward_type, reward_quantity, level, position, active, "
        "complete, collected, progress) VALUES (:id, :name, :description, :goal, :needed, :reward, :amount, :level, :position, 0, 0, 0, "
        "0)");
    const auto add = [&](const Value& record) {
        count.parameters = Value::Object{{":id", record["id"].toText()}};
        if (database->executeStatement(count).at(0)["known"].toInt() > 0) return;
        QuestItemModel quest;
        quest.deserialize(record);
        if (!quest.isSound()) return;  // a row is never rewritten: the quest is taken when the server has mended it
        insert.parameters = Value::Object{{":id", quest.id},
                                          {":name", Json::write(record["name"])},
                                          {":description", Json::write(record["description"])},
                                          {":goal", quest.goal.type},
                                          {":needed", quest.goal.quantity},
                                          {":reward", quest.reward.id},
                                          {":amount", quest.reward.quantity},
                                          {":level", quest.level},
                                          {":position", record["position"].toInt()}};
        database->executeStatement(insert);
    };
    together([&] { std::ranges::for_each(data["quests"].list(), add); });
}

Value QuestManager::getQuests() {
    Value data;
    attempt([&] {
        auto quests = database->resultQuery("SELECT * FROM quests ORDER BY position ASC, rowid ASC");
        std::ranges::transform(quests, quests.begin(), recordOf);
        data.set("quests", std::move(quests));
    });
    return data;
}

void QuestManager::updateQuest(std::string_view id, int amount) {
    const Value parameters = Value::Object{{":id", id}, {":amount", amount}};
    attempt([&] { database->executeQuery("UPDATE quests SET progress = IFNULL(progress, 0) + :amount WHERE quest_id = :id", parameters); });
}

void QuestManager::setFlag(const char* column, std::string_view id) {
    const auto statement = Text::join("UPDATE quests SET ", column, " = 1 WHERE quest_id = :id AND ", column, " IS NOT 1");
    attempt([&] { database->executeQuery(statement, Value::Object{{":id", id}}); });
}

void QuestManager::together(const std::function<void()>& work) {
    attempt([&] { database->transaction(work); });
}
