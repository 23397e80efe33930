#pragma once
#include "runtime/core/CallList.h"

// Whether the game is online.
class DeviceNetController : public Owner {
public:
    static DeviceNetController& getInstance();

    void init();

    // At this moment.
    bool hasInternet() const;
    bool isWifi() const;
    CallList<> onReconnect;

private:
    void onChange(bool isReachable);
};
