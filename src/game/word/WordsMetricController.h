#pragma once
#include "runtime/value/Value.h"

// Tells the server which words the player found in each level.
class WordsMetricController : public Owner {
public:
    static WordsMetricController& getInstance() { return single<WordsMetricController>(); }

    // Begins a level. Words of the one before that were not sent yet go out first, under its number.
    void startTrack(int level);
    void addWord(std::string_view word);
    void send();

private:
    Value::List words;
    int level = 0;
    bool tracking = false;
};
