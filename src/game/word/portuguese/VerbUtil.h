#pragma once
#include <string>
#include <string_view>
#include <vector>

// Forms of Portuguese verbs, in capitals without accents.
namespace VerbUtil {

// All 66, tense by tense: I, you, he, we, you all, they; at last gerund and participle. None for a verb of VerbIrregular.
std::vector<std::string> getConjugation(std::string_view infinitive);

// A, E or I: the vowel that tells how the verb goes.
char getChar(std::string_view infinitive);

// Forms of one verb behind those of others.
inline void addToArray(const std::vector<std::string>& from, std::vector<std::string>& to) {
    to.insert(to.end(), from.begin(), from.end());
}

}
