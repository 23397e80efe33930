// The list of quests, and how far each account has got in them. The game credits the prizes itself.
#include <algorithm>

#include "standin/server/Subject.h"

namespace {

const Value& allQuests(ServiceCall& call) { return call.server.content["quests"]["quests"]; }

Value progressOf(const Value& row) {
    return Value::Object{{"active", row["active"].toBool()},
                         {"complete", row["complete"].toBool()},
                         {"collected", row["collected"].toBool()},
                         {"quantity", row["quantity"]}};
}

Value listQuests(ServiceCall& call) {
    Value::Object rows;
    if (call.caller) {
        for (const auto& row : call.server.run("SELECT * FROM quests WHERE account = :account", {{":account", call.caller->socialId}}))
            rows[row["quest"].toText()] = row;
    }
    Value::List quests;
    for (const auto& quest : allQuests(call).list()) {
        auto record = quest.object();
        if (const auto row = rows.find(quest["id"].toText()); row != rows.end()) record["progress"] = progressOf(row->second);
        quests.push_back(std::move(record));
    }
    return Value::Object{{"quests", std::move(quests)}};
}

// Changes the caller's row of the quest that the call names; the reply has the progress as it is then. The call may have waited on a device
// until the quest was no longer listed: then there is nothing to change.
Value change(ServiceCall& call, const std::string& assignments, Value::Object parameters = {}) {
    const Value::Object key = {{":account", call.player().socialId}, {":quest", call.parameters["id"].toText()}};
    const auto isNamed = [&](const Value& quest) { return quest["id"] == key.at(":quest"); };
    if (std::ranges::none_of(allQuests(call).list(), isNamed)) return {};
    call.server.run("INSERT OR IGNORE INTO quests (account, quest) VALUES (:account, :quest)", key);
    parameters.insert(key.begin(), key.end());
    const auto row =
        call.server.first("UPDATE quests SET " + assignments + " WHERE account = :account AND quest = :quest RETURNING *", parameters);
    return Value::Object{{"progress", progressOf(row)}};
}

Value activate(ServiceCall& call) { return change(call, "active = 1"); }

Value advance(ServiceCall& call) {
    const int amount = call.parameters["amount"].toInt();
    if (amount <= 0) throw Refusal("no amount");
    return change(call, "quantity = MIN(quantity + :amount, 2147483647)", {{":amount", amount}});
}

Value complete(ServiceCall& call) { return change(call, "complete = 1"); }

Value collect(ServiceCall& call) {
    auto reply = change(call, "complete = 1, collected = 1");
    reply.set("collected", reply.has("progress"));
    return reply;
}

const Subject quests({
    .tables = {"CREATE TABLE IF NOT EXISTS quests (account TEXT, quest TEXT, active INTEGER DEFAULT 0, complete INTEGER DEFAULT 0, "
               "collected INTEGER DEFAULT 0, quantity INTEGER DEFAULT 0, PRIMARY KEY (account, quest))"},
    .services = {{"Quest/list", listQuests},
                 {"Quest/active", activate},
                 {"Quest/progress", advance},
                 {"Quest/complete", complete},
                 {"Quest/collect", collect}},
});

}
