/*
 * Plays random boards with random touches until the asked number of touches or files is used up.
 * One test builds its boards from random cells, the other from level files damaged at random. Both
 * hand them to the same blind player, which adds to a running tally and brings each level to its
 * end, often after a look at the board at rest. Boards that can't be built are skipped, so the
 * tally is checked last to show that enough was really played.
 */
#include <gtest/gtest.h>

#include <set>

#include "base/player/InventoryController.h"
#include "base/player/PowerNames.h"
#include "base/player/UserDataController.h"
#include "engine/util/StageUtil.h"
#include "game/level/board/piece/MobilePieceView.h"
#include "game/level/flow/LevelUtil.h"
#include "game/level/rules/PieceUtil.h"
#include "game/power/PowersController.h"
#include "harness/Play.h"
#include "runtime/core/Random.h"
#include "runtime/display/Stage.h"
#include "runtime/storage/Files.h"
#include "runtime/value/Json.h"

namespace {

// A reference, not a copy: seeding it in a test also seeds whatever else draws from
// Random::looks(), and draws made elsewhere shift the sequence here.
Random& dice = Random::looks();

template <class List>
auto draw(const List& list) {
    return list[size_t(dice.below(int(std::size(list))))];
}

// Any board that there could be, with everything on it.
std::string drawRows() {
    // As x stands twice among the thirty codes, it comes up 2 times in 30.
    static constexpr const char* CODES[] = {"b",  "c",   "d",   "e",   "f",   "bb", "m", "j", "k", "r", "t",  "q", "q2", "q3",  "s1",
                                            "s2", "s31", "s35", "n99", "n20", "x",  "x", "z", "w", "v", "va", "ç", "5",  "f|m", "yzf"};
    // Columns and rows number 4 to 9 each. The value plain does two jobs: it is the percentage of
    // ordinary cells that become 0, and when odd it asks for v1a and v1b. With 37 both are wanted,
    // with 36 neither.
    const int col = 4 + dice.below(6), row = 4 + dice.below(6), plain = dice.below(100);
    // One board in three gets a belt: with 6 rows the value runs from 0 to 17, and 6 to 17 match
    // no row. The sink is never column 0, where v1a stands.
    const int belt = dice.below(3 * row), sink = 1 + dice.below(col - 1);
    std::string rows;
    for (int y = 0; y < row; y++) {
        for (int x = 0; x < col; x++) {
            const bool isPortal = plain % 2 && x == sink && y == row - 1;
            // The order decides who wins a cell: a belt in the top row replaces v1a, one in the
            // bottom row replaces v1b, so a portal may lack an end.
            rows += y == belt                       ? "yl"
                    : isPortal                      ? "v1b"
                    : plain % 2 && x == 0 && y == 0 ? "v1a"
                    : dice.below(100) < plain       ? "0"
                                                    : draw(CODES);
            rows += ' ';
        }
        rows += '\n';
    }
    return rows;
}

// Whether a portal could take a tile once more. In one fall each tile goes through it once, or a board without another supply would never
// come to rest.
bool hasPortalTurning(const Play& play) {
    const auto& pieces = *play.view().levelPieces;
    for (int x = 0; x < play.level().col; x++) {
        const char portal = PieceUtil::hasTeleportOnCol(play.level(), x);
        if (!portal || !PieceUtil::findPieceOverTeleportExit(pieces, portal)) continue;
        // With fewer pieces than valid places the column has room left, so a further forced fall
        // could rightly change the board.
        if (PieceUtil::getPiecesInCol(pieces, x) < PieceUtil::getValidPieces(play.level(), x)) return true;
    }
    return false;
}

// Nothing lies where it can't be seen, hangs in the air or shares its place.
void checkRest(const Play& play) {
    std::set<std::pair<double, double>> places;
    for (const auto& piece : play.view().levelPieces->vPieces()) {
        const auto& sprite = *MobilePieceView::of(*piece).sprite;
        EXPECT_EQ((Point{sprite.x, sprite.y}), MobilePieceView::getPosition(piece->grid()));
        EXPECT_TRUE(places.emplace(sprite.x, sprite.y).second);
        EXPECT_TRUE(piece->exists() && !piece->hasExploded);
    }
    // Boards may begin with free cells, and conveyors carry them about.
    if (play.level().correctWordsAmount == 0 || !play.level().vWalker.empty() || hasPortalTurning(play)) return;
    // A settled board reads the same after another forced fall. If the text changes, something had
    // been left hanging.
    const auto before = play.text();
    play.view().forceFallPieces();
    Steps::advance(0.2);
    EXPECT_EQ(play.text(), before) << "all has fallen that can";
}

// One that pushes its tile onto a cell from which none is taken away.
bool hasOpenConveyor(const LevelModel& level) {
    std::set<std::pair<int, int>> ends;
    for (const auto& [from, direction] : level.vWalker) {
        // Adding the size before taking the remainder wraps a step over the edge: in 6 columns,
        // left from 0 gives (0 - 1 + 6) % 6 = 5.
        const Cell to{(from.x + (direction == 'r') - (direction == 'l') + level.col) % level.col,
                      (from.y + (direction == 'd') - (direction == 'u') + level.row) % level.row};
        // Two conveyors that push onto the same cell count as open as well, since two tiles arrive
        // where one leaves.
        if (!level.getCell(to).walker || !ends.emplace(to.x, to.y).second) return true;
    }
    return false;
}

// Text that isn't a number counts as 0, not as the usual value.
int setting(const char* name, int usual) { return std::getenv(name) ? std::atoi(std::getenv(name)) : usual; }

struct Total {
    int boards = 0, touches = 0, words = 0;
    int rested = 0;  // boards that were still played at the end
};

// Chooses one, or uses the one that is aimed.
void usePower() {
    auto& powers = PowersController::getInstance();
    // One use takes two calls: the first selects a power, a later one confirms it if it is still
    // aimed, with blind touches in between.
    if (powers.isAiming()) return powers.confirm();
    const auto id = draw(PowerNames::ORDER);
    // Puts one in stock, so that the choice doesn't depend on what the player owns.
    InventoryController::getInstance().model.getItemById(id)->setQuantity(1);
    powers.selectPower(id);
}

// A finger that goes anywhere at any time, on tiles that spell a word whichever way it takes; then the level is brought to its end.
void playBlindly(const Play& play, int touches, Total& total) {
    Cell cell;
    // Follows the ordinary strokes only. Stray touches leave it as it is, so a finger may also
    // move or lift out of turn. Starting with false makes the first ordinary stroke a beginning,
    // which gives cell its place before any move builds on it.
    bool isDown = false;
    int touch = 0;
    // The view goes away with the level, perhaps before all touches are spent; touch then holds
    // the number really made.
    for (; touch < touches && play.controller.view; touch++) {
        for (const auto& piece : play.view().levelPieces->vPieces()) {
            if (piece->letter) piece->letter = 'A';
        }
        // A word found before would not be taken again, and here the same few words come up all
        // the time.
        play.level().clearUsedWords();
        // Mostly strokes from tile to tile; now and then anything anywhere, also with a second finger.
        if (dice.below(10) == 0) {
            Stage::get().touch(draw(std::array{Touch::began, Touch::moved, Touch::ended}), dice.below(2),
                               {dice.number() * StageUtil::STAGE_WIDTH, dice.number() * StageUtil::STAGE_HEIGHT});
        } else {
            const auto phase = !isDown ? Touch::began : dice.below(6) ? Touch::moved : Touch::ended;
            if (phase == Touch::began) cell = {dice.below(play.level().col), dice.below(play.level().row)};
            // Each axis changes by -1, 0 or 1. Nothing keeps the cell on the board, so strokes
            // also wander over its edge.
            if (phase == Touch::moved) cell = {cell.x + dice.below(3) - 1, cell.y + dice.below(3) - 1};
            isDown = phase != Touch::ended;
            Stage::get().touch(phase, 0, play.view().getCenter(cell));
        }
        if (dice.below(30) == 0) usePower();
        // Time passes after only one touch in three, so that touches also meet a board in motion.
        if (dice.below(3) == 0) Steps::advance(dice.number() * 0.3);
    }
    total.touches += touch;
    total.words += play.level().correctWordsAmount;
    total.boards++;
    // One level in three is quit amid whatever is moving; the others get 15 seconds to settle
    // before their time runs out.
    if (dice.below(3) == 0) {
        play.level().quitLevel = true;
        play.controller.continueGame(false);
    } else {
        Steps::advance(15);
        if (!play.controller.isLevelEnded && !hasOpenConveyor(play.level())) {
            checkRest(play);
            total.rested++;
        }
        play.level().timerEnded = true;
        play.controller.checkLevelEnded();
    }
    Steps::advance(150);
    EXPECT_EQ(play.controller.view, nullptr) << "every level comes to an end";
}

}

