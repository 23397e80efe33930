#pragma once
#include "runtime/core/Callback.h"
#include "runtime/value/Value.h"

struct DailyDealEvent;

// Infinite lives for a while. The server keeps them in the player's record, and the device for guests and for a start without the server.
class DailyDealController : public Owner {
public:
    static DailyDealController& getInstance() { return single<DailyDealController>(); }

    // From now on a DailyDealEvent buys the deal. Only the deal button calls this.
    void init();

    // `type` is of DailyDealData. `then` hears the deal that the server has confirmed, or an empty text.
    void activateDeal(std::string_view type, const CallbackWith<const std::string&>& then = {});
    // For what the player has just paid or been given: the lives are infinite whatever the server answers.
    void receiveDeal(std::string_view type);

private:
    void onPurchase(const DailyDealEvent& event);
    void onPurchaseEnd(bool isBought);
    void onDealActivated(const Value& reply);
    void startInfiniteLives(std::string_view type);

    CallbackWith<const std::string&> callback;
};
