/*
 * Plays levels and lessons on the desktop screen with touches and robot-made words, then compares
 * what the panel, the star bar and the powers show with the state of the level. A case puts its
 * steps in a closure for a Guest, starts a level or lesson, and where it needs the side views
 * builds them afterwards with Desktop::dressLevel. Expected values are mostly read from the same
 * LevelController model that the views present, so they follow the level's data instead of
 * repeating it. Steps::advance moves time between an action and its check, and its lengths are
 * part of the expectation: too short catches an animation halfway, too long hides a late one.
 */
#include <gtest/gtest.h>

#include <cmath>
#include <numbers>
#include <string>
#include <tuple>
#include <vector>

#include "base/config/ABTestController.h"
#include "base/config/LevelMode.h"
#include "base/player/PowerNames.h"
#include "base/player/UserDataController.h"
#include "desktop/PageLayout.h"
#include "desktop/level/LevelDataContainerView.h"
#include "desktop/level/LevelDataStarsPicView.h"
#include "desktop/level/LevelDataView.h"
#include "desktop/level/LevelResultStars.h"
#include "desktop/level/PowerExtraMovesButtonView.h"
#include "desktop/level/PowerItemView.h"
#include "desktop/level/PowersView.h"
#include "desktop/tutorial/ClassicContinueView.h"
#include "desktop/tutorial/TutorialArrowUtil.h"
#include "desktop/tutorial/TutorialContinue.h"
#include "desktop/tutorial/TutorialLevel.h"
#include "engine/time/TimerObject.h"
#include "engine/util/NumberUtil.h"
#include "engine/window/GpuGlobal.h"
#include "engine/window/GpuRoot.h"
#include "game/level/board/LevelView.h"
#include "game/level/board/PlayerUtil.h"
#include "game/level/flow/LevelController.h"
#include "game/level/result/LevelResultContinueData.h"
#include "game/level/rules/LevelModel.h"
#include "game/power/HelpPower.h"
#include "game/power/MobilePowersBlack.h"
#include "game/power/PieceHelperUtil.h"
#include "game/power/PowersController.h"
#include "game/tutorial/TutorialController.h"
#include "harness/Desktop.h"
#include "harness/Robot.h"
#include "harness/Shopper.h"
#include "harness/TestGroup.h"
#include "harness/TestServer.h"
#include "meta/mode/word/WordDayController.h"
#include "meta/social/ranking/RankingModel.h"
#include "meta/store/StoreController.h"
#include "runtime/core/Text.h"
#include "runtime/display/Button.h"
#include "runtime/display/Quad.h"
#include "runtime/display/Stage.h"
#include "runtime/display/Touch.h"
#include "runtime/time/Steps.h"
#include "runtime/value/Json.h"
#include "runtime/vector/Clip.h"
#include "runtime/vector/ClipText.h"
#include "tests/support/Guest.h"

namespace {

// Looks up the model anew at each call, so it follows a change of level. The pointer is
// dereferenced unchecked: a level must have been started first.
LevelModel& level() { return *LevelController::getInstance().currLevelModel; }

template <class Part>
std::string valueOf(const Part& part) {
    // Goals, points, the owl's energy and the extra moves button keep their text in a child of
    // this name, so one template reads them without a common base class.
    return part.content->text("$value").text();
}

// changeCoinsAmount takes a difference, not a total. With 200 coins in hand, setGold(700) passes
// 500, and setGold(0) passes -200.
void setGold(int gold) { UserDataController::getInstance().changeCoinsAmount(gold - UserDataController::getInstance().model.coins); }

// The mouse draws the word that the lesson shows.
void follow(const std::vector<Point> way) {
    // The way must hold at least one point, because back() is read after the loop.
    for (const auto& point : way) {
        // The start is recognised by its value and not by its index, so a way has to pass its
        // first point just once; a second visit would be sent as another began.
        Stage::get().touch(point == way.front() ? Touch::began : Touch::moved, 0, point);
        Steps::advance(0.05);
    }
    Stage::get().touch(Touch::ended, 0, way.back());
    // Callers read the lesson's step right after this returns, so the pause has to cover the
    // word's animation and the change to the next step.
    Steps::advance(4);
}

}

