// Signing in: a token of the social network opens a session, and the first one makes the account.
#include "standin/server/Sessions.h"
#include "standin/server/Subject.h"

namespace {

Value logIn(ServiceCall& call) {
    const auto person = Person::ofToken(call.parameters["data"].toText());
    if (!person) throw Refusal("unknown token");
    const auto account = call.server.openAccount(*person);
    const auto lastLogin = account.get("updated_at");
    account.set("days_away", lastLogin.isNull() ? 0 : std::max(call.server.daysSince(lastLogin.toDate()), 0));
    account.set("updated_at", timeStamp(call.server.now));
    call.newCookie = Sessions::open(call.server, account);

    Value reply = Value::Object{{"connected", "true"}};
    if (lastLogin.isNull()) reply.set("install", true);
    return reply;
}

Value tellStatus(ServiceCall& call) {
    if (!call.caller) return Value::Object{{"connected", "false"}};
    return Value::Object{{"connected", "true"}, {"token", Person{call.caller->name()}.token()}};
}

const Subject login({.services = {{"login/in", logIn}, {"login/status", tellStatus}}});

}