TEST(Board, SurvivesEveryTouch) {
    // For a night: TOUCHES=1000000 SEED=2 build/sanitized/tests/tests --gtest_filter='*EveryTouch'
    const int touches = setting("TOUCHES", 20000), seed = setting("SEED", 1);
    dice.seed(uint64_t(seed));
    Random::rules().seed(uint64_t(seed));
    Total total;
    while (total.touches < touches) {
        const auto rows = drawRows();
        SCOPED_TRACE(rows);
        UserDataController::getInstance().model.maxLevel = draw(std::array{2, 30, 800, 10000});
        const Value::Object machine{
            {"type", draw(std::array{"bomb", "mutator", "boxes", "mo", "pink_special"})}, {"col", 1}, {"level", 99}, {"chance", 20}};
        // Declared before the try block so that playing stays outside it: only a failure to build
        // the board is excused, not one during play.
        std::unique_ptr<Play> play;
        try {
            play = std::make_unique<Play>(
                rows.c_str(), Value::Object{{"frogs", dice.below(3)},
                                            {"challenge_value", 10 + dice.below(150)},
                                            {"goals", Value::List{Value::Object{{"type", "words"}, {"amount", 15 + dice.below(100)}}}},
                                            {"rain_turn", dice.below(3)},
                                            {"rain_amount", 2},
                                            {"rain_type", Value::List{"s1", "s2", "n30", "b", "m", "k"}},
                                            {"machine", Value::List{machine}}});
        } catch (const std::runtime_error&) {
            continue;  // no such board
        }
        playBlindly(*play, 1000, total);
    }
    // Keeps the test from passing when touches no longer make words: 20 boards need at least 61.
    EXPECT_GT(total.words, 3 * total.boards);
    EXPECT_GT(total.rested, 0);
    std::printf("%d words on %d boards, %d seen at rest\n", total.words, total.boards, total.rested);
}

TEST(Board, SurvivesWhatADamagedFileStillSays) {
    // For a night: FILES=10000 SEED=2 build/sanitized/tests/tests --gtest_filter='*StillSays'
    const int files = setting("FILES", 200), seed = setting("SEED", 1);
    dice.seed(uint64_t(seed));
    Random::rules().seed(uint64_t(seed));
    Total total;
    for (int i = 0; i < files; i++) {
        const auto whole = Files::read("assets/" + LevelUtil::getLevelFile(std::to_string(1 + dice.below(2000))));
        const auto text = damage(whole.value(), dice);
        SCOPED_TRACE(text);
        std::unique_ptr<Play> play;
        try {
            auto file = Json::read(text, Json::Strictness::lenient);
            if (!file.has("layout")) file.set("layout", file["layout_en"]);
            play = std::make_unique<Play>("0", file.object());
        } catch (const std::runtime_error&) {
            continue;  // refused
        }
        playBlindly(*play, 200, total);
    }
    // Many files may be refused, but of 200 more than 10 must be playable.
    EXPECT_GT(total.boards, files / 20);
    std::printf("%d words on %d boards\n", total.words, total.boards);
}
