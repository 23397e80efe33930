// Three words for each day of the month and each language. The server notes who has found them; the game credits the gold itself.
#include "runtime/core/Text.h"
#include "runtime/time/LocalTime.h"
#include "standin/server/Subject.h"

namespace {

// "en-2017-5-2"
std::string getTodaysId(const ServiceCall& call) {
    const auto today = LocalTime::of(call.server.now);
    return Text::join(call.parameters["language"].toText(), "-", today.year, "-", today.month + 1, "-", today.day);
}

Value getWord(ServiceCall& call) {
    const auto& days = call.server.content["words-of-the-day"][call.parameters["language"].toText()].list();
    if (days.empty()) return Value::Object{};
    const auto id = getTodaysId(call);
    const auto& words = days[size_t(LocalTime::of(call.server.now).day - 1) % days.size()];
    const auto* const ASK = "SELECT id FROM found_words WHERE account = :account AND id = :id";
    const bool isReceived = call.caller && !call.server.first(ASK, {{":account", call.caller->socialId}, {":id", id}}).isNull();
    return Value::Object{{"word", Value::Object{{"id", id}, {"words", words}, {"received", isReceived ? "true" : "false"}}}};
}

// Of a guest there is nothing to note.
Value saveWord(ServiceCall& call) {
    constexpr size_t LONGEST_ID = 40;
    const auto id = call.parameters["id"].toText();
    if (id.empty() || id.size() > LONGEST_ID) throw Refusal("no such words");
    if (call.caller)
        call.server.run("INSERT OR IGNORE INTO found_words VALUES (:account, :id)", {{":account", call.caller->socialId}, {":id", id}});
    return Value::Object{};
}

const Subject wordsOfTheDay({
    .tables = {"CREATE TABLE IF NOT EXISTS found_words (account TEXT, id TEXT, PRIMARY KEY (account, id))"},
    .services = {{"Dayword/get_word", getWord}, {"Dayword/save", saveWord}},
});

}
