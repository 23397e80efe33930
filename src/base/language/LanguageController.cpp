/*
 * Settles the language in two steps: setLanguage() picks the code and the separator for numbers,
 * setData() swaps the table of texts. init() runs both, in this order, as the code names the file
 * to load. The results lie in the static fields of LanguageData and NumberUtil, where the rest of
 * the game reads them.
 */
#include "base/language/LanguageController.h"

#include <algorithm>

#include "base/language/LanguageData.h"
#include "base/language/LanguageDefault.h"
#include "engine/resource/JSONManager.h"
#include "engine/util/NumberUtil.h"
#include "runtime/core/Text.h"
#include "runtime/display/Container.h"
#include "runtime/value/Json.h"
#include "runtime/vector/ClipText.h"

void LanguageController::init(const std::string& language) {
    setLanguage(language);
    Value table;
    const auto& code = LanguageData::LANGUAGE;
    // Portuguese is built in, so no file is read: the table stays empty and setData() falls back
    // to the built-in texts.
    if (code != "pt") {
        try {
            // After a failed load the texts are Portuguese, but LANGUAGE and the separator stay
            // with the language that was chosen.
            table = JSONManager::load(Text::join("json/language/language_", code, ".json"), "LanguageData" + code);
        } catch (const Json::ReadError&) {
            // The loader has told the developers; the game goes on in Portuguese.
        }
    }
    setData(table);
}

void LanguageController::setLanguage(std::string language) {
    const auto& known = LanguageData::SUPPORTED_LANGUAGES;
    // The first two letters decide: "pt_BR" gives "pt", while "it" isn't among the five and gives
    // "en". The code is a copy, made before the full name is moved away.
    const auto code = language.substr(0, 2);
    LanguageData::LANGUAGE = std::find(known.begin(), known.end(), code) == known.end() ? "en" : code;
    LanguageData::FULL_LANGUAGE = std::move(language);
    // French puts a blank at which no line ends.
    NumberUtil::separator = LanguageData::LANGUAGE == "en" ? "," : LanguageData::LANGUAGE == "fr" ? "\u00a0" : ".";
}

// A fresh model each time, so no text of the previous language remains. Anything but an object,
// such as the empty value, brings the built-in table.
void LanguageController::setData(const Value& table) {
    LanguageData::DATA = std::make_shared<LanguageModel>();
    LanguageData::DATA->deserialize(table.isObject() ? table : LanguageDefault::data());
}

// Goes down through nested containers and sets size and colour on the texts it meets. Without a
// FORMAT nothing is touched.
void LanguageController::checkForeign(DisplayObject& texts) {
    if (!FORMAT) return;
    if (auto* const text = dynamic_cast<ClipText*>(&texts)) {
        text->setSize(FORMAT->size);
        text->setColor(FORMAT->color);
    } else if (const auto* const clip = dynamic_cast<Container*>(&texts)) {
        for (const auto& part : clip->children()) checkForeign(*part);
    }
}
