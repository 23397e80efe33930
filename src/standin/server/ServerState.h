#pragma once
#include <optional>

#include "runtime/storage/Database.h"
#include "standin/Content.h"
#include "standin/Person.h"
#include "standin/server/Account.h"

// All that the local server knows: its database, its content, and the time of the call that it is answering.
class ServerState {
public:
    explicit ServerState(const std::filesystem::path& folder) : file(folder / "server.db") {}

    Content content;
    Date now;

    // The rows of a statement, whose parameters go by name: run("… WHERE id = :id", {{":id", 7}}). The database is opened when it is
    // first needed, and a damaged one is kept aside. Throws a Database::Error.
    Value::List run(const std::string& statement, Value::Object parameters = {});
    Value first(const std::string& statement, Value::Object parameters = {});  // nothing when there is no row
    void transaction(const std::function<void()>& work) { database().transaction(work); }
    void close();

    Account openAccount(const Person& person);                // made when it is new
    std::optional<Account> findAccount(std::string_view id);  // by its own id, or by that in the social network
    std::vector<Account> accounts();                          // of all who play: made-up people first

    // Whole days on the calendar from then to now: 1 for any time of yesterday.
    int daysSince(Date then) const;

private:
    Database& database();

    const std::filesystem::path file;
    std::optional<Database> connection;
    std::map<std::string, Statement> statements;  // by their text
};
