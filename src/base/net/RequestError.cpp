/*
 * Builds the text for what() when the error is made, from a copy of the parameters with tokens
 * masked; the `parameters` field keeps the real values.
 */
#include "base/net/RequestError.h"

#include "runtime/core/Text.h"
#include "runtime/value/Json.h"

namespace {

Value withoutTokens(const Value& parameters) {
    if (!parameters.isObject()) return parameters;
    Value shown = Value::Object();
    for (const auto& [name, value] : parameters.object())
        shown.set(name, Text::lower(name).ends_with("token") ? "…" : withoutTokens(value));
    return shown;
}

}

RequestError::RequestError(std::string message, std::string url, std::string path, Value parameters)
    : message(std::move(message)), url(std::move(url)), path(std::move(path)), parameters(std::move(parameters)) {
    // A sign-in shows none of its parameters. `this->` is needed, as the arguments of the same
    // names have been moved from.
    const auto shown = this->path == "login/in" ? "…" : Json::write(withoutTokens(this->parameters));
    text = Text::join("RequestError: ", this->message, " in ", this->url, ", path: ", this->path, ", parameters: ", shown);
}
