/*
 * Plays the game as far as one step of the first quest and hands back the stage's area to be
 * photographed. The steps build on one another, so a later one runs through those before it.
 */
#include "harness/Finger.h"
#include "harness/TestServer.h"
#include "meta/quest/QuestController.h"
#include "meta/quest/QuestType.h"
#include "runtime/display/Stage.h"
#include "runtime/time/Steps.h"
#include "tools/looks/Exhibit.h"
#include "tools/looks/Start.h"

static const Exhibit quests(
    "quests:STEP", "the first quest's way: button, lesson, collect, next",
    [](const std::string& step) {
        static TestServer server;
        server.connect();
        startGame(37);
        const auto area = Stage::get().area;
        if (step == "button") return area;

        auto& controller = QuestController::getInstance();
        controller.stageActiveQuest(QuestType::CHARS, 40);
        controller.stageActiveQuest(QuestType::BOX, 5);
        controller.commitActiveQuests();
        Steps::advance(6);
        if (step == "lesson") return area;

        press("questButton");
        if (step == "collect") return area;

        // A step with another name, such as next, gets here and collects too.
        Steps::advance(2);
        press("$collect");
        return area;
    },
    2);
