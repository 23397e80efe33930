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

    static void report(const std::string& what, double value, const char* unit, double budget = 0) {
        std::printf("%-50s %9.2f %s", what.c_str(), value, unit);
        if (budget > 0) std::printf("   (budget %g)", budget);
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
