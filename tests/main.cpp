#include <gtest/gtest.h>
#include <pthread.h>
#include <sched.h>
#include <signal.h>
#include <sys/prctl.h>
#include <sys/wait.h>
#include <unistd.h>

#include <filesystem>
#include <iostream>
#include <map>
#include <thread>

#include "harness/WordSearch.h"
#include "runtime/storage/Files.h"
#include "runtime/vector/Clip.h"
#include "runtime/vector/ClipLibrary.h"
#include "tests/support/Leaks.h"

namespace {

constexpr int SECONDS_PER_TEST = 600;

struct Running {
    std::string name;
    std::FILE* output;  // thrown away unless it fails
};

std::vector<std::string> namesWith(std::string_view part) {
    std::vector<std::string> names;
    const auto& all = *testing::UnitTest::GetInstance();
    for (int i = 0; i < all.total_test_suite_count(); i++) {
        const auto& suite = *all.GetTestSuite(i);
        for (int j = 0; j < suite.total_test_count(); j++) {
            const auto name = std::string(suite.name()) + "." + suite.GetTestInfo(j)->name();
            if (name.find(part) != name.npos && name.find("DISABLED_") == name.npos) names.push_back(name);
        }
    }
    return names;
}

// Reads what many tests need and none changes, so that each finds it there.
void readAhead() {
    Files::package = "build/package";
    WordSearch::of("en");
    for (const auto* const clip : {"mcPondwickLogo", "mcPreloader", "mcLevelDetail", "mcDaily"}) ClipLibrary::app().create(clip);
    Files::package.clear();

    // Fonts are looked up by other threads, which a new process wouldn't have.
    const auto threads = [] { return std::distance(std::filesystem::directory_iterator("/proc/self/task"), {}); };
    for (int waits = 0; threads() > 1; waits++) {
        if (waits == 1000) throw std::runtime_error("no test can begin: a thread doesn't end");
        usleep(10'000);
    }
    Leaks::prepare();
}

// When a process first changes a page that it shares with its parent, every core that it has run on must hear of it. With all cores busy,
// that takes longer than the change of core has saved.
void stayOnThisCore() {
    cpu_set_t cores;
    CPU_ZERO(&cores);
    CPU_SET(sched_getcpu(), &cores);
    sched_setaffinity(0, sizeof(cores), &cores);
}

// The services of the game live as long as their process, so each test gets a new one. Made from this one, it needs no time to start.
std::pair<pid_t, Running> start(const std::string& name) {
    std::cout.flush();
    const Running test{name, std::tmpfile()};
    const pid_t process = fork();
    if (process != 0) return {process, test};

    stayOnThisCore();
    dup2(fileno(test.output), STDOUT_FILENO);
    dup2(fileno(test.output), STDERR_FILENO);
    alarm(SECONDS_PER_TEST);
    setenv("GTEST_FILTER", name.c_str(), 1);  // for a test that begins the program anew
    GTEST_FLAG_SET(filter, name);
    std::exit(RUN_ALL_TESTS());
}

std::string reason(int status) {
    if (!WIFSIGNALED(status)) return "failed";
    if (WTERMSIG(status) == SIGALRM) return "took longer than " + std::to_string(SECONDS_PER_TEST) + " s";
    return std::string("crashed: ") + strsignal(WTERMSIG(status));
}

// Waits for one of them. Whether it has passed.
bool finishOne(std::map<pid_t, Running>& running) {
    int status = 0;
    const auto test = running.extract(wait(&status)).mapped();
    if (status != 0) {
        std::cout << "\n== " << test.name << " " << reason(status) << "\n";
        std::rewind(test.output);
        for (int letter; (letter = std::fgetc(test.output)) != EOF;) std::cout.put(char(letter));
        std::cout.flush();
    }
    std::fclose(test.output);
    return status == 0;
}

int runApart(const std::vector<std::string>& names, size_t atOnce) {
    // Whatever a test has started ends with it, also when it is killed.
    pthread_atfork(nullptr, nullptr, [] { prctl(PR_SET_PDEATHSIG, SIGKILL); });

    readAhead();
    size_t failed = 0;
    std::map<pid_t, Running> running;
    for (auto next = names.begin(); next != names.end() || !running.empty();) {  // the long ones lie in app/ and come first
        if (next != names.end() && running.size() < atOnce) {
            running.insert(start(*next++));
        } else {
            failed += !finishOne(running);
        }
    }
    std::cout << names.size() << " tests, " << failed << " failed\n";
    return failed > 0;
}

}

// tests [NAME] runs all tests or those whose name contains NAME, as many at once as JOBS says. With a filter of GoogleTest it runs them in
// this process, for a debugger.
int main(int count, char** words) {
    GTEST_FLAG_SET(brief, true);
    testing::InitGoogleTest(&count, words);
    if (GTEST_FLAG_GET(list_tests) || GTEST_FLAG_GET(filter) != "*") return RUN_ALL_TESTS();

    const std::string part = count > 1 ? words[1] : "";
    const auto names = namesWith(part);
    if (names.empty()) {
        std::cerr << "No test has \"" << part << "\" in its name.\n";
        return 1;
    }
    const char* jobs = std::getenv("JOBS");
    return runApart(names, jobs ? size_t(std::max(1, std::atoi(jobs))) : std::thread::hardware_concurrency());
}
