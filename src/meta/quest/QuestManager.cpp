/*
 * Keeps the quests as rows by account and quest id, where an empty account marks rows that no
 * account has taken yet. Small changes wait as statements in `unsaved` until the step ends. Lists
 * are written and read through the same transaction(), which runs the waiting changes first, so a
 * read sees them. A database error is logged and leaves them waiting for the next try.
 */
#include "meta/quest/QuestManager.h"

#include <algorithm>
#include <set>

#include "base/player/Ledger.h"
#include "engine/storage/DatabaseManager.h"
#include "meta/quest/QuestItemModel.h"
#include "runtime/core/Log.h"
#include "runtime/core/Text.h"
#include "runtime/device/Device.h"
#include "runtime/time/Steps.h"
#include "runtime/value/Json.h"

namespace {

constexpr double QUESTS_RETRY = 1000;  // milliseconds

// Stops database errors only; others pass on. Callers see a failure by what is left undone:
// `unsaved` is still full, or the data still null.
void attempt(const std::function<void()>& work) try { work(); } catch (const Database::Error& error) {
    trace("[QUEST] table quests: ", error.what());
}

// Damaged text gives an empty value. A quest that loses its names this way is then turned down by
// isSound().
Value parseTexts(const Value& column) try { return Json::read(column.toText()); } catch (const Json::ReadError&) {
    return {};
}

// Turns the flat row into the nested form of the server's list, so that QuestItemModel reads both
// alike. The column `progress` becomes the quantity within the progress.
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

QuestManager::QuestManager(Ref<DatabaseManager> opened) : database(std::move(opened)) {
    attempt([&] {
        // Adds the column only where it is lacking. Rows that are already there get an empty
        // account, and so go to the first account, like a guest's.
        if (database->resultQuery("SELECT 1 FROM pragma_table_info('quests') WHERE name = 'account'").empty())
            database->executeQuery("ALTER TABLE quests ADD COLUMN account TEXT NOT NULL DEFAULT ''");
    });
}

void QuestManager::add(const Value& data, bool hasProgress) {
    const Value account = Value::Object{{":account", Ledger::getAccount()}};
    // The current account takes over the rows without one. This must precede the reading of
    // `known`, or those quests would be inserted a second time. For a guest it changes nothing.
    database->executeQuery("UPDATE quests SET account = :account WHERE account = ''", account);
    // Grows with each new quest, too, so one that is listed twice is added once.
    std::set<std::string> known;
    for (const auto& row : database->resultQuery("SELECT quest_id FROM quests WHERE account = :account", account))
        known.insert(row["quest_id"].toText());

    Statement insert(
        "INSERT INTO quests (account, quest_id, name, description, goal_type, goal_quantity, reward_type, reward_quantity, level, "
        "position, active, complete, collected, progress) VALUES (:account, :id, :name, :description, :goal, :needed, :reward, :amount, "
        ":level, :position, :active, :complete, :collected, :progress)");
    for (const auto& record : data["quests"].list()) {
        QuestItemModel quest;
        quest.deserialize(record);
        // Known quests stay as they are. A damaged record is left out, and added when the server has mended it.
        if (!quest.isSound() || !known.insert(quest.id).second) continue;
        // Without `hasProgress`, a new quest starts at 0 with no flags, whatever the record says.
        const auto progress = hasProgress ? quest.progress : QuestItemModel::Progress();
        insert.parameters = Value::Object{{":account", Ledger::getAccount()},
                                          {":id", quest.id},
                                          {":name", Json::write(record["name"])},
                                          {":description", Json::write(record["description"])},
                                          {":goal", quest.goal.type},
                                          {":needed", quest.goal.quantity},
                                          {":reward", quest.reward.id},
                                          {":amount", quest.reward.quantity},
                                          {":level", quest.level},
                                          {":position", record["position"].toInt()},
                                          {":active", progress.active},
                                          {":complete", progress.complete},
                                          {":collected", progress.collected},
                                          {":progress", progress.quantity}};
        database->executeStatement(insert);
    }
}

void QuestManager::addQuests(const Value& data) {
    transaction([&] { add(data, false); });
}

void QuestManager::replaceQuests(const Value& data) {
    // An answer without a list must not delete anything.
    if (!data["quests"].isList()) return;
    transaction([&] {
        // Rows without an account go as well, or add() would take them over and keep their
        // progress instead of the list's.
        database->executeQuery("DELETE FROM quests WHERE account IN ('', :account)", Value::Object{{":account", Ledger::getAccount()}});
        add(data, true);
    });
}

Value QuestManager::getQuests() {
    Value data;
    const auto read = [&] {
        auto quests = database->resultQuery("SELECT * FROM quests WHERE account IN ('', :account) ORDER BY position ASC, rowid ASC",
                                            Value::Object{{":account", Ledger::getAccount()}});
        std::ranges::transform(quests, quests.begin(), recordOf);
        data.set("quests", std::move(quests));
    };
    // When a waiting change can't be written, the transaction fails before it reads. The second
    // attempt then reads alone, and its rows lack the waiting changes.
    transaction(read);
    if (data.isNull()) attempt(read);  // from a disk that takes nothing
    return data;
}

void QuestManager::updateQuest(std::string_view id, int amount) {
    // In SQL, NULL plus a number is NULL, so an empty count has to become 0 first. The statement
    // adds, but a failed transaction is undone as a whole, so repeating it doesn't count twice.
    change("UPDATE quests SET progress = IFNULL(progress, 0) + :amount WHERE account = :account AND quest_id = :id",
           Value::Object{{":account", Ledger::getAccount()}, {":id", id}, {":amount", amount}});
}

void QuestManager::setFlag(const char* column, std::string_view id) {
    // A column's name can't be a parameter, so it is joined into the text; it must be one of the
    // fixed names in the header. IS NOT 1 also holds for NULL, where <> would skip the row.
    change(Text::join("UPDATE quests SET ", column, " = 1 WHERE account = :account AND quest_id = :id AND ", column, " IS NOT 1"),
           Value::Object{{":account", Ledger::getAccount()}, {":id", id}});
}

void QuestManager::change(std::string text, Value parameters) {
    // The account is already among the parameters, so a change stays with its player even if
    // another one signs in before it is written.
    unsaved.emplace_back(std::move(text), std::move(parameters));
    Steps::onSave.add({this, &QuestManager::onStepEnd});
}

void QuestManager::onStepEnd() {
    // After a failure the next steps are skipped until the pause is over, but at the game's end
    // there is no later, so it tries at once.
    if (unsaved.empty() || (Steps::now() < nextTry && !Device::exits)) return;
    // No work of its own: the waiting changes are all that is to be written.
    transaction([] {});
    // A failure at 5000 allows the next try at 6000.
    nextTry = unsaved.empty() ? 0 : Steps::now() + QUESTS_RETRY;
}

void QuestManager::transaction(const std::function<void()>& work) {
    attempt([&] {
        database->transaction([&] {
            for (auto& change : unsaved) database->executeStatement(change);
            work();
        });
        // Reached only when the whole transaction has gone through. An error skips it, and the
        // changes stay in their order.
        unsaved.clear();
    });
}
