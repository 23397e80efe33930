/*
 * Follows screen changes and the lock through the marks that test screens and controllers append
 * to one string: "+" for shown, "-" for hidden, "x" for destroyed, "#" for built. changeTo()
 * returns what happens during the event itself, after() what follows while time passes, with the
 * id of the current screen at its end. Comparing both shows which half of a change waits for a
 * later frame. The last test sends LOCK and UNLOCK and asks the stage which object a touch would
 * reach.
 */
#include <gtest/gtest.h>

#include "engine/event/EventBroadcaster.h"
#include "engine/event/ScreenEvent.h"
#include "engine/screen/MainScreenController.h"
#include "engine/screen/ScreenManager.h"
#include "engine/window/GpuGlobal.h"
#include "runtime/core/Text.h"
#include "runtime/display/Quad.h"
#include "runtime/display/Stage.h"
#include "runtime/time/Steps.h"

namespace {

std::string told;

struct TestScreen : AbstractScreen {
    using AbstractScreen::AbstractScreen;
    void show(Container&) override {
        told += id + "+ ";
        // Completes at once, without any animation, so the order of the marks is the manager's
        // own.
        transitionInComplete();
    }
    void hide() override {
        told += id + "- ";
        transitionOutComplete();
    }
    void destroy() override { told += id + "x "; }
};

struct TestController : IMainScreen {
    std::string name;
    explicit TestController(std::string name) : name(std::move(name)) {}
    void init(Container&, AbstractScreen&) override {
        // Writes the current id at this moment: "game.init(map)" means the new controller starts
        // while the old screen still counts as current.
        told += Text::join(name, ".init(", ScreenManager::getInstance().getCurrentScreenId(), ") ");
    }
    void hide() override { told += name + ".hide "; }
};

std::string broadcast(std::string_view type, std::string_view id = "") {
    told.clear();
    EventBroadcaster::broadcastEvent(ScreenEvent(type, id));
    return told;
}
std::string changeTo(std::string_view id) { return broadcast(ScreenEvent::CHANGE_SCREEN, id); }

std::string after(double seconds) {
    told.clear();
    Steps::advance(seconds);
    return told + ScreenManager::getInstance().getCurrentScreenId();
}

struct Screens : testing::Test {
    const Ref<TestController> map = make<TestController>("map"), game = make<TestController>("game");
    void SetUp() override {
        auto& screens = MainScreenController::getInstance();
        screens.init(*Stage::get().classic);
        screens.addScreen(make<TestScreen>("map"), *map);
        screens.addScreen(make<TestScreen>("game"), *game);
    }
};

}

TEST_F(Screens, ChangeInTwoSteps) {
    EXPECT_EQ(changeTo("map"), "map+ map.init(map) ");
    EXPECT_EQ(after(0.1), "map");
    // The new screen is shown before the old one is hidden; destroying the old one and switching
    // the id wait until the second short step below.
    EXPECT_EQ(changeTo("game"), "map.hide game+ map- game.init(map) ");
    EXPECT_EQ(after(0.01), "map");
    EXPECT_EQ(after(0.01), "mapx game");
    EXPECT_EQ(changeTo("game"), "game.hide game.init(game) ") << "asked for again, it begins anew";
    // No screen was added under this id: the controller is hidden, yet the game screen stays.
    EXPECT_EQ(changeTo("loading"), "game.hide ");
    EXPECT_EQ(after(0.1), "game");
}

TEST_F(Screens, GoBackBeforeTheFirstChangeIsOver) {
    changeTo("map");
    changeTo("game");
    // The unfinished change is brought to its end first, which destroys map and makes game
    // current; only then does the way back begin.
    EXPECT_EQ(changeTo("map"), "mapx game.hide map+ game- map.init(game) ");
    EXPECT_EQ(after(0.1), "gamex map") << "what is on the screen stays there";
}

TEST_F(Screens, OneThatIsKeptComesBackWithoutBeingBuiltAgain) {
    struct BuiltScreen : TestScreen {
        using TestScreen::TestScreen;
        void build() override { told += id + "# "; }
    };
    const auto help = std::make_shared<BuiltScreen>("help");
    const auto controller = make<TestController>("help");
    // With false, map stays beneath help: no "map-" follows, and help becomes current at once.
    MainScreenController::getInstance().addScreen(help, *controller, false);
    changeTo("map");
    EXPECT_EQ(changeTo("help"), "map.hide help# help+ help.init(help) ");
    // Hiding the screen itself, without a change, also ends in its destruction and brings map
    // back.
    help->hide();
    EXPECT_EQ(after(0.1), "helpx map");

    changeTo("help");
    EXPECT_EQ(changeTo("map"), "help.hide help- map.init(map) ");
    EXPECT_EQ(after(0.1), "helpx map");

    changeTo("help");
    // Map, which lay under help, is destroyed too, as the new screen replaces both.
    EXPECT_EQ(changeTo("game"), "help.hide mapx game+ help- game.init(help) ");
    EXPECT_EQ(after(0.1), "helpx game");

    auto& screens = ScreenManager::getInstance();
    told.clear();
    screens.changeTo("help", true, false);
    EXPECT_EQ(told, "help+ game- ");
    screens.remove("map");
    screens.changeTo("map");
    EXPECT_EQ(after(0.1), "help");
}

TEST_F(Screens, LockStopsAllButTheFrontLayerAndThePhonesDialogs) {
    auto& stage = Stage::get();
    stage.area = {0, 0, 100, 100};
    const auto board = make<Quad>(Rect{0, 0, 100, 100}, 0), window = make<Quad>(Rect{0, 0, 50, 50}, 0),
               classic = make<Quad>(Rect{0, 0, 20, 20}, 0), dialog = make<Quad>(Rect{60, 60, 20, 20}, 0);
    const auto front = make<Container>();
    GpuGlobal::FRONT = front.get();
    stage.gpu->addChild(board);
    stage.gpu->addChild(front);
    front->addChild(window);
    stage.classic->addChild(classic);
    stage.addChild(dialog);

    // At 10 all but the dialog overlap, at 40 board and window, at 70 board and dialog, and at 90
    // there is only the board. "nobody" also stands for an object other than these four.
    const auto reached = [&](double at) {
        const auto* object = stage.objectAt({at, at});
        return object == board.get()     ? "board"
               : object == window.get()  ? "window"
               : object == classic.get() ? "classic"
               : object == dialog.get()  ? "dialog"
                                         : "nobody";
    };
    struct {
        std::string_view event;
        // Each event comes twice: one UNLOCK is enough after two LOCKs, so locks aren't counted.
        const char *classic, *window, *board;
    } const cases[] = {{ScreenEvent::LOCK, "nobody", "window", "nobody"},
                       {ScreenEvent::LOCK, "nobody", "window", "nobody"},
                       {ScreenEvent::UNLOCK, "classic", "window", "board"},
                       {ScreenEvent::UNLOCK, "classic", "window", "board"}};
    for (const auto& [event, onClassic, onWindow, onBoard] : cases) {
        broadcast(event);
        EXPECT_STREQ(reached(10), onClassic);
        EXPECT_STREQ(reached(40), onWindow);
        EXPECT_STREQ(reached(90), onBoard);
        EXPECT_STREQ(reached(70), "dialog");
    }
}
