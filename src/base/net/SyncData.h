#pragma once
#include <optional>

#include "engine/storage/DatabaseManager.h"

// The calls that wait for the server, in the table "sync_queue". Their parameters can hold the player's access token, so nobody can read
// them there.
class SyncData {
public:
    explicit SyncData(DatabaseManager& database) : database(database) {}

    struct Row {
        int id;  // rises from call to call
        std::string service, params;
    };

    // The new row's id.
    int store(const std::string& service, const Value& parameters);
    std::vector<Row> retrieve();
    void remove(int id);
    void moveToEnd(int id);

    // What `params` of a row hold; none when the key is gone that they were written with.
    static std::optional<Value> parametersOf(const Row& row);

private:
    DatabaseManager& database;
};
