/*
 * Runs the level tools from the command line: the first word chooses what to do, and an optional
 * "season" and a choice of levels follow. Playing the words of the day needs no road or writer and
 * branches off early; the other tasks share one tuner and one folder of levels. Storage lies in a
 * temporary folder that is removed at the end.
 */
#include <algorithm>
#include <iostream>

#include "engine/device/Settings.h"
#include "runtime/core/Text.h"
#include "runtime/storage/Files.h"
#include "tools/levels/Checker.h"
#include "tools/levels/Report.h"
#include "tools/levels/Season.h"
#include "tools/levels/Tuner.h"
#include "tools/levels/WordLevels.h"

namespace {

// Takes numbers and ranges in the order given: "3,10-12" gives 3, 10, 11, 12. A range that runs
// backwards gives nothing, and text that is no number throws, which ends the program with a
// message.
std::vector<int> readLevels(const std::string& text) {
    std::vector<int> levels;
    for (const auto& part : Text::split(text, ",")) {
        const auto ends = Text::split(part, "-");
        for (int level = std::stoi(ends.front()); level <= std::stoi(ends.back()); level++) levels.push_back(level);
    }
    return levels;
}

void print(const Value& file) {
    std::cout << file["number"].toText() << "  " << file["description"].toText() << "\n";
    for (const auto& goal : file["goals"].list())
        std::cout << "  " << goal["amount"].toInt() << " " << goal["type"].toText() << goal["char"].toText();
    std::cout << "  in " << file["challenge_value"].toInt() << "\n";
    for (const auto& row : file[file.has("layout") ? "layout" : "layout_en"].list()) {
        for (const auto& cell : row.list()) {
            auto code = cell.toText();
            if (code == "x") code = " ";
            if (code == "0") code = "·";
            // Each cell is six wide, and a long code still gets one space before it: "A" has five,
            // a code of five or more has one.
            std::cout << std::string(6 - std::min<size_t>(Text::length(code), 5), ' ') << code;
        }
        std::cout << "\n";
    }
    std::cout << "\n";
}

int run(int count, char** words) {
    const auto home = Settings::programFolder().parent_path().parent_path();
    std::filesystem::current_path(home);  // the robots look for the package there
    const std::string wish = count > 1 ? words[1] : "";
    // 70 plays are ten on each weekday's level. At least one is needed, as the report divides by
    // the number of plays.
    if (wish == "words") return !WordLevels::report(home / "assets", count > 2 ? std::max(std::stoi(words[2]), 1) : 70);
    const bool isSeason = count > 2 && std::string_view(words[2]) == "season";
    // After "season" the choice of levels moves one word on.
    const int place = isSeason ? 3 : 2;
    const std::string which = count > place ? words[place] : isSeason ? Text::join(Season::FIRST, "-", Season::LAST) : "1-2000";
    const auto table = home / "tools/levels" / (isSeason ? "report-season.txt" : "report.txt");
    const auto levels = which == "failing" ? Report::failing(table) : readLevels(which);

    Road road(home / "tools/levels/designs");
    if (isSeason) road.takeSeason(home / "tools/levels/designs");
    const Writer writer(home / "tools/levels/designs");
    const auto folder = isSeason ? home / "assets/json/levels" / Season::FOLDER : home / "assets/json/levels";
    // The tuner keeps references to road and writer, so both must outlive it, and the road takes
    // the season before.
    Tuner tuner(road, writer, folder);
    if (wish == "check") {
        int bad = 0;
        for (const int level : levels) {
            try {
                // A level that breaks a rule is counted and the check goes on; other exceptions
                // end the run.
                Checker::checkFile(LevelFile::pathOf(folder, level));
            } catch (const LevelError& error) {
                std::cout << error.what() << "\n";
                bad++;
            }
        }
        std::cout << levels.size() - size_t(bad) << " of " << levels.size() << " levels are fine\n";
        return bad > 0;
    }
    if (wish == "draw") {
        for (const int level : levels) {
            if (LevelFile::isByHand(LevelFile::pathOf(folder, level))) continue;
            // Writes no level file. Boards drawn earlier in this run count as neighbours, so a
            // level may get another board when it is drawn alone.
            if (const auto file = tuner.sketch(level); !file.isNull()) print(file);
        }
    } else if (wish == "show") {
        for (const int level : levels) print(Checker::checkFile(LevelFile::pathOf(folder, level)));
    } else if (wish == "report") {
        Report::renew(table, folder, levels);
    } else if (wish == "make" || wish == "tune") {
        // "make" draws new boards, "tune" goes on from those in the files.
        tuner.tune(levels, wish == "make");
    } else {
        std::cerr << "See the first lines of tools/level.\n";
        return 1;
    }
    return 0;
}

}

int main(int count, char** words) try {
    Files::package = Settings::programFolder().parent_path() / "package";
    std::string folder = std::filesystem::temp_directory_path() / "levels-XXXXXX";
    // mkdtemp puts the real name into the string itself, so the cleaner must take its copy
    // afterwards. On an exception the cleaner is destroyed before the handler below runs.
    Files::storage = mkdtemp(folder.data());
    struct Cleaner {
        std::string folder;
        ~Cleaner() { std::filesystem::remove_all(folder); }
    } cleaner{folder};
    return run(count, words);
} catch (const std::exception& error) {
    std::cerr << error.what() << "\n";
    return 1;
}