TEST(DesktopLevel, ThePanelShowsThePlay) {
    Guest(35).play([] {
        Desktop::startLevel(35);
        const auto data = Desktop::dressLevel().data;
        ASSERT_TRUE(Robot(Robot::middle).playWord());
        Steps::advance(3);
        EXPECT_EQ(valueOf(*data->level), "35");
        EXPECT_EQ(valueOf(*data->points), std::to_string(level().currentPoints));
        // One word has been played, and a word costs one move.
        EXPECT_EQ(valueOf(*data->challenge), std::to_string(level().challengeValue - 1));
        EXPECT_EQ(valueOf(data->goals.front()), Text::join(level().vGoals[0].current, "/", level().vGoals[0].amount));
        EXPECT_TRUE(data->wordList.isWordAlreadyInUse(level().usedWords.front()));
        // A longer word that begins with the used one must not count as used, which shows that
        // whole words are compared.
        EXPECT_FALSE(data->wordList.isWordAlreadyInUse(level().usedWords.front() + "S"));

        // addPoints adds, so the gap to the second threshold is passed. At 300 points with a
        // threshold of 2000 that is 1700, and the total lands exactly on 2000.
        LevelController::getInstance().addPoints(level().vStarPoints[1] - level().currentPoints);
        Steps::advance(0.25);
        // The model already holds the new total here while the field still climbs towards it. The
        // later check, 1.45 seconds after the points came, wants the exact number.
        EXPECT_LT(std::stoi(valueOf(*data->points)), level().vStarPoints[1]) << "it counts up";
        Steps::advance(1.2);
        EXPECT_EQ(std::stoi(valueOf(*data->points)), level().vStarPoints[1]);
        // Landing exactly on a threshold earns its star: index 1 is the second star, so two are
        // lit.
        EXPECT_EQ(data->stars->amount, 2);

        data->hide();
        Steps::advance(1.1);
        // The panel leaves to the left, so its right edge has to end at the screen's edge, with
        // half a unit of tolerance.
        EXPECT_LE(data->sprite->bounds().x + data->sprite->bounds().width, 0.5);
        // Destroying twice is deliberate: the second call must do no harm.
        data->destroy();
        data->destroy();
    });
}

TEST(DesktopLevel, TheOwlLosesItsEnergy) {
    Guest(35).play([] {
        Desktop::startLevel(30);
        const auto data = Desktop::dressLevel().data;
        auto& levels = LevelController::getInstance();
        const int goal = level().vGoals[0].amount;
        // In a level against the owl the stars follow from the goal by integer division. A goal of
        // 1000 gives 500, 750 and 1000; a goal of 1001 gives 500, 750 and 1001.
        EXPECT_EQ(level().vStarPoints, (std::vector{goal / 2, goal * 3 / 4, goal}));
        EXPECT_TRUE(data->goals.empty() && !data->stars);
        EXPECT_LT(data->boss->y, PageLayout::height());
        // A quarter of the goal takes a quarter of the energy, so the bar ends at a scale of 0.75.
        // The tolerance below covers the rounding of the division.
        levels.addPoints(goal / 4);
        Steps::advance(0.7);
        EXPECT_NEAR(data->energy->content->child("$bar").scaleX, 0.75, 0.01);
        EXPECT_EQ(data->boss->currentFrame(), 1);
        // Together with the first quarter this overshoots the goal, so the energy has to stop at
        // zero instead of turning negative. The text is read without a time step and must change
        // at once, while the owl's frame gets 0.2 seconds.
        levels.addPoints(goal);
        EXPECT_EQ(valueOf(*data->energy), "0");
        Steps::advance(0.2);
        EXPECT_EQ(data->boss->currentFrame(), 2) << "it is beaten";
    });
}

