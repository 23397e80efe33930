/*
 * Checks the SQLite database behind DatabaseManager: binding by name, types that survive,
 * transactions that are undone as a whole, and a file that is rebuilt when lost or damaged. A
 * StorageFolder comes first in each test, and two managers made after it see the same tables, so
 * what one writes the other can confirm.
 */
#include <gtest/gtest.h>

#include "engine/storage/DatabaseManager.h"
#include "engine/storage/SharedObjectPersist.h"
#include "harness/Folder.h"

TEST(Database, KeepsTypesAndTakesParametersByName) {
    const StorageFolder folder;
    DatabaseManager database, other;
    EXPECT_EQ(database.resultQuery("SELECT name FROM sqlite_master WHERE name NOT LIKE 'sqlite%'").size(), 6u);

    // The id is 2^53 + 1, which a double would turn into 9007199254740992. The name would end the
    // statement if it were pasted into the SQL instead of bound.
    const Value::Object row = {{"id", 9007199254740993},      {"part", 0.5}, {"name", "x'); DROP TABLE quests; --"}, {"empty", ""},
                               {"bytes", Value::Bytes{0, 1}}, {"none", {}}};
    Value parameters;
    // Parameters carry the colon they have in the SQL, while the columns are named without it, so
    // the result can be compared with row itself.
    for (const auto& [name, value] : row) parameters.set(":" + name, value);
    EXPECT_EQ(
        database.resultQuery("SELECT :id AS id, :part AS part, :name AS name, :empty AS empty, :bytes AS bytes, :none AS none", parameters)
            .at(0),
        row);
    EXPECT_THROW(database.executeQuery("SELECT :a", Value::Object{{":b", 1}}), Database::Error);
    EXPECT_THROW(database.executeQuery("SELECT :a", Value::Object{{":a", Value::List()}}), Database::Error);

    // One statement is run twice with only :service replaced. Nothing sets :params, so it is
    // stored as null.
    Statement add("INSERT INTO sync_queue (service, params) VALUES (:service, :params)");
    for (const char* service : {"object/save", "Inventory/update"}) {
        add.parameters.set(":service", service);
        database.executeStatement(add);
    }
    const auto rows = other.resultQuery("SELECT rowid, service, params FROM sync_queue ORDER BY rowid DESC");
    ASSERT_EQ(rows.size(), 2u);
    EXPECT_EQ(rows[0], (Value::Object{{"rowid", 2}, {"service", "Inventory/update"}, {"params", nullptr}}));
    EXPECT_TRUE(other.resultQuery("SELECT * FROM sync_queue WHERE service = 'none'").empty());
}

TEST(Database, ATransactionHappensWholeOrNotAtAll) {
    const StorageFolder folder;
    DatabaseManager database, other;
    const auto insert = "INSERT INTO config (key, value) VALUES ('a', 'b')";
    EXPECT_THROW(database.executeTransaction({insert, insert}), Database::Error) << "keys are unique";
    EXPECT_TRUE(database.resultQuery("SELECT * FROM config").empty());
    // The same key can be inserted now only because the first insert of the failed transaction was
    // undone too.
    other.executeTransaction({insert});
    EXPECT_EQ(database.resultQuery("SELECT COUNT(*) AS rowCount FROM config").at(0)["rowCount"], 1);
}

TEST(Database, IsMadeAgainWhenItIsGoneOrDamaged) {
    const StorageFolder folder;
    const auto file = Files::storage / "runemeadow.db";
    SharedObjectPersist::getInstance().init("store");
    // The key is unique, so the insert succeeds only in an empty table: a true result also proves
    // that the database was made anew. The manager is gone again before the test touches the file.
    const auto works = [] {
        DatabaseManager database;
        database.executeQuery("INSERT INTO config (key, value) VALUES ('a', 'b')");
        return database.resultQuery("SELECT * FROM config").size() == 1;
    };
    EXPECT_TRUE(works());
    // This flag stays in the store when the file is removed below, so the manager can't conclude
    // from it alone that the tables exist.
    EXPECT_EQ(SharedObjectPersist::getInstance().getData("DatabaseManagerTables"), true);
    std::filesystem::remove(file);
    EXPECT_TRUE(works());

    auto content = *Files::read(file);
    Files::write(file, std::string(5000, 'x'));
    EXPECT_TRUE(works());
    // The first 8192 bytes, SQLite's header among them, and the length stay as they were, so the
    // file still begins like a sound database.
    content.replace(8192, content.size() - 8192, content.size() - 8192, 'x');
    Files::write(file, content);
    EXPECT_TRUE(works());
    EXPECT_EQ(Files::read(file.string() + ".damaged1"), std::string(5000, 'x'));
    EXPECT_EQ(Files::read(file.string() + ".damaged2"), content);
}
