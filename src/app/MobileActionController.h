#pragma once
#include <string>

#include "runtime/time/Calls.h"
#include "runtime/value/Value.h"

// Does what a link asks for that opened the game.
class MobileActionController : public Owner {
public:
    static constexpr std::string_view REDEEM = "redeem";  // a code, for a reward: …://redeem?id=SPRING

    static MobileActionController& getInstance() { return single<MobileActionController>(); }

    // Runs as soon as the map is there to show what comes of it: never during a level, nor before the game has started. A new action takes
    // the place of one that still waits.
    void create(std::string_view action, const Value& params);

private:
    void execute();
    void onRedeemed(const Value& reply);

    std::string action;
    Value params;
    TimedCall next;
};
