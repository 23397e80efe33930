#pragma once
#include "harness/Server.h"

// The game server as far as the game can tell: understands both forms of calls, and has a reply with every field that the game reads.
// Gold, items and points that it hears of go into its record.
// Http::carrier = make<StandInNetwork>(server.rule()) puts it behind the network, make<LoopbackServer>(server.rule()) on a port.
class GameServer {
public:
    struct Call {
        std::string service;
        Value parameters;  // of HTTP, they are all texts
        bool isRemoting = false;
    };
    std::vector<Call> calls;                                     // as they came
    std::vector<Value> callsOf(std::string_view service) const;  // their parameters

    GameServer();
    std::map<std::string, Value> replies;  // by service; "object/find" has one for each part that can be asked for
    // In place of Bruno alone: so many friends, who have all played every level. The first has done best, with 1000 points for each friend.
    void setFriends(int count);
    Value otherwise = Value::Object{{"success", "true"}};

    double delay = 0;                      // milliseconds to the reply; endless is silence
    std::map<std::string, double> delays;  // more of them, by service
    bool isGone = false;                   // nobody there
    std::string wrongBody;                 // in place of every reply

    ServerReply answer(const Http::Request& request);
    ServerRule rule() {
        return [this](const Http::Request& request) { return answer(request); };
    }

private:
    void keep(const Call& call);
    Value replyTo(const Call& call) const;
    Value getRanking(const Value& level) const;

    std::map<int, int> points;  // the player's best, by level
};
