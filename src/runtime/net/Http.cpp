/*
 * Keeps each request's callback in a table by number and hands the request to a carrier. The
 * reply, the time limit and cancel() all try to take the entry out of that table: the first to do
 * so settles the request, the others find nothing. Replies pass through answer(), which moves them
 * onto a step before the table is touched. The helpers below build and read the query part of
 * addresses.
 */
#include "runtime/net/Http.h"

#include <curl/curl.h>

#include <cmath>
#include <map>

#include "runtime/core/Text.h"
#include "runtime/net/Network.h"
#include "runtime/time/Calls.h"
#include "runtime/time/Steps.h"
#include "runtime/value/Json.h"

namespace {

struct Waiting : Owner {
    CallbackWith<const Http::Reply&> callback;
    TimedCall limit;
};
auto& waiting = *new std::map<int, Ref<Waiting>>;  // never freed: some still wait at the end
int lastId = 0;

Http::Carrier& carrierNow() { return Http::carrier ? *Http::carrier : network(); }

// Takes the entry out before the callback runs, so the callback may send or cancel requests while
// `found` keeps its own entry alive.
void finish(int id, const Http::Reply& reply) {
    const auto found = waiting.extract(id);
    if (found.empty()) return;
    found.mapped()->limit.cancel();
    found.mapped()->callback(reply);
}

// For a length of 0 curl measures the text with strlen, so an empty text gets its own answer.
std::string escaped(std::string_view text) {
    const std::unique_ptr<char, decltype(&curl_free)> result(curl_easy_escape(nullptr, text.data(), int(text.size())), curl_free);
    return text.empty() ? "" : result.get();
}

// A plus becomes a space before the percent codes are read: "a+b%2Bc" gives "a b+c". The other
// order would lose the real plus.
std::string unescaped(std::string_view text) {
    const auto spaced = Text::replace(std::string(text), "+", " ");
    int length = 0;
    const std::unique_ptr<char, decltype(&curl_free)> result(curl_easy_unescape(nullptr, spaced.data(), int(spaced.size()), &length),
                                                             curl_free);
    return spaced.empty() ? "" : std::string(result.get(), size_t(length));
}

}

Http::Call Http::send(Request request, CallbackWith<const Reply&> callback) {
    const Call call{++lastId};
    const auto asker = waiting[call.id] = make<Waiting>();
    asker->callback = std::move(callback);
    if (!hasHost(request.address)) {
        // Even this goes through a step, so the caller holds its Call before the callback runs.
        answer(call.id, {"no host"});
        return call;
    }
    const auto giveUp = [id = call.id] {
        carrierNow().cancel(id);
        finish(id, {"Request timeout"});
    };
    // An infinite timeout sets no timer.
    if (std::isfinite(request.timeout)) asker->limit = timeout(request.timeout, {asker, giveUp});
    carrierNow().send(call.id, request);
    return call;
}

// Numbers start at 1, so a Call that was never sent, with id 0, finds nothing here.
void Http::Call::cancel() {
    const auto found = waiting.extract(id);
    if (found.empty()) return;
    found.mapped()->limit.cancel();
    carrierNow().cancel(id);
}

void Http::answer(int id, Reply reply) {
    Steps::post([id, reply = std::move(reply)] { finish(id, reply); });
}

// {"n": [1, 2]} behind "a?x=1" gives "a?x=1&n=1&n=2"; behind "a", the first pair takes the "?".
std::string Http::withQuery(std::string address, const Value& parameters) {
    char separator = address.find('?') == address.npos ? '?' : '&';
    const auto add = [&](const std::string& name, const Value& value) {
        const bool isText = !value.isNull() && !value.isObject() && !value.isList();
        address += std::exchange(separator, '&') + escaped(name) + '=' + escaped(isText ? value.toText() : Json::write(value));
    };
    for (const auto& [name, value] : parameters.object()) {
        if (!value.isList()) add(name, value);
        for (const auto& element : value.list()) add(name, element);
    }
    return address;
}

Value Http::queryOf(std::string_view address) {
    Value query = Value::Object();
    const auto start = address.find('?');
    if (start == address.npos) return query;
    for (const auto& pair : Text::split(address.substr(start + 1), "&")) {
        // Without "=" the whole pair is the name and its value is empty: "?a=1&a=2&b" gives a:
        // ["1", "2"] and b: "".
        const auto middle = std::min(pair.find('='), pair.size());
        const auto name = unescaped(pair.substr(0, middle));
        const Value value = middle < pair.size() ? unescaped(pair.substr(middle + 1)) : "";
        if (!query.has(name)) {
            query.set(name, value);
        } else {
            if (!query[name].isList()) query.set(name, Value::List{query[name]});
            Value(query[name]).add(value);
        }
    }
    return query;
}

bool Http::hasHost(std::string_view address) {
    const auto scheme = address.find("://");
    return scheme != address.npos && scheme + 3 < address.size() && address.find_first_of("/?#:", scheme + 3) != scheme + 3;
}
