/*
 * Lets robots play levels in many processes at once and gathers how the plays went. Each robot is
 * a fork with its own copy of the game's global state. play writes orders into shared memory and
 * sends each robot a byte. The robots take the orders in their language, write the results beside
 * them and send the byte back. Only then does play read the results into the tallies. A robot that
 * dies is replaced, and its unfinished plays are left out.
 */
#include "tools/levels/Crowd.h"

#include <signal.h>
#include <sys/mman.h>
#include <sys/prctl.h>
#include <sys/socket.h>
#include <sys/wait.h>
#include <unistd.h>

#include <atomic>
#include <iostream>
#include <thread>

#include "base/language/LanguageData.h"
#include "game/level/board/LevelView.h"
#include "game/level/flow/LevelController.h"
#include "game/level/rules/LevelPieceUtil.h"
#include "harness/Attempt.h"
#include "runtime/core/Text.h"
#include "runtime/storage/Files.h"
#include "runtime/value/Json.h"
#include "tools/levels/Elements.h"
#include "tools/levels/Sketch.h"

namespace {

constexpr size_t SPEAKERS = std::size(Sketch::LANGUAGES);

// Whether a box that the level did not begin with stands where tiles would have to pass.
bool isBelowNewBox(const LevelInstancePieces& pieces, Cell cell) {
    // A box counts within a triangle that widens upwards by a column a row: two rows up, it may be
    // two columns to the side. Any box on a belt counts as new, since it may have been carried
    // there.
    return std::ranges::any_of(pieces.vPieces(), [&](auto& piece) {
        const Cell box = piece->grid();
        return piece->isBox() && !piece->isRock() && box.y < cell.y && std::abs(box.x - cell.x) <= cell.y - box.y &&
               (pieces.level->getCell(box).piece.boxLayers == 0 || pieces.level->getCell(box).walker);
    });
}

void noteEmptyCells(const LevelInstancePieces& pieces, Playthrough& play) {
    int shutIn = 0;
    for (int y = 0; y < pieces.row; y++) {
        for (int x = 0; x < pieces.col; x++) {
            if (!pieces.level->getCell({x, y}).isBoard() || pieces.at({x, y})) continue;
            if (Elements::getsBoxes(*pieces.level) && isBelowNewBox(pieces, {x, y})) {
                shutIn++;
            } else {
                play.hasHole = true;
            }
        }
    }
    play.shutIn = std::max(play.shutIn, shutIn);
}

Playthrough watch(Robot& robot, const Value& file, const Terms& terms, int paidMoves) {
    auto& controller = LevelController::getInstance();
    Playthrough play{.terms = terms, .paidMoves = paidMoves};
    const auto note = [&] {
        const auto& level = *controller.currLevelModel;
        // Moves past LONGEST share the last entry of progress, which keeps the index in range.
        play.moves = std::min(int(level.usedWords.size()), Playthrough::LONGEST);
        for (size_t goal = 0; goal < level.vGoals.size() && play.moves > 0; goal++)
            play.progress.at(goal)[size_t(play.moves - 1)] = level.vGoals[goal].current;
    };
    // Refers to variables of this call, so the next watch must replace it before the robot plays
    // again.
    robot.afterWord = [&] {
        note();
        if (play.firstSight == 0) play.firstSight = play.leastSight = float(robot.sight);
        play.leastSight = std::min(play.leastSight, float(robot.sight));
        if (!controller.isLevelEnded) noteEmptyCells(*controller.view->levelPieces, play);
    };
    const auto attempt = Attempt::play(robot, LevelFile::numberOf(file), file, terms.moves - paidMoves, file["id"].toText());
    // With 20 moves, 5 of them paid, the attempt begins with 15, yet words and moves left must add
    // up to 20.
    if (attempt.words + attempt.movesLeft != terms.moves) throw std::runtime_error("the game gives other moves than were meant");
    note();  // the last tiles may have done something yet
    play.isStuck = attempt.isStuck;
    play.hasBurst = attempt.hasBurst;
    play.points = attempt.points;
    play.stars = attempt.stars;
    return play;
}

}

// Lies in memory that the tool and the robots share, so it has arrays of fixed size and must hold
// no pointer into one process's heap.
struct Crowd::Desk {
    struct Order {
        std::array<char, 6000> file;
        Terms terms;
        Robot::Skill skill;
        size_t language, first, end;  // of its plays
        int paidMoves;
        std::atomic<bool> isTaken;
    };
    uint64_t seed;
    size_t count;  // of orders
    std::array<Order, 5000> orders;
    std::array<Playthrough, 500000> plays;
};

