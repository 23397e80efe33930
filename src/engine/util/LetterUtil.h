/*
 * Picks a random capital letter, drawing from the generator that `Random::rules()` gives.
 */
#pragma once
#include "engine/util/CharUtil.h"
#include "runtime/core/Random.h"

namespace LetterUtil {

constexpr std::string_view letters = CharUtil::ALPHABET;

inline char getRandomLetter() { return letters[size_t(Random::rules().below(int(letters.size())))]; }

}
