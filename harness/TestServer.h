#pragma once
#include <set>

#include "harness/Server.h"
#include "standin/server/GatewayCall.h"
#include "standin/server/LocalServer.h"

// The local server for tests, tools and benchmarks: it answers by run time, notes its calls, and can be slow, wrong, silent or gone.
// Its state lies in a folder of its own, so what a game has told it is still there when that game's process has been killed.
class TestServer {
public:
    TestServer();  // nobody plays yet, and there are no made-up people
    ~TestServer();
    TestServer(const TestServer&) = delete;

    // From now on the game has a network, this server, the store's stand-in and that of the social network, which knows the device's owner
    // by that name.
    void connect(const std::string& name = Person::DEFAULT_NAME);

    // The account of that person, to fill or to look at; made when it is new.
    Account account(const std::string& name = Person::DEFAULT_NAME);
    struct Seed {
        int level = 1;  // each one before it has two stars and `points`
        int points = 0;
        int gold = 0;
        int lives = Account::MOST_LIVES;
        std::map<std::string, int> items = {};
        bool wasConnected = true;     // has had the prize for the first sign-in
        bool hasDailyPrizes = false;  // else none is offered on the day of the first login, whatever its date
    };
    Account seed(const std::string& name, const Seed& seed);
    void addMadeUpPeople();  // those of the game
    ServerState& state();    // tables and content, at the game's date

    // Asks as that person, or without a name as a guest, past the game and past all that is set below. An HTTP status is {error, code}.
    Value call(const std::string& name, const std::string& service, Value parameters = {}, const std::string& key = "");

    std::vector<GatewayCall> calls;                              // of this process, as they came
    std::vector<Value> callsOf(std::string_view service) const;  // their parameters

    struct Faults {
        double clock = 0;                      // milliseconds that its clock is ahead of the device's
        double delay = 0;                      // milliseconds from acting to the reply; endless: the server acts, and never answers
        std::map<std::string, double> delays;  // more of them, by service
        int answersToLose = 0;                 // the server acts on so many calls, and the connection breaks before the reply
        bool isGone = false;                   // nobody there
        bool isSilent = false;                 // neither acts nor answers
        std::set<std::string> silent;          // the same, for these services
        std::string wrongBody;                 // in place of acting, for every request
        std::map<std::string, Value> replies;  // the same, by service; "user", "level", "friend" and "inventory" are parts of "object/find"
    } faults;

    ServerReply answer(const Http::Request& request);
    ServerRule rule() {
        return [this](const Http::Request& request) { return answer(request); };
    }

    const std::filesystem::path folder;

private:
    Date now() const;
    ServerReply replyTo(const GatewayCall& call, const Http::Request& request);

    LocalServer server;
};
