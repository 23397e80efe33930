/*
 * Loads the player's test groups, then the test scenarios, into one model, and calls back only
 * after the second reply.
 */
#include "base/config/ABTestController.h"

#include "base/net/GameRequestController.h"
#include "runtime/core/Log.h"
#include "runtime/value/Json.h"

void ABTestController::init(const Callback& callback) {
    auto& server = GameRequestController::getInstance();
    const auto onScenarios = [this, callback](const Value& reply) {
        model.deserialize(reply["tests"]);
        trace("Test scenario data loaded: ", Json::write(reply));
        callback();
    };
    server.getTestGroupData({this, [this, onScenarios, &server](const Value& reply) {
                                 // deserialize() appends, so a repeated init() has to clear first;
                                 // the scenarios then land behind the groups.
                                 model = {};
                                 model.deserialize(reply["tests"]);
                                 server.getTestScenarioData({this, onScenarios});
                             }});
}
