/*
 * Runs queued jobs one by one on a second thread and posts each `then` to the game's steps. `lock`
 * guards the queue, and `news` wakes both the thread, when a job comes, and finish(), when one is
 * done.
 */
#include "runtime/display/Worker.h"

#include "runtime/time/Steps.h"

Worker::Worker() : thread([this](const std::stop_token& end) { work(end); }) { current = this; }

Worker::~Worker() {
    current = nullptr;
    thread.request_stop();
    thread.join();
}

void Worker::run(std::function<void()> work, std::function<void()> then) {
    if (!current) {
        work();
        return then();
    }
    {
        const std::scoped_lock locked(current->lock);
        current->jobs.push_back({std::move(work), std::move(then)});
    }
    current->news.notify_all();
}

std::function<bool()> Worker::catchUp() {
    return [isFirst = true, isDone = Ref<bool>()]() mutable {
        if (std::exchange(isFirst, false)) return !current;
        if (!isDone) {
            isDone = std::make_shared<bool>(false);
            // An empty job behind all that are queued so far; its `then` reports that they are
            // done.
            whenDone([isDone] { *isDone = true; });
        }
        return *isDone;
    };
}

void Worker::finish() {
    std::unique_lock locked(lock);
    news.wait(locked, [this] { return jobs.empty(); });
}

void Worker::work(const std::stop_token& end) {
    std::unique_lock locked(lock);
    while (news.wait(locked, end, [this] { return !jobs.empty(); }) && !end.stop_requested()) {
        auto& job = jobs.front();  // stays in its place however many follow
        locked.unlock();
        job.work();
        job.work = nullptr;  // with all that it held
        Steps::post(std::move(job.then));
        locked.lock();
        // Popped only after `then` is posted, so finish() can't return while a job runs or its
        // `then` is missing.
        jobs.pop_front();
        news.notify_all();
    }
}
