/*
 * Keeps the chosen language code and the table of texts in LanguageData, where other code reads
 * them.
 */
#include "language/LanguageController.h"

#include <algorithm>

#include "language/LanguageData.h"
#include "language/LanguageDefault.h"

void LanguageController::setLanguage(std::string language) {
    const auto& known = LanguageData::SUPPORTED_LANGUAGES;
    const auto code = language.substr(0, 2);
    // "pt_BR" is looked up as "pt". An unknown code falls back to "en", yet FULL_LANGUAGE still
    // keeps what was asked for.
    LanguageData::LANGUAGE = std::find(known.begin(), known.end(), code) == known.end() ? "en" : code;
    LanguageData::FULL_LANGUAGE = std::move(language);
}

void LanguageController::setData(const Value& table) {
    model = std::make_shared<LanguageModel>();
    model->deserialize(table.isNull() ? LanguageDefault::data() : table);
    // Published only after it has been filled, so nobody finds a half-read table here.
    LanguageData::DATA = model;
}
