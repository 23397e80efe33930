/*
 * Sets up pictures of the mouse interface, by scene name or lesson number. show first tries the
 * name as a lesson, then looks it up in SCENES, starts the game at the scene's level and runs its
 * function. These functions need a started game, and drive the interface with taps, slides, hovers
 * and steps of time, or call its views directly. A name that is neither ends in an error that
 * lists the scenes, which is how desktop:all works.
 */
#include "harness/Desktop.h"

#include <functional>
#include <stdexcept>

#include "base/config/ABTestController.h"
#include "base/config/LevelMode.h"
#include "base/player/PowerNames.h"
#include "desktop/PageLayout.h"
#include "desktop/bar/UserInterfaceView.h"
#include "desktop/level/LevelDataContainerView.h"
#include "desktop/level/LevelDataView.h"
#include "desktop/level/PowerItemView.h"
#include "desktop/level/PowersView.h"
#include "desktop/map/LevelButtonView.h"
#include "desktop/map/MapScreen.h"
#include "desktop/map/MoreGamesItem.h"
#include "desktop/map/SectionComingSoonView.h"
#include "desktop/map/SectionView.h"
#include "desktop/tutorial/ClassicContinueView.h"
#include "desktop/tutorial/TutorialContinue.h"
#include "desktop/tutorial/TutorialLevel.h"
#include "engine/window/GpuGlobal.h"
#include "game/level/flow/LevelController.h"
#include "game/level/rules/LevelModel.h"
#include "game/power/MobilePowersBlack.h"
#include "game/power/PowersController.h"
#include "harness/Finger.h"
#include "harness/Friends.h"
#include "harness/TestGroup.h"
#include "meta/mode/word/WordDayController.h"
#include "meta/social/ranking/RankingModel.h"
#include "runtime/device/Keyboard.h"
#include "runtime/display/Stage.h"
#include "runtime/time/LocalTime.h"
#include "runtime/time/Steps.h"
#include "runtime/value/Json.h"
#include "runtime/vector/Clip.h"
#include "runtime/vector/ClipLibrary.h"
#include "tools/looks/Exhibit.h"
#include "tools/looks/Start.h"

