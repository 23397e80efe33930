#include "harness/Robot.h"

#include <numeric>

#include "base/language/LanguageData.h"
#include "game/level/board/LevelView.h"
#include "game/level/board/LevelWordLength.h"
#include "game/level/board/obstacle/PieceFrogController.h"
#include "game/level/board/piece/MobilePieceView.h"
#include "game/level/flow/LevelController.h"
#include "game/level/rules/LevelPieceUtil.h"
#include "game/power/PowersController.h"
#include "game/tutorial/TutorialController.h"
#include "game/word/WordsController.h"
#include "harness/Worth.h"
#include "runtime/core/Text.h"
#include "runtime/display/Stage.h"
#include "runtime/time/Steps.h"

namespace {

constexpr size_t SHORTEST = LevelWordLength::MINIMUM;

// How people play, as far as it has been counted.
struct Habits {
    std::array<double, 5> sees;  // words of 3, 4, 5, 6, and 7 or more letters on a plain board at one look
    double guesses;              // how often it takes the next best word
    double attention;            // so many times more for words that help
};
constexpr Habits HABITS[] = {
    {{2.2, 0.6, 0.06, 0.005, 0}, 0.5, 3},
    {{3.0, 1.7, 0.4, 0.07, 0.01}, 0.15, 4},
    {{4.0, 4.0, 1.7, 0.6, 0.2}, 0, 6},
};
constexpr double LONG_WORDS[] = {0, 0.04, 0.09, 0.12};  // what 3, 4, 5 and more letters are worth by themselves

size_t classOf(size_t length) { return std::min(length - SHORTEST, HABITS[0].sees.size() - 1); }

LevelView& board() { return *LevelController::getInstance().view; }

void waitForRest() {
    const auto& view = LevelController::getInstance().view;
    do Steps::advance(0.25);
    while (view && (!view->grid->sprite->touchable || view->hasPiecesMoving() || view->isAnimatingHat() || view->blows > 0));
}

void draw(std::vector<Point> way, double pace) {
    if (way.empty()) return;
    for (size_t i = 0; i < way.size(); i++) {
        Stage::get().touch(i == 0 ? Touch::began : Touch::moved, 0, way[i]);
        Steps::advance(pace);
    }
    Stage::get().touch(Touch::ended, 0, way.back());
}

std::vector<Point> middlesOf(WordSearch::Way word) {
    const double half = MobilePieceView::size() / 2;
    std::vector<Point> middles;
    for (auto* const piece : word) middles.push_back(MobilePieceView::of(*piece).sprite->toGlobal({half, half}));
    return middles;
}

// The one that the fewest words pass by.
void aimAtLoneliestBox() {
    const auto& pieces = *board().levelPieces;
    PieceView* loneliest = nullptr;
    int fewest = 5;
    for (const auto& piece : pieces.vPieces()) {
        const auto [x, y] = piece->grid();
        const int beside = !!pieces.at({x, y - 1}) + !!pieces.at({x, y + 1}) + !!pieces.at({x - 1, y}) + !!pieces.at({x + 1, y});
        if (piece->isBreakeableBox() && beside < fewest) loneliest = piece.get(), fewest = beside;
    }
    if (loneliest) draw(middlesOf({&loneliest, 1}), 0);
}

// The mean of many boards without anything on them.
std::array<double, 5> countWords(const WordSearch& dictionary) {
    constexpr int SIZE = 7, BOARDS = 200;
    const auto level = std::make_shared<LevelModel>();
    level->col = level->row = SIZE;
    level->vvLayout.assign(SIZE, std::vector(SIZE, *LevelCell::read("0")));
    LevelInstancePieces pieces(level);
    for (int i = 0; i < SIZE * SIZE; i++) {
        const auto piece = make<PieceView>(PieceModel());
        piece->setGrid({i % SIZE, i / SIZE});
        pieces.add(piece);
    }
    // Always the same boards, or no two robots would be equally good: from one seed, and without the words that levels are dealt from.
    const auto before = Random::rules();
    Random::rules().seed(0);
    auto& words = WordsController::getInstance().model;
    const auto wordsBefore = std::exchange(words, {});
    std::array<double, 5> mean{};
    for (int i = 0; i < BOARDS; i++) {
        auto letters = LevelPieceUtil::getPieceValues(nullptr, SIZE * SIZE);
        Random::rules().shuffle(letters);
        for (size_t place = 0; place < letters.size(); place++) pieces.vPieces()[place]->letter = letters[place];
        dictionary.search(pieces, [&](WordSearch::Way word) {
            if (word.size() >= SHORTEST) mean[classOf(word.size())] += 1.0 / BOARDS;
        });
    }
    Random::rules() = before;
    words = wordsBefore;
    return mean;
}

}

Robot::Robot(Skill skill) : skill(skill), dictionary(WordSearch::of(LanguageData::LANGUAGE)), usual(countWords(dictionary)) {}

