#pragma once
#include <map>
#include <set>

#include "runtime/time/Tween.h"

// Fills the WordLists from the resource "word", which has a text of lines under "WordListA" to "WordListZ".
class WordsMobile : public Owner {
public:
    static WordsMobile& getInstance() { return single<WordsMobile>(); }

    // Every language may be loaded again.
    void initLanguages() { loaded.clear(); }

    // Waits for the resource; once for each language. `bar` grows from nothing to its full width.
    void init(Callback done, Ref<Tweenable> bar = nullptr);
    void refreshBar();
    // Reads at once what is left, and lets the resource go.
    void finish();

    bool completed = false;     // all is read
    bool allCompleted = false;  // and in the lists

private:
    void wait();
    void readNext();
    void read(char letter);
    void storeNext();

    std::set<std::string> loaded;
    std::map<char, std::vector<std::string>> lists;
    Callback done;
    Ref<Tweenable> bar;
    int steps = 0;
    char letter = 'A';
};
