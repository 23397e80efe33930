#pragma once
#include "runtime/value/Value.h"

class LanguageModel;

// Chooses the language and its texts.
class LanguageController : public Owner {
public:
    static LanguageController& getInstance() { return single<LanguageController>(); }

    // Takes codes such as "pt_BR"; whatever the game doesn't speak becomes English. Loads nothing.
    void setLanguage(std::string language);

    // From now on the texts come from `table`; without one, from the built-in Portuguese one.
    void setData(const Value& table = {});

    Ref<LanguageModel> model;
};
