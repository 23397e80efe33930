#pragma once
#include "game/word/WordDayModel.h"

class WordDayController : public Owner {
public:
    static WordDayController& getInstance() { return single<WordDayController>(); }

    Ref<WordDayModel> model;  // none before the server has told the words

    void setData(const Value& record) {
        model = std::make_shared<WordDayModel>();
        model->deserialize(record);
    }
};
