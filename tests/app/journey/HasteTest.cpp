// Whoever taps twice in haste gets what one tap would have brought, whatever has come to lie under the finger by then: nothing more is
// spent, asked for or started.
//
// Every button of the screens and windows is tapped in the same state of the game, once and twice. The ordinary run takes those beneath
// which something costly appears; EVERYWHERE=1 takes all of them, on three shapes of screen, as a guest and signed in, and lasts long.
#include "base/player/InventoryController.h"
#include "base/player/PowerNames.h"
#include "game/power/PowersController.h"
#include "harness/Finger.h"
#include "harness/Sight.h"
#include "harness/Traveller.h"
#include "harness/Windows.h"
#include "runtime/display/Button.h"
#include "standin/SystemSheet.h"
#include "tests/support/Phone.h"
#include "tests/support/Road.h"
#include "tests/support/Ways.h"

namespace {

struct Shape {
    const char* name;
    int width, height;
};
constexpr Shape PHONE{"phone", 360, 640}, TALL_PHONE{"tall_phone", 360, 780}, TABLET{"tablet", 480, 640};

constexpr int LEVEL = 40;  // the player's highest

// A window by its name, or one of these.
const std::map<std::string, std::function<void()>> SCREENS = {
    {"map", [] {}},
    {"board", [] { road::start("36"); }},
    {"aim",
     [] {
         road::start("36");
         PowersController::getInstance().selectPower(PowerNames::SPECIAL_PIECE);
     }},
};

struct Scene {
    std::string place;
    Shape shape;
    Phone::Owner owner;
    int gold, lives;
};

// What the taps have brought: what the player owns, what the phone asks, where the game is.
std::string describe() {
    const auto& player = road::player();
    auto all = Text::join(player.coins, " gold, ", player.hearts.amount, " lives");
    std::set<std::string> items;
    for (const auto& item : InventoryController::getInstance().model.vItem) items.insert(Text::join(", ", item->quantity, " ", item->id));
    for (const auto& item : items) all += item;
    if (const auto* const sheet = SystemSheet::current()) all += Text::join("; asks: ", sheet->kind, " ", sheet->detail);
    all += "; on the " + road::screen();
    if (road::levels().detail || road::levels().view) all += ", at level " + road::levels().currentLevelID;
    return all;
}

std::string nameOf(const DisplayObject& button) {
    const auto* const drawn = dynamic_cast<const Button*>(&button);
    return button.name + (drawn ? " " + drawn->up->name : "");
}

constexpr double PAUSES[] = {0.15, 0.3, 0.45, 0.55}, OUTCOME = 4;  // seconds after the first tap
constexpr double SLIPS[] = {0, 0.02};                              // of the screen's width, by which the second tap's finger slides

std::filesystem::path noteAfter(const StorageFolder& notes, double pause, double slip = 0) {
    return notes.path / Text::join("tapped again after ", pause, slip > 0 ? ", slipping" : "");
}

// Taps it once, and after each pause a second time in a copy of the game. What has come of each is noted; the single tap's has no pause.
void tapOnceAndTwice(const DisplayObject& button, const StorageFolder& notes) {
    const Point place = middleOf(button);
    tap(button);
    double passed = 0;
    for (const double pause : PAUSES) {
        Steps::advance(pause - std::exchange(passed, pause));
        for (const double slip : SLIPS) {
            inProcess([&] {
                Stage::get().touch(Touch::began, 0, place);
                Steps::advance(1.0 / 60);
                Stage::get().touch(Touch::ended, 0, {place.x + slip * Stage::get().area.width, place.y});
                Steps::advance(1.0 / 60 + OUTCOME - pause);
                Files::write(noteAfter(notes, pause, slip), describe());
            });
        }
    }
    Steps::advance(OUTCOME - passed);
    Files::write(noteAfter(notes, 0), describe());
}

// What second taps have changed, by button.
std::string tapAll(const StorageFolder& notes) {
    std::string differences;
    SystemSheet::answer = SystemSheet::byHand;
    for (const auto* const button : Sight::buttonsInReach()) {
        inProcess([&] { tapOnceAndTwice(*button, notes); });  // so that the game here stays as it is
        const auto once = Files::read(noteAfter(notes, 0));
        for (const double pause : PAUSES) {
            for (const double slip : SLIPS) {
                const auto twice = Files::read(noteAfter(notes, pause, slip));
                if (!once || twice != once)
                    differences +=
                        Text::join("\n", nameOf(*button), " after ", pause, slip > 0 ? " s, slipping: " : " s: ", twice.value_or("nothing"),
                                   "\ninstead of: ", once.value_or("nothing"));
            }
        }
        for (const auto& note : std::filesystem::directory_iterator(notes.path)) std::filesystem::remove(note);
    }
    return differences;
}

std::vector<Scene> scenes() {
    if (!std::getenv("EVERYWHERE")) {
        return {
            {"map", PHONE, Phone::guest, 5000, 5},    {"map", TABLET, Phone::guest, 5000, 5},
            {"level", PHONE, Phone::guest, 5000, 0},  {"level", TALL_PHONE, Phone::signedIn, 5000, 0},
            {"level", PHONE, Phone::guest, 0, 5},     {"board", TABLET, Phone::guest, 5000, 5},
            {"aim", TABLET, Phone::guest, 5000, 5},   {"won", PHONE, Phone::guest, 5000, 5},
            {"rating", PHONE, Phone::guest, 5000, 5},
        };
    }
    std::vector<std::string> places;
    for (const auto& [name, _] : SCREENS) places.push_back(name);
    for (const auto& window : allWindows()) places.push_back(window.name);
    std::vector<Scene> all;
    for (const auto& place : places) {
        for (const auto& shape : {PHONE, TALL_PHONE, TABLET}) {
            for (const auto owner : {Phone::guest, Phone::signedIn}) {
                for (const auto& [gold, lives] : {std::pair(5000, 0), {0, 5}}) all.push_back({place, shape, owner, gold, lives});
            }
        }
    }
    return all;
}

std::string nameOf(const Scene& scene) {
    const auto* const owner = scene.owner == Phone::guest ? "guest" : "signed_in";
    return Text::replace(Text::join(scene.place, "_", scene.shape.name, "_", owner, scene.gold > 0 ? "" : "_without_gold",
                                    scene.lives > 0 ? "" : "_without_lives"),
                         "-", "_");
}
void PrintTo(const Scene& scene, std::ostream* out) { *out << nameOf(scene); }

class Haste : public testing::TestWithParam<Scene> {};

}

TEST_P(Haste, BringsNoMoreThanOneTap) {
    const auto& [place, shape, owner, gold, lives] = GetParam();
    Device::screenWidth = shape.width;
    Device::screenHeight = shape.height;
    const StorageFolder notes;
    const Phone phone(LEVEL, owner);
    phone.data.play([&] {
        Traveller(Robot::middle).returnToMap();
        SCREENS.contains(place) ? SCREENS.at(place)() : reachWindow(place);
        for (const auto& item : InventoryController::getInstance().model.vItem) item->setQuantity(0);  // all has its price
        UserDataController::getInstance().changeHeartsAmount(lives - road::player().hearts.amount);
        UserDataController::getInstance().changeCoinsAmount(gold - road::player().coins);
        Steps::advance(2);
        EXPECT_EQ(tapAll(notes), "");
    });
}

INSTANTIATE_TEST_SUITE_P(On, Haste, testing::ValuesIn(scenes()), [](const auto& info) { return nameOf(info.param); });
