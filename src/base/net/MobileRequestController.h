#pragma once
#include "base/net/RequestError.h"

// What only phones ask of the server. These calls are sent once, and never stored: who waits for the reply also hears when there is none.
class MobileRequestController : public Owner {
public:
    static MobileRequestController& getInstance() { return single<MobileRequestController>(); }

    void init() { available = true; }
    bool available = false;

    void redeemCode(const Value& code, OnReply then, OnError otherwise);
    // `then` gets an object, which holds "error" when the purchase is not valid. Any other answer is a failure.
    void validateAndroidPurchase(std::string_view productId, std::string_view purchaseToken, OnReply then, OnError otherwise);
    void validateIOSPurchase(std::string_view receipt, OnReply then, OnError otherwise);
    // "Loading..." covers the screen meanwhile.
    void saveRating(std::string_view description, std::string_view email, OnReply then, OnError otherwise = {});
    void saveStarterPack();  // this one goes through the queue
    void saveLastAction(Value levelId, int index, std::string_view action);
    void gameAnalyticsRequest(const std::string& type, Value data, std::string_view platform, OnReply then);
};
