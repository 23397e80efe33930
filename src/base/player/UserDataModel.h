#pragma once
#include <functional>

#include "base/player/FriendGiftsModel.h"
#include "base/player/TimedObject.h"

// Where a player can be in a level, as the server counts it.
struct UserLastActionData {
    int number;
    std::string_view action;
};
namespace UserLastAction {
constexpr UserLastActionData MAP{1, "map"};      // its window was opened
constexpr UserLastActionData PLAY{2, "play"};    // play was pressed there
constexpr UserLastActionData START{3, "start"};  // the level began
constexpr UserLastActionData LOST{4, "lost"};
constexpr UserLastActionData COMPLETE{5, "complete"};  // won
constexpr UserLastActionData CONTINUE{6, "continue"};  // tried again from the result
}

// All that is known of the player. Gold, the highest level, the daily reward and whether the player has ever paid are also saved on the
// device: change them through their setters.
class UserDataModel {
public:
    // From the server's record, or from the one that LocalData makes for a guest.
    void deserialize(const Value& record);
    void readHoldings(const Value& record);  // only gold, lives and the daily ladder

    std::string id = "0", facebookId = "0";  // "0" for a guest
    bool isGuest() const { return id == "0"; }
    std::string name, email, gender;
    std::string locale = "pt_br";
    std::string pic, bigPic;        // addresses of the player's picture
    std::vector<std::string> apps;  // the maker's other games that this player plays
    Date updateAt;                  // when the server last heard of the player; 1970 for a guest
    Date sessionStartedAt;          // the same; for a guest the start of the game
    int daysAway = 0;

    int coins = 0;  // gold bars
    void setCoins(int count);

    int maxLevel = 1;             // the highest that is open
    int prevLevel = 1;            // the same, before the last progress was shown
    int reachedLevel = 1;         // may lie beyond the last level that there is
    void setMaxLevel(int level);  // it never goes down on this device

    bool isPayingUser = false;
    void setPayingUser(bool paying);

    Value getAgeRange() const;  // {min, max}, where the social network has told it
    void setAgeRange(Value range);

    TimedObject hearts;
    bool hasInfiniteLives = false;
    void startInfiniteLives(Date end);  // bought on this device: they last until `end`, whatever a record says
    bool hasLife() const { return hearts.amount > 0 || hasInfiniteLives; }  // to play a level with

    // The daily reward: `days`, the step of the ladder from 1 to 5 (beyond it where an account's server counts on), and `received`, whether
    // today's is taken.
    Value getDaily() const;
    void setDaily(Value daily);
    void countDailyDays();  // by the device's clock, where the server has not counted them
    Date dailySpin;

    bool firstContinue = true;  // not used yet
    bool hasFacebookConnect = false;
    bool hasChallenge = true;     // never read
    bool valentinesSale = false;  // taken

    // Seasonal events that the player has finished.
    bool isEventComplete(std::string_view event) const { return eventProgress[event].toBool(); }
    void completeEvent(std::string_view event) { eventProgress.set(event, true); }

    // Since the application started.
    int wins = 0, losts = 0, plays = 0;
    std::string lastPlay = "n";  // "w" after a win; never read

    // The farthest step in the farthest level. False when the player has already been there.
    bool setLastAction(int level, const UserLastActionData& step);

    Ref<FriendGiftsModel> giftsModel;  // received; none before the server has told
    // `nameOf` tells a sender's name by the social id.
    void deserializeGiftsReceived(const Value& reply, const std::function<std::string(const std::string&)>& nameOf);

    std::string userSectionID() const;  // of the map, where the highest level lies
    bool isTutorial(int level) const { return level >= maxLevel - 1; }
    bool isATest() const { return facebookId.find_last_of("02468") + 1 == facebookId.size(); }  // one half of all players
    bool hasApp(std::string_view game) const { return std::find(apps.begin(), apps.end(), game) != apps.end(); }

private:
    void readHearts(const Value& record);
    void readDaily(const Value& daily);

    int lastActionLevel = 0, lastActionNumber = 0;
    Value eventProgress;
};
