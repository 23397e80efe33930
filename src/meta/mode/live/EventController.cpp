/*
 * Asks the server for the events and, only when they have arrived, for the progress, which can be
 * attached only to entries already in the model.
 */
#include "meta/mode/live/EventController.h"

#include "base/net/GameRequestController.h"

void EventController::init() {
    if (!model) model.emplace();
    GameRequestController::getInstance().getEvents({this, &EventController::onEvents});
}

void EventController::onEvents(const Value& reply) {
    model->deserialize(reply);
    GameRequestController::getInstance().getProgress({this, [this](const Value& progress) { model->deserializeProgress(progress); }});
}
