/*
 * Lets robots play levels many times in several languages and prints a table of how it went. The
 * wish is read from the words, the level files are checked, and then play forks a process for each
 * language, which forks its players in turn. The players write their records into memory shared
 * with the parent, each play into a slot of its own, so no lock is needed. When all have ended,
 * the parent copies the records out, and report boils them down to shares and medians. Errors go
 * to standard output, as stderr is silenced.
 */
#include <sys/mman.h>
#include <sys/wait.h>
#include <unistd.h>

#include <cmath>
#include <ctime>
#include <iostream>
#include <numeric>
#include <thread>

#include "base/language/LanguageData.h"
#include "engine/device/Settings.h"
#include "game/level/flow/LevelUtil.h"
#include "game/level/rules/LevelDesign.h"
#include "game/level/rules/LevelPieceUtil.h"
#include "harness/Attempt.h"
#include "harness/Robot.h"
#include "runtime/core/Text.h"
#include "runtime/storage/Files.h"
#include "runtime/value/Json.h"

namespace {

constexpr const char* ALL_LANGUAGES[] = {"en", "pt", "es", "fr", "de"};

struct Wish {
    std::vector<int> levels;
    std::vector<std::string> languages{std::begin(ALL_LANGUAGES), std::end(ALL_LANGUAGES)};
    Robot::Skill skill = Robot::middle;
    int plays = 100;
};

// Words come in pairs of name and value, so a name at the very end is refused. Repeated --levels
// add up, while for the other options the last one counts.
Wish readWish(int count, char** words) {
    Wish wish;
    const auto refuse = [](const std::string& reason) { throw std::runtime_error(reason + "\nSee the first lines of tools/robot."); };
    for (int i = 1; i < count; i++) {
        const std::string name = words[i];
        if (i + 1 == count) refuse(name + " wants a value");
        const std::string value = words[++i];
        if (name == "--levels") {
            for (const auto& part : Text::split(value, ",")) {
                const auto ends = Text::split(part, "-");
                // 1-3,7 gives 1, 2, 3 and 7: a part without a dash is its own first and last.
                for (int level = Value(ends.front()).toInt(); level <= Value(ends.back()).toInt(); level++) wish.levels.push_back(level);
            }
        } else if (name == "--plays") {
            wish.plays = Value(value).toInt();
            if (wish.plays < 1) refuse("nobody plays " + value + " times");
        } else if (name == "--language") {
            if (std::ranges::find(ALL_LANGUAGES, value) == std::end(ALL_LANGUAGES)) refuse("nobody speaks " + value);
            wish.languages = {value};
        } else if (name == "--skill") {
            const std::string_view skills[] = {"weak", "middle", "strong"};
            const auto* const skill = std::find(std::begin(skills), std::end(skills), value);
            if (skill == std::end(skills)) refuse("nobody is " + value);
            // The place in skills is cast to the enum, so the two must keep the same order.
            wish.skill = Robot::Skill(skill - skills);
        } else {
            refuse("what is " + name + "?");
        }
    }
    if (wish.levels.empty()) refuse("which levels?");
    return wish;
}

struct Record : Attempt {
    double milliseconds = -1;  // of work; below 0 when it never came to its end
};

// A file that can't be played is refused here, with the reason, and not by each robot.
Value fileOf(int level) try {
    const auto id = std::to_string(level);
    const auto text = Files::read(Files::package / LevelUtil::getLevelFile(id));
    if (!text) throw LevelError("there is no such file");
    const auto file = Json::read(*text, Json::Strictness::lenient);
    LevelDesign::read(id, file);
    return file;
} catch (const std::runtime_error& error) {
    throw std::runtime_error(Text::join("level ", level, ": ", error.what()));
}

// Plays on all cores. The game's services are one to a process, so each language has a process of its own, and each of its players, too.
// The plays of a level stand side by side, those of one language together.
std::vector<std::vector<Record>> play(const Wish& wish, const std::vector<Value>& files) {
    const size_t plays = size_t(wish.plays), all = files.size() * wish.languages.size() * plays;
    // Shared and anonymous, so what the children write after fork is seen here. Records must stay
    // plain values: a pointer into a child's memory would mean nothing to the parent.
    auto* const records =
        static_cast<Record*>(mmap(nullptr, all * sizeof(Record), PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0));
    std::uninitialized_fill_n(records, all, Record());

    const auto inProcess = [](const auto& work) {
        if (fork() != 0) return;
        int result = 0;
        try {
            work();
        } catch (const std::exception& error) {
            std::cout << error.what() << std::endl;
            result = 1;
        }
        // Ends the child here, or it would go on with the parent's code. _exit also leaves the
        // copied exit handlers and stdio buffers alone.
        _exit(result);
    };
    const auto waitForAll = [] {
        int state, bad = 0;
        while (wait(&state) > 0) bad += state != 0;
        if (bad) throw std::runtime_error("a robot has broken down");
    };
    // Text still in the buffer would be copied into every child and could be printed more than
    // once.
    std::cout.flush();
    for (size_t speaker = 0; speaker < wish.languages.size(); speaker++) {
        inProcess([&] {
            const auto& language = LanguageData::LANGUAGE = wish.languages[speaker];
            LevelPieceUtil::setWeight(language);
            Robot robot(wish.skill);
            // 16 cores and 5 languages give 3 players each; where the number of cores is unknown
            // and reads 0, there is still one.
            const size_t players = std::max<size_t>(1, std::thread::hardware_concurrency() / wish.languages.size());
            for (size_t player = 0; player < players; player++) {
                inProcess([&] {
                    Files::storage /= Text::join(language, player);
                    Attempt::init(language);
                    for (size_t i = 0; i < files.size() * plays; i++) {
                        // Players take turns: of 3, player 1 gets plays 1, 4, 7 and so on. The
                        // seeds depend on the play alone, so neither the number of cores nor the
                        // language changes them.
                        if (i % players != player) continue;
                        Random::rules().seed(i);
                        robot.dice.seed(i);
                        const auto begin = std::clock();
                        // By level, then language, then play: with 100 plays and 5 languages, play
                        // 250 of speaker 1 is level 2's play 50, in slot (2 * 5 + 1) * 100 + 50 =
                        // 1150.
                        auto& record = records[((i / plays) * wish.languages.size() + speaker) * plays + i % plays];
                        const size_t level = i / plays;
                        static_cast<Attempt&>(record) = Attempt::play(robot, wish.levels[level], files[level]);
                        record.milliseconds = 1000.0 * double(std::clock() - begin) / CLOCKS_PER_SEC;
                    }
                });
            }
            // wait sees a process's own children only, so each language waits for its players and
            // passes a failure up by its exit status.
            waitForAll();
        });
    }
    waitForAll();

    std::vector<std::vector<Record>> result;
    for (size_t level = 0; level < files.size(); level++) {
        const auto* const first = records + level * wish.languages.size() * plays;
        result.emplace_back(first, first + wish.languages.size() * plays);
    }
    munmap(records, all * sizeof(Record));
    return result;
}

// The value below which that share of all lies.
double quantile(std::vector<double> values, double share) {
    if (values.empty()) return 0;
    // Half of 4 values is place 2, the third smallest; the minimum keeps a share of 1 on the last
    // value.
    const auto place = values.begin() + long(std::min(share * double(values.size()), double(values.size()) - 1));
    std::nth_element(values.begin(), place, values.end());
    return *place;
}

template <class Field>
std::vector<double> collect(const std::vector<Record>& records, Field field, bool onlyWon = true) {
    std::vector<double> values;
    for (const auto& record : records) {
        if (record.isWon || !onlyWon) values.push_back(double(record.*field));
    }
    return values;
}

double shareWon(std::span<const Record> records) {
    return double(std::count_if(records.begin(), records.end(), [](auto& record) { return record.isWon; })) / double(records.size());
}

void report(const Wish& wish) {
    std::vector<Value> files;
    for (const int level : wish.levels) files.push_back(fileOf(level));
    std::printf("level   won %%");
    for (const auto& language : wish.languages) std::printf("%5s", language.c_str());
    std::printf("   moves left   points  stars   stuck %%  burst %%  letters   ms a play\n");
    const auto results = play(wish, files);
    for (size_t i = 0; i < results.size(); i++) {
        const auto& records = results[i];
        std::printf("%5d %7.0f", wish.levels[i], 100 * shareWon(records));
        // Follows the order of the slots in play: with 100 plays, speaker 2 has records 200 to
        // 299.
        for (size_t speaker = 0; speaker < wish.languages.size(); speaker++)
            std::printf("%5.0f", 100 * shareWon(std::span(records).subspan(speaker * size_t(wish.plays), size_t(wish.plays))));
        const auto share = [&](bool Attempt::*field) {
            return 100 * double(std::count_if(records.begin(), records.end(), [&](auto& record) { return record.*field; })) /
                   double(records.size());
        };
        const auto sum = [&](int Attempt::*field) {
            const auto values = collect(records, field, false);
            return std::accumulate(values.begin(), values.end(), 0.0);
        };
        // Moves, points and stars are medians of the won plays, 0 if none was won; time is the
        // median of all. The 1.0 keeps a run without words from dividing by zero.
        std::printf("%13.0f %8.0f %6.0f %9.1f %8.1f %8.2f %11.2f\n", quantile(collect(records, &Record::movesLeft), 0.5),
                    quantile(collect(records, &Record::points), 0.5), quantile(collect(records, &Record::stars), 0.5),
                    share(&Attempt::isStuck), share(&Attempt::hasBurst), sum(&Attempt::letters) / std::max(sum(&Attempt::words), 1.0),
                    quantile(collect(records, &Record::milliseconds, false), 0.5));
    }
}

}

int main(int count, char** words) try {
    if (!std::freopen("/dev/null", "w", stderr)) throw std::runtime_error("the game can't be silenced");
    const auto wish = readWish(count, words);
    Files::package = Settings::programFolder().parent_path() / "package";
    // mkdtemp writes the real name over the Xs in folder itself, so clean removes the right one.
    std::string folder = std::filesystem::temp_directory_path() / "robot-XXXXXX";
    Files::storage = mkdtemp(folder.data());
    const auto clean = [&] { std::filesystem::remove_all(folder); };
    try {
        report(wish);
    } catch (...) {
        clean();
        throw;
    }
    clean();
} catch (const std::exception& error) {
    std::cout << error.what() << "\n";
    return 1;
}
