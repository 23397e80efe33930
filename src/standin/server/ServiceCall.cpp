/*
 * Hands a service its caller, friends and parameters in checked form. What doesn't fit is thrown
 * as a Refusal, so a service needs no tests of its own for it. The two questions about friends ask
 * player() first, and so refuse a guest before they look at any account.
 */
#include "standin/server/ServiceCall.h"

#include "runtime/value/Json.h"

const Account& ServiceCall::player() const {
    if (!caller) throw Refusal("not signed in", Refusal::NOT_SIGNED_IN);
    return *caller;
}

std::vector<Account> ServiceCall::friends() const {
    const auto& own = player().socialId;
    auto others = server.accounts();
    std::erase_if(others, [&](const Account& account) { return account.socialId == own; });
    return others;
}

Account ServiceCall::friendOf(const Value& id) const {
    const auto& own = player().socialId;
    const auto found = server.findAccount(id.toText());
    if (!found || found->socialId == own) throw Refusal("no such friend", Refusal::NOT_FOUND);
    return *found;
}

Value ServiceCall::data() const try {
    const auto& given = parameters["data"];
    // A text is read as JSON; if that fails, the handler below turns the error into a Refusal.
    const auto record = given.isText() ? Json::read(given.toText()) : given;
    if (!record.isObject()) throw Refusal("data is no record");
    return record;
} catch (const Json::ReadError&) {
    throw Refusal("data is damaged");
}

Value::List ServiceCall::listOf(std::string_view parameter) const {
    const auto& given = parameters[parameter];
    return given.isList() || given.isNull() ? given.list() : Value::List(1, given);
}
