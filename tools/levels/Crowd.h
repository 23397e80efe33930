#pragma once
#include <string>
#include <vector>

#include "tests/support/Attempt.h"
#include "tests/support/Robot.h"

// Robots that play levels on all cores, each in a process of its own: the game's services are one to a process.
class Crowd {
public:
    struct Job {
        int level;
        Value file;
    };
    struct Wish {
        Robot::Skill skill = Robot::middle;
        int plays = 20;  // of each level in each language
        bool hasBonus = false;
        uint64_t seed = 0;  // of the first play
    };
    // One list for each job: the plays of the first language, then those of the next, as Sketch::LANGUAGES has them.
    static std::vector<std::vector<Attempt>> play(const std::vector<Job>& jobs, const Wish& wish);
};
