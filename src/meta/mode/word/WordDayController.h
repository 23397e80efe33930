#pragma once
#include "meta/mode/word/WordDayModel.h"
#include "runtime/core/Owner.h"

class WordDayView;

// Has the words of the day, and keeps count of those that the player finds in their challenge.
class WordDayController : public Owner {
public:
    static WordDayController& getInstance() { return single<WordDayController>(); }

    Ref<WordDayModel> model;  // none before the server has told the words
    Ref<WordDayView> view;    // while it is open
    bool isCreated = false;   // the settings' invite button has been pressed; never read

    void init(bool loadData = true);  // asks the server for them
    void setData(const Value& record);

    // Whether it is one of them. In their challenge it counts as found.
    bool checkWord(const std::string& word);
    void reset();  // marks all words as not found

    void createView();
    void destroyView();

private:
    void onGetDayWordComplete(const Value& reply);
    void onSaveDayWordComplete(const Value& reply);
};