TEST(DesktopLevel, TheWordsOfTheDayHaveAPanelOfTheirOwn) {
    Guest(35).play([] {
        WordDayController::getInstance().setData(Json::read(R"({"id": 1, "words": ["SUN", "TREE", "OWL"]})"));
        Desktop::startLevel(35);
        // The mode is entered after the level has started and before the views are built, since
        // the panel is laid out for the mode it finds.
        LevelMode::enter(LevelMode::words);
        // The cast is unchecked and relies on the desktop building this container type; the list
        // of daily words is reached through it.
        const auto data = std::static_pointer_cast<LevelDataContainerView>(Desktop::dressLevel().data);
        // The index counts from zero and the clip names from one, so index 1 is "TREE" in
        // "$word_02", and "$item_01" has to stay dark.
        data->lightWord(1);
        EXPECT_EQ(data->dailyChallenge->text("$word_02").text(), "TREE");
        EXPECT_TRUE(data->dailyChallenge->child("$item_02").visible);
        EXPECT_FALSE(data->dailyChallenge->child("$item_01").visible || data->stars);
        EXPECT_EQ(data->panel->currentFrame(), 5);
    });
}

TEST(DesktopLevel, ChallengeAndSeasonHaveTheirPanels) {
    const Guest guest(35);
    // The tuple holds the mode, the level and the expected panel frame. Level 35 has goals and
    // level 30 an owl, and both share the frame of their mode. Naming the type in the first entry
    // settles it for the shorter ones.
    for (const auto& each :
         {std::tuple{LevelMode::versus, 35, 3}, {LevelMode::versus, 30, 3}, {LevelMode::season, 35, 4}, {LevelMode::season, 30, 4}}) {
        guest.play([&] {
            const auto [mode, number, frame] = each;
            Desktop::startLevel(number);
            LevelMode::enter(mode);
            const auto data = std::static_pointer_cast<LevelDataContainerView>(Desktop::dressLevel().data);
            EXPECT_EQ(data->panel->currentFrame(), frame) << number;
            // The owl's energy bar takes the place of the goal fields, so a panel has one or the
            // other.
            EXPECT_EQ(data->goals.size(), data->energy ? 0 : level().vGoals.size()) << number;
            // The background's lower edge must reach at least as far as the moves field, or the
            // field would hang out of its panel.
            EXPECT_GE(data->panel->y + data->panel->height(), data->challenge->content->y + data->challenge->content->height());
        });
    }
}

TEST(DesktopLevel, AFieldShakesBothWaysAndComesToRest) {
    Guest(5).play([] {
        const auto field = make<LevelDataFieldView>(*Stage::get().classic, 0);
        // The field stands alone here, without a level or a panel around it.
        field->refreshValue("1500/2000");
        EXPECT_EQ(valueOf(*field), "1,500/2,000");
        field->shake();
        // A call moves time on before it reads, so the four calls sample the shake at 0.1, 0.2,
        // 0.3 and 0.4 seconds, and leaving one out would shift the rest. Rotation is in radians
        // and is turned into degrees.
        const auto swing = [&] {
            Steps::advance(0.1);
            return field->content->child("$bg").rotation * 180 / std::numbers::pi;
        };
        const double first = swing();
        EXPECT_NEAR(std::abs(first), 4, 1.2);
        // The second swing mirrors the first: about 4 degrees one way, then the same angle the
        // other way.
        EXPECT_NEAR(swing(), -first, 0.5);
        swing();
        EXPECT_NEAR(swing(), 0, 1e-6);
        field->destroy();
    });
}

