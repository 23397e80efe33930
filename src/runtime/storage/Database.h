#pragma once
#include <filesystem>
#include <functional>
#include <stdexcept>

#include "runtime/value/Value.h"

struct sqlite3;
struct sqlite3_stmt;

// A statement that is prepared once and run many times. Its parameters go by their names in the text, with the colon: ":quest".
struct Statement {
    explicit Statement(std::string text, Value parameters = {}) : text(std::move(text)), parameters(std::move(parameters)) {}

    const std::string text;
    Value parameters;

private:
    friend class Database;
    Ref<sqlite3_stmt> prepared;
};

// A connection to an SQLite file, which is made when it is missing. Several connections may share one file.
class Database {
public:
    struct Error : std::runtime_error {
        Error(const std::string& message, bool isDamaged) : std::runtime_error(message), isDamaged(isDamaged) {}
        const bool isDamaged;  // the file is no whole database
    };

    explicit Database(const std::filesystem::path& file);

    // The rows in order, each an object by column name. Everything here throws an Error.
    Value::List run(Statement& statement);
    Value::List run(std::string text, Value parameters = {});

    // Either all that `work` runs happens, or nothing.
    void transaction(const std::function<void()>& work);

private:
    [[noreturn]] void fail(std::string_view text) const;

    Ref<sqlite3> connection;
};
