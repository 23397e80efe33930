// Which parts of the game are on, and how many levels it has.
#include "standin/server/Subject.h"

namespace {

Value listFeatures(ServiceCall& call) { return Value::Object{{"features", call.server.content["switches"]["features"]}}; }

Value configure(ServiceCall& call) { return Value::Object{{"config", call.server.content["switches"]}}; }

const Subject switches({.services = {{"mobile/features", listFeatures}, {"game/config", configure}}});

}