TEST(DesktopLevel, TheStarBarMarksTheFirstAndTheLastFriendUntilTheyArePassed) {
    Guest(35).play([] {
        Desktop::startLevel(35);
        const auto stars = Desktop::dressLevel().data->stars;
        RankingModel ranking;
        // Three friends sit exactly on the third, second and first star, with the ids "4", "3" and
        // "2". They are added from best to worst.
        for (const int star : {2, 1, 0}) ranking.addFriend("Bruno", std::to_string(star + 2), level().vStarPoints[size_t(star)], 0, 0);
        ranking.addFriend("Clara", "9", 0, 0, 0);
        // The flag goes to the entry just added, Clara, who must then get no picture.
        ranking.vItem.back().nonPlayerFriend = true;
        stars->createPics(ranking);
        // Two pictures remain of four entries: the best friend at the third star and the last
        // player at the first. The friend in between is left out.
        ASSERT_EQ(stars->pics.size(), 2u);
        EXPECT_NEAR(middleOf(*stars->pics[0]->content).x, middleOf(stars->content->child("$star_3")).x, 2);
        EXPECT_NEAR(middleOf(*stars->pics[1]->content).x, middleOf(stars->content->child("$star_1")).x, 2);
        // The level has just begun, so this takes the player to the second star: past the friend
        // at the first, whose picture fades, and short of the one at the third.
        LevelController::getInstance().addPoints(level().vStarPoints[1]);
        Steps::advance(1.5);
        EXPECT_EQ(stars->pics[0]->content->alpha, 1);
        EXPECT_EQ(stars->pics[1]->content->alpha, 0);

        EXPECT_EQ(stars->content->clip("$star_2").currentFrame(), 2);
        // The result screen takes over the same clip, and its constructor alone must put the star
        // back to frame 1, though two stars were earned.
        const LevelResultStars result(*stars->content, stars->amount);
        EXPECT_EQ(stars->content->clip("$star_2").currentFrame(), 1) << "a result begins without gold stars";
    });
}

TEST(DesktopLevel, AStarTellsItsPointsUnderTheMouse) {
    Guest(35).play([] {
        Desktop::startLevel(35);
        const auto data = Desktop::dressLevel(false).data;
        Desktop::hover(data->stars->content->child("$star_1"));
        // The label hangs directly on the stage and not inside the panel, so it is looked up by
        // name. Destroying the panel has to remove it too, which the empty stage at the end
        // proves.
        auto* const label = dynamic_cast<Clip*>(Stage::get().classic->find("mcUserInterfaceDescription"));
        ASSERT_TRUE(label);
        EXPECT_EQ(label->text("$text").text(), "1 star: " + NumberUtil::round(std::to_string(level().vStarPoints[0])));
        data->destroy();
        EXPECT_TRUE(Stage::get().classic->children().empty());
    });
}

TEST(DesktopLevel, ExtraMovesArePaidOnceAndMakeTheNextOnesDearer) {
    Guest(35).play([] {
        Desktop::startLevel(35);
        const auto data = Desktop::dressLevel().data;
        const int moves = level().challengeCurrentValue;
        setGold(700);
        // A watched video makes the next continue free. It is set here to show that buying extra
        // moves neither uses it nor gets cheaper by it.
        LevelResultContinueData::setWatchedVideo();
        data->createPowerExtraButton();
        Steps::advance(1);
        tap(*data->powerExtraMoves->content);
        // The second tap follows with no time in between and must be ignored: 700 - 500 leaves 200
        // coins, and three moves are added instead of six.
        tap(*data->powerExtraMoves->content);
        Steps::advance(1);
        EXPECT_EQ(valueOf(*data->challenge), std::to_string(moves + 3));
        EXPECT_EQ(UserDataController::getInstance().model.coins, 200);
        EXPECT_FALSE(data->powerExtraMoves);
        EXPECT_EQ(LevelResultContinueData::getCostValue(), 0) << "the video is still good for a continue";

        // The used button is gone, so a new one is made, and its price has risen from 500 to 600.
        // With 200 coins left the tap opens the store and the moves stay as they were.
        data->createPowerExtraButton();
        Steps::advance(1);
        EXPECT_EQ(valueOf(*data->powerExtraMoves), "600");
        tap(*data->powerExtraMoves->content);
        Steps::advance(1);
        EXPECT_TRUE(StoreController::getInstance().isGoldOpen);
        EXPECT_EQ(level().challengeCurrentValue, moves + 3);
    });
}

