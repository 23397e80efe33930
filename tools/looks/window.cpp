#include "harness/TestServer.h"
#include "harness/Windows.h"
#include "runtime/display/Stage.h"
#include "tools/looks/Exhibit.h"
#include "tools/looks/Start.h"

static const Exhibit window(
    "window:NAME", "a window over the map, such as window:quit; window:all lists them",
    [](const std::string& name) {
        static TestServer server;  // so that what a window sells can be bought
        server.connect();
        server.faults.replies["mobile/features"] = Value::Object{{"features", Value::List()}};  // a window may turn its own switch on
        startGame(37);
        static const auto open = openWindow(name);
        return Stage::get().area;
    },
    4);
