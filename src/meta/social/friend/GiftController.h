#pragma once
#include <string>
#include <vector>

#include "runtime/core/Callback.h"

struct GiftEvent;

// Turns lives for friends, and wishes for some, into requests in the social network. A guest has nobody to send them to.
class GiftController : public Owner {
public:
    static GiftController& getInstance() { return single<GiftController>(); }

    void init();

    void sendHeartGift(const std::string& facebookId, std::string_view giftType) { sendHeartGiftToList({facebookId}, giftType); }
    void sendHeartGiftToList(const std::vector<std::string>& facebookIds, std::string_view giftType, const Callback& onSent = {});
    void sendHeartNoReturnGift(const std::string& facebookId, std::string_view giftType);  // Gift::NOTHING sends nothing
    void requestHeartGift();                                                               // of whomever the player chooses

    // Notes on the device that the player has taken this request of the server's, which may list it a while longer. True the first time.
    static bool take(const std::string& requestID);
    static bool isTaken(const std::string& requestID);
    // One life more, up to five. The server counts it itself when it hears that the gift was taken.
    static void creditLife();

    // Asks the server again what has come for the player.
    void getReceivedList();

private:
    void onRequest(const GiftEvent& event);
    void onReturnRequest(const GiftEvent& event);
    void onSendGift(const GiftEvent& event);
    void onSendGiftList(const GiftEvent& event);
    void onRemoveGiftEntry(const GiftEvent& event);
};
