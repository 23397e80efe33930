#pragma once
#include <vector>

#include "harness/Robot.h"
#include "tools/levels/Tally.h"

// Robots that play levels on all cores, each in a process of its own: the game's services are one to a process.
class Crowd {
public:
    Crowd();
    ~Crowd();

    struct Job {
        Value file;
        Terms terms;
        Robot::Skill skill;
        size_t language;
        int plays;
        Tally* tally;       // gets them
        int paidMoves = 0;  // those that are left of so many pay a bonus; without one the end is quicker
    };
    // Another seed gives other plays.
    void play(const std::vector<Job>& jobs, uint64_t seed);

    long movesPlayed = 0;

private:
    struct Desk;
    struct Player {
        int process, line;  // a byte down the line tells it of work, and a byte back that it is done
    };
    Player hire(size_t number);
    void work(size_t number, int line);

    Desk* desk;  // in memory that all processes share
    std::vector<Player> players;
};
