#pragma once
#include "meta/mode/versus/VersusModel.h"
#include "meta/social/friend/FriendModel.h"
#include "runtime/core/Callback.h"

class ServerWait;
class VersusView;

// Friend challenges: two friends play the same level with ten moves, and the higher score wins. The server keeps the challenges.
class VersusController : public Owner {
public:
    static VersusController& getInstance() { return single<VersusController>(); }

    using OnSaved = CallbackWith<const Value&>;  // is told the server's record of the challenge

    bool isActive = false;
    bool dataLoaded = false;  // the lists have come at least once
    VersusModel model;
    Ref<VersusView> versusView;  // the introduction, while it is open

    // Switches the mode on where the language and the server allow it, and asks for the lists.
    void loadData(const OnSaved& callback = {});
    void getChallenges();

    // The three ways into a level. The last two take a challenge of the lists.
    void challenge(const FriendModel& opponent);
    void answer(const std::string& challengeId);
    void rematch(const std::string& challengeId);

    // The level is over: saves its points and shows how the challenge stands. Without an answer, a notice and the map; without a network,
    // of which the player knows by now, only the map.
    void showResult(int score);
    // Calls back at most once, and only when the lists are fresh.
    void saveChallenge(int score, const OnSaved& callback);
    void createChallenge(int score, const OnSaved& callback);

    // Closes the windows that lead into a level.
    void destroy();

private:
    void requestChallengesComplete(const Value& reply);

    // What the ways into a level are made of.
    void clearChallenge();
    void setChallenge(std::string_view id) { currentChallenge = model.getChallenge(id); }
    void setLastChallenge(std::string_view id) { lastChallenge = model.getChallenge(id); }
    void loadFriend(const FriendModel& opponent) { lastFriend = opponent; }
    void setLevel(int level) { lastLevel = level; }
    void initGame();
    void playAgainst(const VersusItemModel& challenge, int level);
    void onLevelLoaded(bool isReady);
    void onChallengeSaved(const Value& reply);
    void openResult(const Value& record);
    void giveUp();

    OnSaved pending;
    Value challengeResponse;  // of the last save, until `pending` has had it
    Ref<ServerWait> saving;

    // The level that is to come.
    int lastLevel = 1;
    FriendModel lastFriend;
    std::optional<VersusItemModel> currentChallenge;  // which it answers
    std::optional<VersusItemModel> lastChallenge;     // whose rematch it is
    bool isLoading = false;
};
