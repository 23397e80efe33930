#pragma once
#include <optional>

#include "engine/storage/DatabaseManager.h"

// The calls that wait for the server, in the table "sync_queue". Their parameters can hold the player's access token, so nobody can read
// them there.
class SyncData {
public:
    struct Row {
        std::string key;      // random; by it the server knows a repeat
        std::string account;  // whose call it is; empty for a guest's
        bool isChange;        // of what the account owns; the others are reports
        std::string service;
        std::string params;  // from seal()

        Value toValue() const;
        static Row fromValue(const Value& columns);
    };

    // Rows from before the table knew keys and accounts become those of the device's account.
    explicit SyncData(DatabaseManager& database);

    // Removes some rows, by their keys, and stores others, in one transaction. A row that is still there stays where it is; one that was
    // removed goes to the end.
    void update(const std::vector<Row>& added, const std::vector<std::string>& removed);
    std::vector<Row> retrieve();  // oldest first

    static std::string seal(const Value& parameters);
    // None when the key is gone that they were sealed with.
    static std::optional<Value> parametersOf(const Row& row);

private:
    DatabaseManager& database;
};
