/*
 * Measures the longest step of the game after gold has changed, with the store on disk and a local
 * server that answers. The store, the account and the queue of changes are set up first, then 15
 * changes are made and the queue is given time to empty. The median of the longest steps is
 * reported.
 */
#include <unistd.h>

#include "base/net/GameRequestController.h"
#include "base/net/SyncController.h"
#include "base/player/UserDataController.h"
#include "bench/Bench.h"
#include "engine/device/Settings.h"
#include "engine/storage/SharedObjectPersist.h"
#include "engine/storage/States.h"
#include "harness/Folder.h"
#include "meta/account/FacebookSyncController.h"
#include "runtime/device/Device.h"
#include "standin/LocalCarrier.h"

// Gold comes for an account at the last level, whose store is the largest: two writes of the store and two of the queue follow.
static const Bench save("save", [] {
    const StorageFolder folder;
    Device::network = true;
    Settings::apiHost = LocalCarrier::HOST;
    Http::carrier = make<LocalCarrier>(folder.path / "server");
    SharedObjectPersist::getInstance().init("store");
    FacebookSyncController::generateData(2000);
    States::setData(States::USER_DATA_ID, "account");
    DatabaseManager database;
    auto& queue = SyncController::getInstance();
    queue.init(database);

    // Sleeps before each of 12 steps, so that work outside this thread can go on meanwhile. The
    // sleep itself is not timed.
    const auto longestStep = [] {
        double longest = 0;
        for (int step = 0; step < 12; step++) {
            usleep(Steps::STEP);
            longest = std::max(longest, Bench::milliseconds(1, [] { Steps::advance(1.0 / 60); }));
        }
        return longest;
    };
    GameRequestController::getInstance().saveToken(Person().token(), {}, {});
    // Its result is dropped: these steps let the work begun by the token pass before the
    // measurements.
    longestStep();
    queue.open("account", Person().token());

    std::vector<double> steps;
    for (int change = 0; change < 15; change++) {
        UserDataController::getInstance().changeCoinsAmount(10);
        steps.push_back(longestStep());
    }
    while (queue.hasChanges("account") && steps.size() < 30) steps.push_back(longestStep());
    // The loop above stops at 30 entries, which is 15 rounds of waiting after the 15 changes.
    // Changes that are still queued then make the figures worthless.
    if (queue.hasChanges("account")) throw std::runtime_error("the server has not answered");
    std::ranges::sort(steps);
    Bench::report("longest step after a change of gold, with the disk", steps[steps.size() / 2], "ms", 16);
    // Let go before the folder, in which the carrier keeps its server, is destroyed at the end of
    // the scope.
    Http::carrier = nullptr;
});
