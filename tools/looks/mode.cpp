/*
 * Opens a side mode on a test server and then takes further steps in it. The text is split at +:
 * the first part is looked up among the modes and the others go to takeStep in their order. A name
 * that fits none, such as all, ends in the error that lists them.
 */
#include "harness/Modes.h"
#include "harness/TestServer.h"
#include "runtime/core/Text.h"
#include "runtime/display/Stage.h"
#include "tools/looks/Exhibit.h"
#include "tools/looks/Start.h"

static const Exhibit mode(
    "mode:NAME+…", "a side mode at its entry, such as mode:daily, and then steps as for road; mode:all lists them",
    [](const std::string& detail) {
        const auto steps = Text::split(detail, "+");
        std::string names;
        for (const auto& each : allModes()) {
            if (each.name == steps.front()) {
                // Static, so that it outlives this function. It is connected and prepared before
                // the game starts, and the mode opens after.
                static TestServer server;
                server.connect();
                each.prepare(server);
                startGame(each.highestLevel);
                each.open();
                std::for_each(steps.begin() + 1, steps.end(), takeStep);
                return Stage::get().area;
            }
            names += " " + each.name;
        }
        throw std::runtime_error("The modes:" + names);
    },
    4);
