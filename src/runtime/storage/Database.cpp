/*
 * Runs SQL on one SQLite connection. run() prepares a statement if needed, binds its parameters by
 * name, and gathers the rows as values before it returns. SQLite's failures become exceptions
 * through fail(), which is what lets transaction() roll back whatever goes wrong inside it.
 */
#include "runtime/storage/Database.h"

#include <sqlite3.h>

#include "runtime/core/Text.h"

namespace {

// Whole numbers are bound as 64-bit integers, since a double is exact only up to 2^53.
// SQLITE_TRANSIENT makes SQLite copy the bytes; `text` is gone on return.
int bind(sqlite3_stmt* statement, int place, const Value& value) {
    if (value.isNull()) return sqlite3_bind_null(statement, place);
    if (value.isBool()) return sqlite3_bind_int(statement, place, value.toBool());
    if (value.isWhole()) return sqlite3_bind_int64(statement, place, std::stoll(value.toText()));
    if (value.isNumber() || value.isDate()) return sqlite3_bind_double(statement, place, value.toNumber());
    if (value.isBytes()) return sqlite3_bind_blob64(statement, place, value.bytes().data(), value.bytes().size(), SQLITE_TRANSIENT);
    const auto text = value.toText();
    return sqlite3_bind_text64(statement, place, text.data(), text.size(), SQLITE_TRANSIENT, SQLITE_UTF8);
}

// SQLite has no type for bools or dates, so these come back as numbers: true as 1. Texts are read
// by their size, which keeps zero bytes in them.
Value column(sqlite3_stmt* statement, int place) {
    switch (sqlite3_column_type(statement, place)) {
        case SQLITE_INTEGER: return sqlite3_column_int64(statement, place);
        case SQLITE_FLOAT: return sqlite3_column_double(statement, place);
        case SQLITE_NULL: return {};
    }
    const auto* bytes = static_cast<const uint8_t*>(sqlite3_column_blob(statement, place));
    const auto size = size_t(sqlite3_column_bytes(statement, place));
    if (sqlite3_column_type(statement, place) == SQLITE_BLOB) return Value::Bytes(bytes, bytes + size);
    return std::string(reinterpret_cast<const char*>(bytes), size);
}

}

Database::Database(const std::filesystem::path& file) {
    std::error_code ignored;
    std::filesystem::create_directories(file.parent_path(), ignored);
    sqlite3* opened = nullptr;
    const int result = sqlite3_open(file.c_str(), &opened);
    // SQLite hands out a connection even when opening fails. It is owned before the check, so that
    // fail() can read the error and it still gets closed. sqlite3_close_v2 puts off the closing
    // while prepared statements are left.
    connection = Ref<sqlite3>(opened, sqlite3_close_v2);
    if (result != SQLITE_OK) fail(file.filename().string());
    sqlite3_busy_timeout(opened, 2000);
}

void Database::fail(std::string_view text) const {
    const int code = sqlite3_errcode(connection.get());
    throw Error(Text::join("[DATABASE] ", sqlite3_errmsg(connection.get()), ": ", text), code == SQLITE_NOTADB || code == SQLITE_CORRUPT);
}

Value::List Database::run(Statement& statement) {
    auto& prepared = statement.prepared;
    // A statement last run on another connection is prepared anew for this one.
    if (!prepared || sqlite3_db_handle(prepared.get()) != connection.get()) {
        sqlite3_stmt* made = nullptr;
        if (sqlite3_prepare_v2(connection.get(), statement.text.c_str(), -1, &made, nullptr) != SQLITE_OK) fail(statement.text);
        prepared = Ref<sqlite3_stmt>(made, sqlite3_finalize);
    }
    auto* const running = prepared.get();
    // Resets the statement on every way out. After an error that happens only once fail() has read
    // the message.
    const struct Reset {
        ~Reset() { sqlite3_reset(statement); }
        sqlite3_stmt* statement;
    } reset{running};

    // Bindings survive a reset. Without this, a parameter left out now would keep its value from
    // the last run; so it is NULL.
    sqlite3_clear_bindings(running);
    for (const auto& [name, value] : statement.parameters.object()) {
        const int place = sqlite3_bind_parameter_index(running, name.c_str());
        // Place 0 means that the text has no such parameter, so a misspelt name throws.
        if (!place || value.isList() || value.isObject())
            throw Error(Text::join("[DATABASE] can't take ", name, ": ", statement.text), false);
        if (bind(running, place, value) != SQLITE_OK) fail(statement.text);
    }

    Value::List rows;
    int result;
    while ((result = sqlite3_step(running)) == SQLITE_ROW) {
        Value row = Value::Object();
        for (int i = 0; i < sqlite3_column_count(running); i++) row.set(sqlite3_column_name(running, i), column(running, i));
        rows.push_back(std::move(row));
    }
    if (result != SQLITE_DONE) fail(statement.text);
    return rows;
}

Value::List Database::run(std::string text, Value parameters) {
    Statement statement(std::move(text), std::move(parameters));
    return run(statement);
}

void Database::transaction(const std::function<void()>& work) {
    // IMMEDIATE takes the write lock at the start, so waiting for another connection happens
    // before any work is done. It stands outside the try: if it fails, there is nothing to undo.
    run("BEGIN IMMEDIATE");
    try {
        work();
        run("COMMIT");
    } catch (...) {
        // Some errors make SQLite roll back by itself, and autocommit is then on again.
        // sqlite3_exec doesn't throw, so the first error is the one passed on.
        if (!sqlite3_get_autocommit(connection.get())) sqlite3_exec(connection.get(), "ROLLBACK", nullptr, nullptr, nullptr);
        throw;
    }
}