namespace {

// The settings get a second after the first tap before the language button inside them is tapped.
// The pointer is left over one language, so the picture has it hovered.
void showMenu() {
    const auto bar = Desktop::openMap().bar->content;
    tap(bar->child("mcMobileUserInterfaceSettingsButton"));
    Steps::advance(1);
    tap(bar->child("$sub.mcLanguageButton"));
    Desktop::hover(bar->child("$sub.en_US"));
}

// The date is set before the map opens, so that the map is already made on that day.
void showOffers(LocalTime day) {
    Steps::setDate(day.date());
    Desktop::openMap();
}

void showMarker() {
    Desktop::openMap();
    const Rect stage = Stage::get().area;
    // Drags downwards near the left edge over 65% of the height: on a stage 1000 high, from 300 to
    // 950.
    slide({20, 0.3 * stage.height}, {20, 0.95 * stage.height});
}

void showForm() {
    const auto map = Desktop::openMap().screen;
    // Takes the last section in the order of dSection, which must have a comingSoon view; the
    // table starts this scene at level 2000, far above the others.
    map->dSection.rbegin()->second->comingSoon->addEvents();
    slide({20, 0.2 * Stage::get().area.height}, {20, 0.9 * Stage::get().area.height});
    Keyboard::onType.call("ana@example.org");
}

void showMoreGames() {
    Desktop::openMap();
    const auto page = PageLayout::create(*GpuGlobal::FRONT);
    // Makes one item at the given height, from a new clip each time. The first gets the arrow and
    // the second the pointer, so one picture shows both states.
    const auto add = [&](double y) {
        const auto clip = ClipLibrary::app().create("mcMoreGamesItem");
        PageLayout::add(*clip, "mcCrossQBK", {4, 4});
        return make<MoreGamesItem>(clip, *page, Point{660, y}, MoreGamesItem::Game{"", "Quillbrook", true}, 35);
    };
    add(120)->createArrow();
    Desktop::hover(*add(240)->content);
}

// Starts a level, dresses it and adds just the points of the first star, so the score is not at
// its beginning. The views it returns are what the scenes go on to change.
Desktop::Level play(int number, bool hasPanel = true) {
    Desktop::startLevel(number);
    const auto level = Desktop::dressLevel(hasPanel);
    LevelController::getInstance().addPoints(LevelController::getInstance().currLevelModel->vStarPoints.front());
    return level;
}

void showLevel() {
    const auto level = play(135);
    level.data->createPowerExtraButton();
    level.powers->vPower.back()->warning();
    // The amounts and the plate are changed before refreshItems, so that the refresh finds them.
    for (const auto power : {PowerNames::GET_HELP, PowerNames::HAMMER})
        PowersController::getInstance().model.getPowerByName(power)->changeAmount(-3);
    level.powers->vPower.front()->hasPlate = false;
    level.powers->refreshItems();
    RankingModel ranking;
    const auto& starPoints = LevelController::getInstance().currLevelModel->vStarPoints;
    // Bruno is one point above the third star's threshold and Clara one above the first's, so the
    // two friends stand at different places among the stars.
    ranking.addFriend("Bruno", "2", starPoints[2] + 1, 0, 1);
    ranking.addFriend("Clara", "3", starPoints[0] + 1, 0, 2);
    level.data->stars->createPics(ranking);
    Desktop::hover(*level.powers->vPower[1]->content);
}

void showFields() {
    const auto data = play(35, false).data;
    Steps::advance(1.5);
    data->challenge->activeWarning();
    Desktop::hover(data->stars->content->child("$star_2"));
}

void showWords() {
    const auto data = play(35).data;
    data->hide();
    data->wordList.black->visible = true;
    for (const auto* word : {"MEADOW", "RUNE", "OWL"}) data->wordList.addWord(word);
}

void showDayWords() {
    // The day's words are set before the level starts, and the mode is entered before the level is
    // dressed. The cast below checks nothing, so dressLevel has to return a LevelDataContainerView
    // here.
    WordDayController::getInstance().setData(Json::read(R"({"id": 1, "words": ["SUN", "TREE", "OWL"]})"));
    Desktop::startLevel(35);
    LevelMode::enter(LevelMode::words);
    std::static_pointer_cast<LevelDataContainerView>(Desktop::dressLevel().data)->lightWord(1);
}

void showFriends() {
    const auto map = Desktop::openMap().screen;
    int level = 68;
    // The whole-number division makes 34, 34 and 35 of 68, 69 and 70: two friends share a level
    // and one is alone. The buttons of just these two levels are refreshed below.
    for (const auto& one : Friends::add(3, true)) one->levelID = std::to_string(level++ / 2);
    for (const int number : {34, 35}) map->getButton(number)->refresh();
}

void showBlack() {
    Desktop::startLevel(35);
    MobilePowersBlack::init(*MobilePowersBlack::getPowerByModel(*PowersController::getInstance().model.getPowerByName(PowerNames::HAMMER)));
}

void showVideo() {
    // The group is joined before the lesson starts, so that the lesson begins with the group
    // already settled.
    joinGroup(ABKey::FTUX_1, "G");
    Desktop::startLesson(1);
}

void showContinue() {
    Desktop::startLevel(35);
    // The offer gets three seconds before its button is made. continueClip is dereferenced last,
    // so the button comes before the highlight.
    const auto offer = make<ClassicContinueView>(LevelController::getInstance().currLevelModel, CallbackWith<bool>());
    Steps::advance(3);
    offer->createContinueButton();
    make<TutorialContinue>()->hightlight(*offer->continueClip);
}

// Each row holds the name after the colon, the level given to startGame and the function to run
// then. That level lies above the one the function opens: 140 for level 135, 37 for levels 30 and
// 35. A new row appears in the list of desktop:all by itself.
const struct {
    std::string name;
    int highestLevel;
    std::function<void()> show;
} SCENES[] = {
    {"map", 37, Desktop::openMap},
    {"menu", 37, showMenu},
    {"friday", 37, [] { showOffers({.year = 2016, .month = 10, .day = 25, .hours = 18}); }},
    {"christmas", 37, [] { showOffers({.year = 2016, .month = 11, .day = 20, .hours = 18}); }},
    {"marker", 37, showMarker},
    {"form", 2000, showForm},
    {"games", 37, showMoreGames},
    {"level", 140, showLevel},
    {"boss", 37, [] { play(30); }},
    {"fields", 37, showFields},
    {"words", 37, showWords},
    {"daywords", 37, showDayWords},
    {"friends", 37, showFriends},
    {"black", 37, showBlack},
    {"video", 5, showVideo},
    {"continue", 37, showContinue},
};

Rect show(const std::string& name) {
    // atoi makes 0 of a name without leading digits, so "map" goes on to the table as long as
    // there is no lesson 0. With "10", lesson 10 starts for a guest at level 11.
    if (const int script = std::atoi(name.c_str()); TutorialLevel::getByNumber(script)) {
        startGame(script + 1);
        Desktop::startLesson(script);
        return Stage::get().area;
    }
    // Gathered during the search, and complete only if no scene matched, which is when the message
    // needs it.
    std::string names;
    for (const auto& scene : SCENES) {
        names += " " + scene.name;
        if (scene.name != name) continue;
        startGame(scene.highestLevel);
        scene.show();
        return Stage::get().area;
    }
    throw std::runtime_error("The mouse interface:" + names + ", and its lessons 1 2 4 10 21 41 201");
}

}

static const Exhibit desktop("desktop:NAME", "the mouse interface, such as desktop:map; desktop:all lists its parts", show, 2.4);
