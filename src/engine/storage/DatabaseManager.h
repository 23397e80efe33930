#pragma once
#include <optional>

#include "runtime/storage/Database.h"

// The game's own records: the last feature switches, the quests, and what waits to be sent to the server. Parameters go by their names
// in the text, ":quest". Errors are thrown.
class DatabaseManager {
public:
    // Opens "runemeadow.db", with its tables. A damaged one is set aside. While the disk refuses, each use tries again, and throws.
    DatabaseManager();

    Value::List run(Statement& statement) { return open().run(statement); }
    Value::List run(std::string text, Value parameters = {}) { return open().run(std::move(text), std::move(parameters)); }
    void transaction(const std::function<void()>& work) { open().transaction(work); }

    Value::List executeStatement(Statement& statement) { return run(statement); }
    Value::List resultQuery(std::string text, Value parameters = {}) { return run(std::move(text), std::move(parameters)); }
    void executeQuery(std::string text, Value parameters = {}) { run(std::move(text), std::move(parameters)); }
    // All of them, or none.
    void executeTransaction(const std::vector<std::string>& statements);

private:
    Database& open();

    std::optional<Database> connection;
};
