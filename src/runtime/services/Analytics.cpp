/*
 * Appends each event to a file as a line of JSON, if a file is named, and posts its answers as
 * steps, so callbacks don't run inside start() or send(). Starting without a key writes nothing
 * and answers false.
 */
#include "runtime/services/Analytics.h"

#include <fstream>

#include "runtime/time/Steps.h"
#include "runtime/value/Json.h"

void AnalyticsStandIn::start(const Account& account, const Value& details, CallbackWith<bool> ready) {
    const bool isKnown = !account.key.empty();
    if (isKnown) write("start", details);
    Steps::post([=] { ready(isKnown); });
}

void AnalyticsStandIn::send(std::string_view what, const Value& details, CallbackWith<bool> arrived) {
    write(what, details);
    Steps::post([=] { arrived(true); });
}

void AnalyticsStandIn::write(std::string_view what, const Value& details) const {
    if (file.empty()) return;
    std::ofstream(file, std::ios::app) << Json::write(Value::Object{{"service", service}, {"event", what}, {"details", details}}) << "\n";
}
