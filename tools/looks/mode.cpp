#include "harness/Modes.h"
#include "harness/TestServer.h"
#include "runtime/display/Stage.h"
#include "tools/looks/Exhibit.h"
#include "tools/looks/Start.h"

static const Exhibit mode(
    "mode:NAME", "a side mode at its entry, such as mode:daily; mode:all lists them",
    [](const std::string& name) {
        std::string names;
        for (const auto& each : allModes()) {
            if (each.name == name) {
                static TestServer server;
                server.connect();
                each.prepare(server);
                startGame(each.highestLevel);
                each.open();
                return Stage::get().area;
            }
            names += " " + each.name;
        }
        throw std::runtime_error("The modes:" + names);
    },
    4);