Crowd::Crowd() {
    // Must be mapped before the first fork, as the robots inherit it. No constructor runs for the
    // Desk; the pages begin as zeros.
    auto* const memory = mmap(nullptr, sizeof(Desk), PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0);
    if (memory == MAP_FAILED) throw std::runtime_error("there is no memory for the plays");
    desk = static_cast<Desk*>(memory);
    // As many for each language.
    while (players.size() < std::thread::hardware_concurrency() || players.size() % SPEAKERS) players.push_back(hire(players.size()));
}

Crowd::~Crowd() {
    // A closed line ends the loop in work. Only after that can the wait below come to an end.
    for (const auto& player : players) close(player.line);
    for (const auto& player : players) waitpid(player.process, nullptr, 0);
    munmap(desk, sizeof(Desk));
}

Crowd::Player Crowd::hire(size_t number) {
    int ends[2];
    if (socketpair(AF_UNIX, SOCK_STREAM, 0, ends) != 0) throw std::runtime_error("there is no line to a robot");
    // Text still in the buffer would be copied into the robot and could be printed twice.
    std::cout.flush();
    const int process = fork();
    if (process < 0) throw std::runtime_error("there is no process for a robot");
    close(ends[process > 0]);
    if (process > 0) return {process, ends[0]};

    prctl(PR_SET_PDEATHSIG, SIGKILL);  // whoever stops the tool stops the robots
    // If a copy of another robot's line stayed open here, that robot would not notice the tool
    // closing it, and the destructor would wait for ever.
    for (const auto& other : players) close(other.line);
    try {
        work(number, ends[1]);
    } catch (const std::exception& error) {
        std::cout << error.what() << std::endl;
    }
    _exit(0);
}

// Until the line is closed.
void Crowd::work(size_t number, int line) {
    if (!std::freopen("/dev/null", "w", stderr)) throw std::runtime_error("the game can't be silenced");
    const size_t language = number % SPEAKERS;
    LevelPieceUtil::setWeight(LanguageData::LANGUAGE = Sketch::LANGUAGES[language]);
    Robot robot(Robot::middle);
    Files::storage /= std::to_string(number);
    Attempt::init(Sketch::LANGUAGES[language]);

    for (char sign; read(line, &sign, 1) == 1; send(line, &sign, 1, MSG_NOSIGNAL)) {
        for (auto& order : std::span(desk->orders).first(desk->count)) {
            // exchange gives the old value, so just one robot sees false and takes the order.
            if (order.language != language || order.isTaken.exchange(true)) continue;
            robot.skill = order.skill;
            const auto file = Json::read(order.file.data());
            for (size_t play = order.first; play < order.end; play++) {
                // Seeds hang on the place of the play, not on the robot that takes it: with seed
                // 1, play 7 gets 2^32 + 14 for the game and 2^32 + 15 for the dice.
                Random::rules().seed((desk->seed << 32) + 2 * play);
                robot.dice.seed((desk->seed << 32) + 2 * play + 1);
                desk->plays[play] = watch(robot, file, order.terms, order.paidMoves);
            }
        }
    }
}

void Crowd::play(const std::vector<Job>& jobs, uint64_t seed) {
    desk->seed = seed;
    desk->count = 0;
    size_t plays = 0;
    for (const auto& job : jobs) {
        const auto text = Json::write(LevelFile::withTerms(job.file, job.terms));
        auto& order = *new (&desk->orders.at(desk->count++))
                          Desk::Order{{}, job.terms, job.skill, job.language, plays, plays + size_t(job.plays), job.paidMoves, false};
        text.copy(order.file.data(), order.file.size() - 1);
        while (plays < order.end) desk->plays.at(plays++) = {};
    }

    char sign = 0;
    for (const auto& player : players) send(player.line, &sign, 1, MSG_NOSIGNAL);
    for (size_t number = 0; number < players.size(); number++) {
        auto& player = players[number];
        if (read(player.line, &sign, 1) == 1) continue;
        waitpid(player.process, nullptr, 0);
        // The line becomes -1 because the system may give its number to the new line, and the new
        // robot closes the lines of all players it finds.
        close(std::exchange(player.line, -1));
        player = hire(number);
    }

    for (size_t i = 0; i < jobs.size(); i++) {
        const auto& order = desk->orders[i];
        for (const auto& play : std::span(desk->plays).subspan(order.first, order.end - order.first)) {
            // Plays are blanked beforehand, and one robot fills an order from first to end, so
            // nothing follows the first blank one.
            if (play.terms.moves == 0) {
                if (order.isTaken) std::cout << "a robot has broken down on level " << LevelFile::numberOf(jobs[i].file) << std::endl;
                break;
            }
            jobs[i].tally->plays[order.language].push_back(play);
            movesPlayed += play.moves;
        }
    }
}