TEST(DesktopLevel, ExtraTimeIsBoughtWithGoldFromTheStore) {
    TestServer server;
    const Guest guest(35);
    server.connect();
    guest.play([] {
        auto& levels = LevelController::getInstance();
        Desktop::startLevel(35, 90);
        const auto data = Desktop::dressLevel().data;
        // With no gold the tap leads to the store. The 600 bought there pay the waiting offer of
        // 500 without another tap, which leaves 100.
        setGold(0);
        data->createPowerExtraButton();
        Steps::advance(1);
        const int seconds = levels.timerObject->current;
        tap(*data->powerExtraMoves->content);
        Shopper::buy("600");
        EXPECT_EQ(UserDataController::getInstance().model.coins, 100);
        // The clock may run on while the purchase is made, so a lower bound is tested instead of
        // an exact sum.
        EXPECT_GT(levels.timerObject->current, seconds + 10);
    });
}

TEST(DesktopLevel, APowerTellsWhatItDoesAndIsUsedByAClick) {
    Guest(35).play([] {
        Desktop::startLevel(35);
        const auto powers = Desktop::dressLevel().powers;
        EXPECT_FALSE(powers->getPowerItemViewByName(PowerNames::SWITCH));
        auto& first = powers->vPower.front()->content->child("$content");
        // Set by hand before reset, so that the idle hint starts: after about ten seconds the
        // first power is raised by 10. The mouse over it puts it back to 0.
        powers->hasPowers = true;
        powers->reset();
        Steps::advance(10.5);
        EXPECT_NEAR(first.y, -10, 0.5);
        Desktop::hover(first);
        EXPECT_EQ(first.y, 0);

        auto& shuffle = *powers->getPowerItemViewByName(PowerNames::SHUFFLE)->content;
        Desktop::hover(shuffle);
        EXPECT_TRUE(shuffle.child("$content.$description").visible);
        // Three uses are in stock. The three seconds let one use finish before the next tap; at
        // zero the cost replaces the amount.
        for (const auto* left : {"2", "1", "0"}) {
            tap(shuffle.child("$content.$icon"));
            Steps::advance(3);
            EXPECT_EQ(shuffle.text("$amount.$value").text(), left);
        }
        EXPECT_TRUE(shuffle.child("$cost").visible && !shuffle.child("$amount").visible);
        // Without its plate the item shows the bare price in "$value", and it must be the same
        // number as on the plate.
        powers->getPowerItemViewByName(PowerNames::SHUFFLE)->hasPlate = false;
        powers->refreshItems();
        EXPECT_TRUE(shuffle.child("$value").visible && !shuffle.child("$cost").visible);
        EXPECT_EQ(shuffle.text("$value").text(), shuffle.text("$cost.$value").text());
        // The uses must also be in the saved record, where the power's name is spelled just like
        // this.
        EXPECT_NE(PlayerUtil::SAVE.find("p,power_suffle"), std::string::npos);
        // The stock is empty and 10 coins do not cover the price, so the tap has to open the
        // store.
        setGold(10);
        tap(shuffle.child("$content.$icon"));
        Steps::advance(1);
        EXPECT_TRUE(StoreController::getInstance().isGoldOpen);
        powers->destroy();
    });
}

