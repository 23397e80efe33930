#pragma once
#include <condition_variable>
#include <deque>
#include <functional>
#include <mutex>
#include <thread>

// A thread that draws and unpacks pictures while the game goes on. It works in the order in which it is asked, and shares nothing with the
// game that either of them changes.
//
// There is one while the window plays. Without it, as in tests, run() does the work and calls `then` before it returns.
class Worker {
public:
    Worker();
    ~Worker();  // leaves the rest undone

    // Calls `then` on the game's thread, on a later step.
    static void run(std::function<void()> work, std::function<void()> then);
    // Calls `then` on the game's thread when all earlier jobs are done.
    static void whenDone(std::function<void()> then) {
        run([] {}, std::move(then));
    }
    // Returns a function to call every step: true once all pictures that are needed now are drawn. Live clips ask for theirs when they are
    // first painted, so the first call returns false.
    static std::function<bool()> catchUp();

    // Waits until all jobs are done. The next step calls their `then`.
    void finish();

private:
    struct Job {
        std::function<void()> work, then;
    };
    void work(const std::stop_token& end);

    static inline Worker* current = nullptr;

    std::mutex lock;
    std::condition_variable_any news;
    std::deque<Job> jobs;  // the first one is being done
    std::jthread thread;
};
