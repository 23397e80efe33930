#include "tools/levels/Crowd.h"

#include <sys/mman.h>
#include <sys/wait.h>
#include <unistd.h>

#include <atomic>
#include <iostream>
#include <memory>
#include <thread>

#include "game/level/rules/LevelPieceUtil.h"
#include "language/LanguageData.h"
#include "runtime/core/Random.h"
#include "runtime/core/Text.h"
#include "runtime/storage/Files.h"
#include "tools/levels/Sketch.h"

namespace {

void inProcess(const auto& work) {
    std::cout.flush();
    if (fork() != 0) return;
    int result = 0;
    try {
        work();
    } catch (const std::exception& error) {
        std::cout << error.what() << std::endl;
        result = 1;
    }
    _exit(result);
}

void waitForAll() {
    while (wait(nullptr) > 0) {}
}

template <class Thing>
std::span<Thing> share(size_t count) {
    auto* const memory = mmap(nullptr, count * sizeof(Thing), PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0);
    if (memory == MAP_FAILED) throw std::runtime_error("there is no memory for so many plays");
    std::uninitialized_value_construct_n(static_cast<Thing*>(memory), count);
    return {static_cast<Thing*>(memory), count};
}

}

std::vector<std::vector<Attempt>> Crowd::play(const std::vector<Job>& jobs, const Wish& wish) {
    if (jobs.empty()) return {};
    constexpr size_t SPEAKERS = std::size(Sketch::LANGUAGES);
    const size_t plays = size_t(wish.plays), ofLevel = SPEAKERS * plays;
    const auto attempts = share<Attempt>(jobs.size() * ofLevel);
    const auto next = share<std::atomic<size_t>>(SPEAKERS);  // the level that nobody of a language has taken yet

    const size_t copies = (std::thread::hardware_concurrency() + SPEAKERS - 1) / SPEAKERS;
    const auto doing = share<int>(SPEAKERS * copies);  // the level that each plays now
    for (size_t speaker = 0; speaker < SPEAKERS; speaker++) {
        inProcess([&] {
            if (!std::freopen("/dev/null", "w", stderr)) throw std::runtime_error("the game can't be silenced");
            const std::string language = LanguageData::LANGUAGE = Sketch::LANGUAGES[speaker];
            LevelPieceUtil::setWeight(language);
            Robot robot(wish.skill);
            for (size_t copy = 0; copy < copies; copy++) {
                inProcess([&] {
                    Files::storage /= Text::join(language, copy);
                    Attempt::init(language);
                    for (size_t job; (job = next[speaker]++) < jobs.size();) {
                        doing[speaker * copies + copy] = jobs[job].level;
                        for (size_t i = 0; i < plays; i++) {
                            const uint64_t seed = (wish.seed + i) * 5000 + uint64_t(jobs[job].level);
                            Random::rules().seed(seed);
                            robot.dice.seed(seed);
                            attempts[job * ofLevel + speaker * plays + i] =
                                Attempt::play(robot, jobs[job].level, jobs[job].file, wish.hasBonus);
                        }
                        doing[speaker * copies + copy] = 0;
                    }
                });
            }
            waitForAll();
        });
    }
    waitForAll();

    // Who has broken down has won nothing there.
    for (const int level : doing) {
        if (level) std::cout << "a robot has broken down on level " << level << std::endl;
    }

    std::vector<std::vector<Attempt>> result;
    for (size_t job = 0; job < jobs.size(); job++) {
        const auto mine = attempts.subspan(job * ofLevel, ofLevel);
        result.emplace_back(mine.begin(), mine.end());
    }
    munmap(attempts.data(), attempts.size_bytes());
    munmap(doing.data(), doing.size_bytes());
    munmap(next.data(), next.size_bytes());
    return result;
}
