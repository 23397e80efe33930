/*
 * Keeps the one connection to the database and runs every statement of the server on it. run() and
 * transaction() go through database(), which on first use checks the file, makes the tables and
 * drops old answers; later calls get the same connection until close(). Accounts are put together
 * anew for each question, from the content's people and the accounts table, and findAccount() and
 * openAccount() search that list.
 */
#include "standin/server/ServerState.h"

#include <chrono>

#include "runtime/storage/Files.h"
#include "runtime/time/LocalTime.h"
#include "standin/server/Subject.h"

namespace {

// They run at every opening, hence IF NOT EXISTS. A changed column here doesn't reach a table that
// is already on the disk.
constexpr const char* TABLES[] = {
    "CREATE TABLE IF NOT EXISTS accounts (account TEXT PRIMARY KEY)",
    "CREATE TABLE IF NOT EXISTS fields (account TEXT, name TEXT, value TEXT, PRIMARY KEY (account, name)) WITHOUT ROWID",
    "CREATE TABLE IF NOT EXISTS levels (account TEXT, level INT, stars INT, points INT, PRIMARY KEY (account, level)) WITHOUT ROWID",
    "CREATE TABLE IF NOT EXISTS items (account TEXT, item TEXT, quantity INT, PRIMARY KEY (account, item)) WITHOUT ROWID",
    "CREATE TABLE IF NOT EXISTS sessions (digest TEXT PRIMARY KEY, account TEXT)",
    "CREATE TABLE IF NOT EXISTS answers (account TEXT, key TEXT, answer TEXT, time REAL, PRIMARY KEY (account, key)) WITHOUT ROWID",
};

// They are for games that have not heard them, and ask again at their next start.
void forgetOldAnswers(Database& database, Date now) {
    // The last factor is a double because the product, 8,640,000,000, is too large for an int.
    constexpr double HUNDRED_DAYS = 100 * 24 * 3600 * 1000.0;
    // CREATE TABLE leaves an existing table as it is, so one without the column gets it here. Its
    // rows then have a NULL time, which is never less than anything, and the DELETE passes them
    // over.
    if (database.run("SELECT 1 FROM pragma_table_info('answers') WHERE name = 'time'").empty())
        database.run("ALTER TABLE answers ADD COLUMN time REAL");
    database.run("DELETE FROM answers WHERE time < :time", Value::Object{{":time", now.milliseconds - HUNDRED_DAYS}});
}

// Only damage counts as not whole. Other errors go on to the caller, so that a file isn't set
// aside because it couldn't be opened or read just now.
bool isWhole(const std::filesystem::path& file) {
    try {
        return Database(file).run("PRAGMA quick_check").at(0)["quick_check"] == "ok";
    } catch (const Database::Error& error) {
        if (!error.isDamaged) throw;
        return false;
    }
}

std::chrono::sys_days dayOf(Date date) {
    using namespace std::chrono;
    const auto time = LocalTime::of(date);
    // LocalTime counts months from 0, the calendar of std::chrono from 1.
    return year(time.year) / (time.month + 1) / time.day;
}

}

Database& ServerState::database() {
    if (connection) return *connection;
    if (!isWhole(file)) Files::setAside(file);
    // Becomes the connection only at the end: if a step throws, the next call starts again from
    // the check.
    Database opened(file);
    // SQLite changes neither of these two settings inside a transaction, so they come before it.
    opened.run("PRAGMA journal_mode = WAL");
    opened.run("PRAGMA synchronous = FULL");  // whoever has the answer forgets the call
    opened.transaction([&] {
        for (const auto* table : TABLES) opened.run(table);
        for (const auto* subject : Subject::all()) {
            for (const auto* table : subject->tables) opened.run(table);
        }
        forgetOldAnswers(opened, now);
    });
    return connection.emplace(std::move(opened));
}

void ServerState::close() {
    // Statements go before the connection they ran on, the order in which the members are
    // destroyed too.
    statements.clear();
    connection.reset();
}

Value::List ServerState::run(const std::string& statement, Value::Object parameters) {
    auto& opened = database();
    // Kept by its text for as long as the connection, so values belong in the parameters: written
    // into the text, each would add another entry.
    auto& prepared = statements.try_emplace(statement, statement).first->second;
    prepared.parameters = std::move(parameters);
    return opened.run(prepared);
}

Value ServerState::first(const std::string& statement, Value::Object parameters) {
    const auto rows = run(statement, std::move(parameters));
    return rows.empty() ? Value() : rows.front();
}

Account ServerState::openAccount(const Person& person) {
    Account account(*this, person.id());
    // Made-up people who play are found here as well, and so get no row.
    if (findAccount(account.socialId)) return account;
    run("INSERT INTO accounts VALUES (:account)", {{":account", account.socialId}});
    account.set("name", person.name);
    return account;
}

std::optional<Account> ServerState::findAccount(std::string_view id) {
    if (id.starts_with(Account::ID_PREFIX)) id.remove_prefix(1);
    for (const auto& account : accounts()) {
        if (account.socialId == id) return account;
    }
    return {};
}

std::vector<Account> ServerState::accounts() {
    std::vector<Account> found;
    for (const auto& person : content["people"].list()) {
        // Having a "max_level" is what makes a made-up person a player.
        if (person.has("max_level")) found.emplace_back(*this, person["facebook_id"].toText(), person);
    }
    for (const auto& row : run("SELECT account FROM accounts ORDER BY rowid")) found.emplace_back(*this, row["account"].toText());
    return found;
}

// Counts changes of date, not spans of 24 hours: from 23:50 to 00:10 is 1. Negative when then is
// after now.
int ServerState::daysSince(Date then) const { return int((dayOf(now) - dayOf(then)).count()); }
