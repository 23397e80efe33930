/*
 * Passes an exception on as a line in the trace and as a JSON item posted to Rollbar. init() hooks
 * report() into Steps::onError, except in development, where it leaves the hook alone; the
 * environment that it stores goes along in each item.
 */
#include "engine/device/ErrorController.h"

#include <stdexcept>

#include "engine/device/MobileUtil.h"
#include "engine/device/Settings.h"
#include "runtime/core/Log.h"
#include "runtime/net/Http.h"
#include "runtime/time/Steps.h"
#include "runtime/value/Json.h"

namespace {
const char* const ADDRESS = "https://api.rollbar.com/api/1/item/";
constexpr int MOST_REPORTS = 5;  // in a run: the first errors tell, the rest repeat
}

ErrorController& ErrorController::getInstance() { return single<ErrorController>(); }

void ErrorController::init(const std::string& newEnvironment) {
    if (newEnvironment == "development") return;
    environment = newEnvironment;
    Steps::onError = [](const std::exception& error) { getInstance().report(error); };
}

void ErrorController::forceError() { throw std::runtime_error("forced, to test the reports"); }

void ErrorController::report(const std::exception& error) {
    trace("[ERROR] ", error.what());
    // The token is tested first, so without one nothing is counted. The count goes up before it is
    // compared: reports 1 to 5 are sent, while the sixth makes 6 > 5 and ends here, with its line
    // already in the trace.
    if (Settings::errorReportToken.empty() || ++reports > MOST_REPORTS) return;
    const Value message = Value::Object{{"message", Value::Object{{"body", error.what()}}}};
    const Value data = Value::Object{{"environment", environment}, {"code_version", MobileUtil::getAppVersion()},
                                     {"level", "error"},           {"platform", "linux"},
                                     {"language", "c++"},          {"body", message}};
    const auto text = Json::write(Value::Object{{"data", data}});
    Http::send(
        {ADDRESS, {text.begin(), text.end()}, {"Content-Type: application/json", "X-Rollbar-Access-Token: " + Settings::errorReportToken}},
        {});
}
