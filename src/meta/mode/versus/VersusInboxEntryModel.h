#pragma once
#include <string>

// A challenge as a row of the inbox needs it.
struct VersusInboxEntryModel {
    std::string entryType;  // a VersusInboxEntryType
    std::string friendName;
    std::string entryID;         // of the challenge
    std::string userFacebookID;  // the friend's, in the social network
    int levelID = 0;
    std::string friendID;  // on the game server; never read
    bool canRematch = false;
    bool checked = false;  // the player has read it
};