bool Robot::playLevel() {
    auto& controller = LevelController::getInstance();
    Steps::advance(3);  // a first look, while frogs and boosters come
    while (!controller.isLevelEnded) {
        if (playWord()) {
            if (afterWord) afterWord();
            continue;
        }
        controller.currLevelModel->quitLevel = true;
        controller.checkLevelEnded();
        return false;
    }
    return true;
}

bool Robot::playWord() {
    const auto& level = *LevelController::getInstance().currLevelModel;
    const size_t before = level.usedWords.size();
    for (int tries = 0; level.usedWords.size() == before; tries++) {
        if (LevelController::getInstance().isLevelEnded) return true;  // by what the last word has set off
        if (tries == 100) throw std::runtime_error(Text::join("level ", level.number, ": the board takes no word"));
        if (PowersController::getInstance().isAiming()) {
            aimAtLoneliestBox();  // with the tool that a lesson has put into its hand
            Steps::advance(0.1);  // the touch arrives on the next step
            PowersController::getInstance().confirm();
            Steps::advance(1);
        } else if (const auto& lesson = TutorialController::getInstance().level; lesson && !lesson->isBoardFree) {
            draw(lesson->way, pace);
        } else {
            const auto word = chooseWord();
            if (word.empty()) return false;
            draw(middlesOf(word), pace);
        }
        // People watch the tiles fall, and then need a while for the next word: by then frogs have landed, and saucers and bombs have done
        // their work.
        waitForRest();
        Steps::advance(2.5);
        waitForRest();
    }
    return true;
}

std::vector<PieceView*> Robot::chooseWord() {
    const auto& pieces = *board().levelPieces;
    const auto& level = *pieces.level;

    const Worth worth(pieces);
    search(worth);
    sight = std::accumulate(words.begin(), words.end(), 0.0, [](double sum, auto& word) { return sum + word.chance; });
    // Who sees nothing looks closer.
    for (double effort = 1; effort < 1e4; effort *= 1.7) {
        std::vector<const Found*> seen;
        for (const auto& word : words) {
            if (dice.number() < word.chance * effort && !level.isWordUsed(WordSearch::spell(wayOf(word)))) seen.push_back(&word);
        }
        if (seen.empty()) continue;
        dice.shuffle(seen);  // of two that are as good, it doesn't prefer the one further up
        const auto* best = seen.front();
        if (dice.number() >= HABITS[skill].guesses) {
            double most = -1;
            for (const auto* const word : seen) {
                const double gain = worth.of(wayOf(*word)) + LONG_WORDS[std::min(word->length - SHORTEST, std::size(LONG_WORDS) - 1)];
                if (gain > most) best = word;
                most = std::max(most, gain);
            }
        }
        const auto way = wayOf(*best);
        // The first levels refuse a few words of the dictionary.
        if (WordsController::getInstance().model.isValidWord(WordSearch::spell(way))) return {way.begin(), way.end()};
    }
    return {};
}

// Finds all words, and how easily each catches the robot's eye.
void Robot::search(const Worth& worth) {
    const auto& view = board();
    const auto& pieces = *view.levelPieces;
    words.clear();
    tiles.clear();

    // A tile attracts whoever needs it more than most others.
    std::vector<bool> isWanted(size_t(pieces.col * pieces.row));
    const auto indexOf = [&](const PieceView& piece) { return size_t(piece.grid().y * pieces.col + piece.grid().x); };
    std::vector<std::pair<size_t, double>> gains;
    for (const auto& piece : pieces.vPieces()) {
        auto* const tile = piece.get();
        if (piece->isLetter() && pieces.isOnBoard(piece->grid())) gains.emplace_back(indexOf(*piece), worth.of({&tile, 1}));
    }
    const double sum = std::accumulate(gains.begin(), gains.end(), 0.0, [](double sum, auto& gain) { return sum + gain.second; });
    for (const auto& [index, gain] : gains) isWanted[index] = gain * double(gains.size()) > 1.01 * sum;

    std::array<std::array<double, 2>, 5> counts{};  // by length: others, wanted
    dictionary.search(pieces, [&](WordSearch::Way way) {
        if (way.size() < SHORTEST) return;
        if (view.frog && std::any_of(way.begin(), way.end(), [&](auto* piece) { return view.frog->isFrogAt(piece->grid()); })) return;
        const bool helps = std::any_of(way.begin(), way.end(), [&](auto* piece) { return isWanted[indexOf(*piece)]; });
        words.push_back({tiles.size(), way.size(), double(helps)});
        tiles.insert(tiles.end(), way.begin(), way.end());
        counts[classOf(way.size())][helps]++;
    });
    // Attention to some takes it from the others.
    const auto& habits = HABITS[skill];
    for (auto& word : words) {
        const size_t length = classOf(word.length);
        const auto [others, wanted] = counts[length];
        const double usually = habits.sees[length] / std::max(usual[length], 0.01);
        word.chance = usually * (others + wanted) / (others + habits.attention * wanted) * (word.chance > 0 ? habits.attention : 1);
        if (Worth::isDayWord(wayOf(word))) word.chance = std::min(0.1 * habits.attention, 1.0);  // it knows what to look for
    }
}
