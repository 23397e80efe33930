#pragma once
#include <list>
#include <memory>

#include "base/net/RequestError.h"
#include "base/net/SyncData.h"
#include "runtime/core/CallList.h"
#include "runtime/time/Calls.h"

// Keeps calls until the server has answered them, and sends them oldest first. Each has a key that goes with every attempt, so that the
// server counts it once.
//
// A new row first lies in the key-value store, where it is saved in one write with the gold or the item that it tells of. Then it moves to
// the table, and only then is it sent. Changes of what an account owns keep their order, unless the server fails again and again on one
// of them, and wait until the server confirms them, however long it refuses. Reports travel beside them and hold none of them up. One
// that isn't answered goes behind the others.
class SyncController : public Owner {
public:
    static SyncController& getInstance() { return single<SyncController>(); }

    void init(DatabaseManager& database);

    // From now on the server knows whose calls these are: that account's rows go out, with this token where they carry one.
    void open(const std::string& account, const Value& token);
    void close();
    const std::string& getOpenAccount() const { return openAccount; }

    struct Call {
        std::string account;    // empty for a guest
        bool isChange = false;  // of what the account owns
        std::string service;    // "object/save" is a remoting call, "Facebook.gift_send" one by HTTP
        Value parameters;
    };
    // Stores a call and sends it as soon as it can. `then` hears the reply if the first try gets one, else `otherwise` hears why not.
    void send(const Call& call, const OnReply& then = {}, const OnError& otherwise = {});
    // Keeps a call that has failed under this key, for the next replay.
    void store(const Call& call, const std::string& key);

    // Starts a replay. Changes go on while they are answered, reports while they are confirmed.
    void flushData();

    struct Answer {
        std::string key, service;
        Value parameters, reply;
    };
    // Every answer that ends a call, also one of an earlier run. After a kill it can come twice: its key tells.
    CallList<const Answer&> onAnswer;

    bool hasChanges(std::string_view account) const;
    // Whether changes of the open account wait though none is under way.
    bool isStuck() const { return hasChanges(openAccount) && !changes.request; }
    CallList<> onSettled;  // the server has answered the open account's last change

    // Taken when the server is asked for an account's record. The record has all that happened on this device if, when it comes, the
    // stamp is still current: no change of the account is waiting, and none was made or answered since.
    using Stamp = int;
    Stamp getStamp() const { return changeCount; }
    bool isCurrent(Stamp stamp, std::string_view account) const { return stamp == changeCount && !hasChanges(account); }

private:
    struct Entry {
        SyncData::Row row;
        bool isInTable = false;
        std::optional<Value> parameters = {};  // until its first try: as they were given, with dates
        OnReply then = {};
        OnError otherwise = {};
        int faults = 0;  // of the server, on this change
    };
    // Changes or reports: one of each is under way at most.
    struct Lane {
        const bool isForChanges;
        Ref<Owner> request = {};
        bool isWanted = false;  // a replay was asked for that has not begun
    };

    bool readTable();
    Entry& add(const Call& call, const std::string& key);
    void goOnWhenSaved();
    void onSaved();
    void run(Lane& lane);
    void sendNext(Lane& lane);
    void onReply(Lane& lane, const Answer& answer);
    void onFailure(Lane& lane, const std::string& key, const RequestError& error);
    void putLast(const std::string& key);
    void dismissCallers(const Lane& lane, const RequestError& error);
    std::list<Entry>::iterator find(const std::string& key);
    std::list<Entry>::iterator findNext(const Lane& lane);
    void remove(std::list<Entry>::iterator entry);

    DatabaseManager* database = nullptr;
    std::unique_ptr<SyncData> data;  // none until its table has been read
    TimedCall nextTry;
    std::list<Entry> entries;          // all rows, oldest first
    std::vector<std::string> removed;  // keys whose rows have yet to leave the table, or their place in it
    bool isWaitingForDisk = false;
    Lane changes{true}, reports{false};
    std::string openAccount;
    Value token;
    int changeCount = 0;  // changes made, and changes answered
};
