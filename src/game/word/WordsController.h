#pragma once
#include "game/word/WordsModel.h"
#include "runtime/core/Owner.h"

// Gives access to the words. They are in the dictionary from the start, so all that is said here of loading is done at once.
class WordsController : public Owner {
public:
    static WordsController& getInstance() { return single<WordsController>(); }

    WordsModel model;
    std::string language;        // of the last loadList
    bool isComplete = false;     // levels may begin
    bool isInitialized = false;  // the words are there
    bool listStartedLoad = false;
    bool verbsInit = false, verbsStarted = false;
    bool verbsFinished = false;  // never read

    // Takes the letter weights of the language; the first call also makes the words ready.
    void loadList();
    void complete() { isComplete = true; }
    void initVerbs(bool force = false);
    void onContentLoaderComplete(std::string_view content);

    // For the WordLists.
    bool initialDataComplete = false, setListDataSet = false;
    bool wordsLoaded = false;  // never read
    void setListData();
    void setData(std::string_view words, bool force = false);
    void addPlural(bool force = false);
    static std::string getMovie(std::string_view language, std::string_view type);
};
