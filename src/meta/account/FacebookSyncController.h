#pragma once
#include "runtime/core/Callback.h"

// After a sign-in by a button, tells the server all that was reached on this device.
class FacebookSyncController : public Owner {
public:
    static FacebookSyncController& getInstance() { return single<FacebookSyncController>(); }

    // Behind the loading indicator. The callback comes with any reply; without one, cancel() ends the wait.
    void syncData(const Callback& callback);
    void cancel();

    // For developers: fills the device's store with a game that was played up to that level.
    static void generateData(int maxLevel);

private:
    Ref<Owner> upload;  // while it is under way
};