TEST(DesktopLevel, TheRainbowCanBeUsedAfterAWordThatLeavesAColouredTile) {
    Guest(140).play([] {
        Desktop::startLevel(35);
        const auto powers = Desktop::dressLevel().powers;
        const auto& rainbow = powers->getPowerItemViewByName(PowerNames::RAINBOW)->content;
        EXPECT_FALSE(rainbow->touchable);
        const auto& pieces = LevelController::getInstance().view->levelPieces->vPieces();
        const auto isSpecial = [](const Ref<PieceView>& piece) { return piece->isSpecial(); };
        // The row is coloured afresh before a word, and the loop ends once a special tile outlives
        // one. If five words leave none, the last check fails.
        for (int words = 0; words < 5 && std::ranges::none_of(pieces, isSpecial); words++) {  // one may blast them all
            for (const auto& piece : pieces) {
                if (piece->grid().y == 0) piece->turnToSpecial(PieceModel::Color::blue);
            }
            ASSERT_TRUE(Robot(Robot::middle).playWord());
            Steps::advance(3);
        }
        EXPECT_TRUE(rainbow->touchable);
    });
}

TEST(PowersBlack, GoesWhenThePowerIsUsed) {
    Guest(35).play([] {
        Desktop::startLevel(35);
        auto& shuffle = *PowersController::getInstance().model.getPowerByName(PowerNames::SHUFFLE);
        auto& button = *MobilePowersBlack::getPowerByModel(shuffle);
        // The item is noted before init, because init moves it out of its parent: it goes on top
        // of GAME while the black is laid at the bottom of CONTAINER. Using the power has to undo
        // both.
        const auto* const item = button.parent();
        MobilePowersBlack::init(button);
        const auto black = GpuGlobal::CONTAINER->children().front();
        EXPECT_EQ(black->bounds(), Stage::get().area);
        EXPECT_EQ(GpuGlobal::GAME->children().back().get(), item);
        tap(button);
        Steps::advance(3);
        EXPECT_EQ(shuffle.amount(), 2);
        EXPECT_FALSE(black->parent());
        EXPECT_EQ(item->parent(), GpuGlobal::CONTAINER);
    });
}

TEST(DesktopLesson, EachIsPlayedToItsEnd) {
    const Guest guest(210);
    // The pairs give a script and its number of steps. A failed ASSERT leaves just the closure, so
    // the remaining lessons still get their turn.
    for (const auto& [script, steps] : {std::pair{1, 4}, {2, 2}, {4, 2}, {10, 1}, {21, 1}, {41, 1}, {201, 1}}) {
        guest.play([script = script, steps = steps] {
            const auto lesson = Desktop::startLesson(script);
            for (int step = 0; step < steps; step++) {
                ASSERT_TRUE(lesson->mascot) << script << ", step " << step;
                EXPECT_EQ(lesson->current, step);
                EXPECT_FALSE(lesson->mascot->text("$text").text().empty());
                // The fourth step of script 1 is the one place where a hint is allowed.
                EXPECT_EQ(lesson->allowsHint(), script == 1 && step == 3);
                // A free board accepts whatever word the robot finds; a guided step has to be
                // drawn along the way the lesson gives.
                if (lesson->isBoardFree) {
                    ASSERT_TRUE(Robot(Robot::middle).playWord());
                } else {
                    follow(lesson->way);
                }
            }
            EXPECT_FALSE(TutorialController::getInstance().level) << script;
            EXPECT_FALSE(lesson->mascot);
        });
    }
}

TEST(DesktopLesson, LeavesRoomForTheAutomaticHintOnlyInItsFreePlay) {
    Guest(5).play([] {
        joinGroup(PieceHelperUtil::TEST, "B");
        const auto lesson = Desktop::startLesson(1);
        // The three guided steps must stay without a hint through the full wait of 7. In the free
        // fourth step the same wait has to bring one.
        for (int step = 0; step < 3; step++) {
            EXPECT_FALSE(wait(HelpPower::isOnBoard, 7)) << step;
            follow(lesson->way);
        }
        ASSERT_TRUE(lesson->isBoardFree);
        EXPECT_TRUE(wait(HelpPower::isOnBoard, 7));
    });
}

