/*
 * Lets a robot play each day's words in every language and prints one row per language. The parent
 * starts one child process for each, then waits for them, so languages run side by side and rows
 * come in the order in which they finish. A child answers only by its exit status.
 */
#include "tools/levels/WordLevels.h"

#include <sys/wait.h>
#include <unistd.h>

#include <iostream>

#include "base/language/LanguageData.h"
#include "game/level/rules/LevelPieceUtil.h"
#include "harness/Attempt.h"
#include "harness/Robot.h"
#include "runtime/core/Text.h"
#include "runtime/storage/Files.h"
#include "runtime/value/Json.h"
#include "tools/levels/Sketch.h"

namespace {

constexpr size_t WEEKDAYS = 7;

struct Score {
    int plays = 0, wins = 0, moves = 0;

    void add(const Attempt& attempt) {
        plays++;
        wins += attempt.isWon;
        moves += attempt.words;
    }
    // Rounds down: 36 wins of 70 give 51, 35 give 50, which is no longer enough for a good report.
    // Without plays it is 0.
    int percent() const { return 100 * wins / std::max(plays, 1); }
};

Value readJson(const std::filesystem::path& path) { return Json::read(Files::read(path).value_or("")); }

bool reportLanguage(const std::filesystem::path& assets, const std::string& language, int plays) {
    LanguageData::LANGUAGE = language;
    LevelPieceUtil::setWeight(language);
    Robot robot(Robot::middle);
    Files::storage /= language;
    Attempt::init(language);

    std::array<Score, WEEKDAYS> byLevel;
    Score all, hardest;
    Value hardestWords;
    const auto days = readJson(assets / "standin/words-of-the-day.json")[language];
    for (const auto& words : days.list()) {
        Score score;
        for (int play = 0; play < plays; play++) {
            // The count runs on from one day's words to the next: with 10 plays for each, the
            // second words begin on level_D4.
            const size_t weekday = size_t(all.plays) % WEEKDAYS;
            const auto file = readJson(assets / Text::join("json/levels/level_D", weekday + 1, ".json"));
            const auto attempt = Attempt::playDayWords(robot, file, words);
            for (auto* const each : {&score, &byLevel[weekday], &all}) each->add(attempt);
        }
        // The first words always pass, as nothing has been played before them; with equal shares
        // the earlier ones stay.
        if (hardest.plays > 0 && score.percent() >= hardest.percent()) continue;
        hardest = score;
        hardestWords = words;
    }

    auto row = Text::join(language, "  ", all.percent(), " % in ", all.moves / all.plays, " moves ");
    for (size_t day = 0; day < WEEKDAYS; day++) row += Text::join("  D", day + 1, " ", byLevel[day].percent());
    std::cout << Text::join(row, "   hardest: ", Json::write(hardestWords), " ", hardest.percent(), " %\n") << std::flush;
    return hardest.percent() > 50 && std::ranges::all_of(byLevel, [](auto& level) { return level.percent() > 50; });
}

}

// A process for each language: the game's services are one to a process.
bool WordLevels::report(const std::filesystem::path& assets, int plays) {
    for (const auto& language : Sketch::LANGUAGES) {
        const int process = fork();
        if (process < 0) throw std::runtime_error("there is no process for a robot");
        if (process > 0) continue;
        if (!std::freopen("/dev/null", "w", stderr)) _exit(1);
        // Leaving by _exit skips destructors, so the child does not remove the storage folder of
        // main while others still play. The result is turned round because status 0 means success.
        _exit(!reportLanguage(assets, language, plays));
    }
    bool isGood = true;
    // Ends when no child is left. One that was killed by a signal has a status other than 0 as
    // well, so it counts as bad.
    for (int status; wait(&status) > 0;) isGood = isGood && status == 0;
    return isGood;
}
