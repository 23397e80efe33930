#include "engine/storage/DatabaseManager.h"

#include "engine/storage/SharedObjectPersist.h"
#include "runtime/core/Log.h"
#include "runtime/storage/Files.h"

namespace {

constexpr auto TABLES_KNOWN = "DatabaseManagerTables";

// QuestManager and SyncData add columns of their own.
const std::vector<std::string> TABLES = {
    "CREATE TABLE IF NOT EXISTS config (key TEXT NOT NULL, value TEXT)",
    "CREATE UNIQUE INDEX IF NOT EXISTS key_search_idx ON config (key ASC)",
    "CREATE TABLE IF NOT EXISTS quests (quest_id TEXT NOT NULL, name TEXT NOT NULL, description TEXT NOT NULL, goal_type TEXT NOT NULL, "
    "goal_quantity INTEGER NOT NULL, reward_type TEXT NOT NULL, reward_quantity INTEGER NOT NULL, level INTEGER NOT NULL, "
    "position INTEGER NOT NULL, active BOOLEAN NOT NULL, complete BOOLEAN NOT NULL, collected BOOLEAN NOT NULL, progress INTEGER)",
    "CREATE INDEX IF NOT EXISTS search_idx ON quests (position ASC)",
    "CREATE INDEX IF NOT EXISTS quest_idx ON quests (quest_id ASC)",
    "CREATE TABLE IF NOT EXISTS sync_queue (service TEXT, params TEXT)",
};

// A damaged file would stop every start.
std::filesystem::path soundFile() {
    const auto file = Files::storage / "runemeadow.db";
    try {
        if (Database(file).run("PRAGMA quick_check").at(0)["quick_check"] == "ok") return file;
    } catch (const Database::Error& error) {
        if (!error.isDamaged) throw;
    }
    try {
        Files::setAside(file);
    } catch (const std::filesystem::filesystem_error& error) {
        throw Database::Error(error.what(), true);
    }
    return file;
}

}

DatabaseManager::DatabaseManager() {
    try {
        open();
    } catch (const Database::Error& error) {
        trace(error.what());
    }
}

Database& DatabaseManager::open() {
    if (connection) return *connection;
    Database opened(soundFile());
    opened.run("PRAGMA auto_vacuum = FULL");
    opened.run("PRAGMA journal_mode = WAL");  // a write takes 3 ms in place of 15
    // The key-value store may still be closed, or know tables of a file that is gone: so the tables are always asked for.
    opened.transaction([&] {
        for (const auto& table : TABLES) opened.run(table);
    });
    SharedObjectPersist::getInstance().setData(TABLES_KNOWN, true);
    return connection.emplace(std::move(opened));
}

void DatabaseManager::executeTransaction(const std::vector<std::string>& statements) {
    transaction([&] {
        for (const auto& statement : statements) run(statement);
    });
}