TEST(DesktopLesson, ALiveButtonTakesTheOfferOnce) {
    Guest(35).play([] {
        Desktop::startLevel(35);
        setGold(500);
        std::vector<bool> decisions;
        const CallbackWith<bool> decide(&LevelController::getInstance(), [&](bool goesOn) { decisions.push_back(goesOn); });
        const auto offer = make<ClassicContinueView>(LevelController::getInstance().currLevelModel, decide);
        Steps::advance(3);
        // The place is measured before the overlay exists, since highlighting must not visibly
        // shift the button.
        const Point place = middleOf(*findButton("$continue"));
        offer->createContinueButton();
        // A second call must not leave a second button behind; the search at the end would find
        // it.
        offer->createContinueButton();
        const auto overlay = make<TutorialContinue>();
        overlay->hightlight(*offer->continueClip);
        EXPECT_NEAR(middleOf(*offer->continueClip).x, place.x, 3);
        EXPECT_NEAR(middleOf(*offer->continueClip).y, place.y, 3);
        press("$continue");
        // Two presses in a row must give one decision, or the player would be charged or continued
        // twice.
        press("$continue");
        Steps::advance(1);
        overlay->destroy();
        EXPECT_EQ(decisions, std::vector{true});
        EXPECT_FALSE(findButton("$continue"));
    });
}

TEST(DesktopLesson, TheVideosButtonEndsIt) {
    Guest(5).play([] {
        joinGroup(ABKey::FTUX_1, "G");
        Desktop::startLesson(1);
        Steps::advance(3);
        EXPECT_TRUE(Stage::get().classic->find("mcTutorialArrowMobile"));
        press("$play");
        // The button ends the lesson but not the level: the arrow goes as well, and a word can
        // still be played.
        EXPECT_FALSE(TutorialController::getInstance().level);
        EXPECT_FALSE(Stage::get().classic->find("mcTutorialArrowMobile"));
        EXPECT_TRUE(Robot(Robot::middle).playWord());
    });
}

TEST(DesktopLesson, OverTheOfferToGoOnLeavesOnlyItsButton) {
    Guest(35).play([] {
        Desktop::startLevel(35);
        setGold(500);
        // The offer is reached by the game's own route: no moves left, then the check for the end.
        LevelController::getInstance().setChallengeLeft(0);
        LevelController::getInstance().checkLevelEnded();
        ASSERT_TRUE(wait([] { return findButton("$continue") != nullptr; }));
        Steps::advance(3);
        const auto overlay = make<TutorialContinue>();
        overlay->hightlight(*findButton("$continue"));
        // The overlay has to swallow this press. The three moves at the end show that "$continue"
        // was the one that counted.
        press("$end");
        press("$continue");
        overlay->destroy();
        Steps::advance(3);
        EXPECT_EQ(level().challengeCurrentValue, 3);
    });
}

TEST(DesktopLesson, AnArrowKeepsItsDistance) {
    Guest(5).play([] {
        const auto target = make<Quad>(Rect{0, 0, 100, 50}, 0);
        PageLayout::create(*Stage::get().classic)->addChild(target);
        target->x = 300;
        target->y = 400;
        // The box is taken in stage coordinates, as the arrows' bounds are compared with it there.
        const Rect box = target->toStage() * target->contents();
        // The two flags choose the side: by default above, both true below, and the second alone
        // to the left. On an unscaled page at the origin the box spans 300 to 400 across and 400
        // to 450 down, so the arrows end at y 380, begin at y 470 and end at x 280.
        const Rect above = TutorialArrowUtil(*target).content->bounds(), below = TutorialArrowUtil(*target, true, true).content->bounds();
        const Rect turned = TutorialArrowUtil(*target, false, true).content->bounds();
        EXPECT_NEAR(above.y + above.height, box.y - 20, 1);
        EXPECT_NEAR(below.y, box.y + box.height + 20, 1);
        EXPECT_NEAR(turned.x + turned.width, box.x - 20, 1);
    });
}
