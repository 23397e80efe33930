#pragma once
#include <functional>

#include "runtime/value/Value.h"

// Tells the server which words the player found in each level.
class WordsMetricController : public Owner {
public:
    static WordsMetricController& getInstance() { return single<WordsMetricController>(); }

    // Begins a level. Words of the one before that were not sent yet go out first, under its number.
    void startTrack(int level);
    void addWord(std::string_view word);
    void send();

    // Passes the message "Metrics/words" on to the server.
    using Sender = std::function<void(int level, const std::string& language, const Value::List& words)>;
    static inline Sender sendWordMetric = [](int, const std::string&, const Value::List&) {};

private:
    Value::List words;
    int level = 0;
    bool tracking = false;
};
