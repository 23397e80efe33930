/*
 * Sends a robot through a range of levels while pictures are taken, either by a camera on a timer
 * or at the traveller's own sights.
 */
#include "harness/Traveller.h"
#include "runtime/core/Text.h"
#include "runtime/display/Stage.h"
#include "runtime/time/Calls.h"
#include "tools/looks/Exhibit.h"
#include "tools/looks/Start.h"

namespace {

void film(const Ref<Owner>& camera) {
    Exhibit::photograph("film");
    // Each picture sets the timer for the next one.
    timeout(600, {camera, [camera] { film(camera); }});
}

}

static const Exhibit walk(
    "walk:FROM-TO", "a player's way through these levels: a numbered picture of each step, beside the file; with +film one every 0.6 s",
    [](const std::string& detail) {
        const auto ends = Text::split(detail, "-");
        startGame(std::stoi(ends.front()));
        Traveller traveller(Robot::middle);
        traveller.takesBoosters = true;
        if (detail.ends_with("+film")) {
            film(make<Owner>());
        } else {
            traveller.onSight = Exhibit::photograph;
        }
        // One level further, so 1-3 travels to 4 and level 3 is played too.
        traveller.travelTo(std::stoi(ends.back()) + 1);
        return Stage::get().area;
    });
