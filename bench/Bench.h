#pragma once
#include <algorithm>
#include <chrono>
#include <cstdio>
#include <string>
#include <vector>

// Something to measure. Each file here has its own: static const Bench windows("windows", [] { … });
struct Bench {
    Bench(const char* name, void (*run)()) { all().push_back({name, run}); }

    static std::vector<std::pair<std::string, void (*)()>>& all() {
        static std::vector<std::pair<std::string, void (*)()>> list;
        return list;
    }

    // One line; with a budget it says how much of that is used, and ends in "ok" or "over".
    enum Budget { atMost, atLeast };
    static void report(const std::string& what, double value, const char* unit, double budget = 0, Budget kind = atMost) {
        std::printf("%-52s %9.2f %-5s", what.c_str(), value, unit);
        const double used = kind == atMost ? value / budget : budget / value;
        if (budget > 0) std::printf(" budget %5g, used %4.2f  %s", budget, used, used <= 1 ? "ok" : "over");
        std::printf("\n");
    }

    // How long the work takes in the middle of several tries.
    template <class Work>
    static double milliseconds(int tries, Work work) {
        std::vector<double> times;
        for (int i = 0; i < tries; i++) {
            const auto begin = std::chrono::steady_clock::now();
            work();
            times.push_back(std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - begin).count());
        }
        std::sort(times.begin(), times.end());
        return times[times.size() / 2];
    }
};
