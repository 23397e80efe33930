#pragma once
#include <string>

enum class InboxEntryType {
    INBOX_ENTRY_GIFT_REQUEST,             // a friend asks for a life
    INBOX_ENTRY_GIFT_RECEIVED,            // has sent one, and would like one back
    INBOX_ENTRY_GIFT_RECEIVED_NO_RETURN,  // has sent one back
    INBOX_LEVEL_UNLOCK_REQUEST,           // asks for help with a locked level
    // The inbox can show these, but nothing puts one in.
    INBOX_LEVEL_UNLOCK_REQUEST_ACCEPTED,
    INBOX_QUILLBROOK,  // our other games
    INBOX_BRACKENFORD,
};

// One thing that waits in the inbox.
struct InboxEntryModel {
    InboxEntryType entryType;
    std::string friendName;  // empty when the game doesn't know the sender
    std::string userFacebookID;
    std::string entryID;    // of Gift
    std::string requestID;  // the server's
    std::string levelID = "";
    bool checked = false;  // dealt with

    bool isCrossPromotion() const {
        return entryType == InboxEntryType::INBOX_QUILLBROOK || entryType == InboxEntryType::INBOX_BRACKENFORD;
    }
};
