/*
 * Judges a word by its last letter: "casa" is feminine in Portuguese and Spanish, masculine in the
 * other languages. An empty word counts as masculine.
 */
#include "base/language/LanguageGenderUtil.h"

#include "base/language/LanguageData.h"

bool LanguageGenderUtil::isMale(std::string_view word) {
    const bool hasGender = LanguageData::LANGUAGE == "pt" || LanguageData::LANGUAGE == "es";
    return !(hasGender && (word.ends_with('a') || word.ends_with('A')));
}
