#pragma once
#include "runtime/value/Value.h"

class ServerState;

// A player's account on the local server. It holds nothing itself: all is read from the database, and written to it at once.
class Account {
public:
    static constexpr char ID_PREFIX = 'u';
    static constexpr int MOST_LIVES = 5;
    static constexpr double RECHARGE_TIME = 30 * 60 * 1000;  // milliseconds for a life

    Account(ServerState& server, std::string socialId, Value madeUp = {})
        : socialId(std::move(socialId)), server(&server), madeUp(std::move(madeUp)) {}

    std::string socialId;  // the tables know the account by it
    std::string id() const { return ID_PREFIX + socialId; }
    std::string name() const { return get("name").toText(); }
    bool isMadeUp() const { return !madeUp.isNull(); }

    // The fields of the user record, such as "paying"; a date is {timeStamp}. The player's game is sent all of them.
    Value get(std::string_view field) const;
    void set(std::string_view field, const Value& value) const;
    Value fields() const;

    // Counts change by differences, and stay between 0 and their limit.
    int gold() const { return get("coins").toInt(); }
    void addGold(int difference) const;
    bool hasItem(std::string_view item) const { return !quantity(item).isNull(); }  // also one that is used up
    int itemCount(std::string_view item) const { return quantity(item).toInt(); }
    void addItem(std::string_view item, int difference) const;

    struct Lives {
        int count;
        Date since;  // when the next one began to come
    };
    Lives lives() const;  // with those that have come back by now
    void addLives(int difference) const;
    void addLives(int difference, Date when) const;  // for a change that the server hears of later

    int maxLevel() const { return get("max_level").toInt(1); }
    void reachLevel(int level) const;
    int stars(int level) const;
    int points(int level) const;
    void saveLevel(int level, int stars, int points) const;  // the best of each stays

private:
    Lives livesAt(Date when) const;
    Value quantity(std::string_view item) const;
    Value result(int level) const;

    ServerState* server;
    Value madeUp;  // the entry in people.json
};

// A date as the user record has it.
inline Value timeStamp(Date date) { return Value::Object{{"timeStamp", date.milliseconds}}; }
