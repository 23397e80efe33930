#pragma once
#include <sys/mman.h>

#include <algorithm>
#include <cstdio>
#include <ctime>
#include <fstream>
#include <string>
#include <vector>

// Something to measure. Each file here has its own: static const Bench windows("windows", [] { … });
struct Bench {
    Bench(const char* name, void (*run)()) { all().push_back({name, run}); }

    static std::vector<std::pair<std::string, void (*)()>>& all() {
        static std::vector<std::pair<std::string, void (*)()>> list;
        return list;
    }

    // Milliseconds that a screen of 60 pictures a second waits for the next one.
    static constexpr double FRAME = 16.7;

    // One line; with a budget it says how much of that is used, and ends in "ok" or "over".
    enum Budget { atMost, atLeast };
    static void report(const std::string& what, double value, const char* unit, double budget = 0, Budget kind = atMost) {
        std::printf("%-52s %9.2f %-5s", what.c_str(), value, unit);
        const double used = kind == atMost ? value / budget : budget / value;
        if (budget > 0) std::printf(" budget %5g, used %4.2f  %s", budget, used, used <= 1 ? "ok" : "over");
        std::printf("\n");
        if (budget > 0 && !(used <= 1)) isOver() = true;
    }

    // Whether a budget has been missed, in this process or one that it has forked.
    static bool& isOver() {
        static void* const shared = mmap(nullptr, sizeof(bool), PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0);
        return *static_cast<bool*>(shared);
    }

    // Without a graphics card the driver paints in other threads, which is not counted.
    static double threadMilliseconds() { return read(CLOCK_THREAD_CPUTIME_ID); }
    static double realMilliseconds() { return read(CLOCK_MONOTONIC); }

    // What the process holds by itself, without the code of libraries. Without a graphics card, textures and screen are part of that.
    static double megabytes() {
        double size = 0, pages = 0, shared = 0;
        std::ifstream("/proc/self/statm") >> size >> pages >> shared;
        return (pages - shared) * 4096 / 1e6;
    }

    // The most that it has held at once since the last call, or since it began.
    static double peakMegabytes() {
        double peak = 0, pages = 0, shared = 0;
        std::ifstream status("/proc/self/status");
        for (std::string word; peak == 0 && status >> word;) {
            if (word == "VmHWM:") status >> peak;
        }
        std::ifstream("/proc/self/statm") >> pages >> pages >> shared;
        std::ofstream("/proc/self/clear_refs") << 5;  // the peak begins anew
        return (peak * 1024 - shared * 4096) / 1e6;
    }

    // How long the work takes in the middle of several tries.
    template <class Work>
    static double milliseconds(int tries, Work work) {
        std::vector<double> times;
        for (int i = 0; i < tries; i++) {
            const double begin = realMilliseconds();
            work();
            times.push_back(realMilliseconds() - begin);
        }
        std::sort(times.begin(), times.end());
        return times[times.size() / 2];
    }

private:
    static double read(clockid_t clock) {
        timespec time;
        clock_gettime(clock, &time);
        return double(time.tv_sec) * 1e3 + double(time.tv_nsec) / 1e6;
    }
};
