/*
 * Looks up the words of the rating prompt for whichever step is current, translating them at the
 * moment they are asked for.
 */
#include "meta/reward/rating/RatingData.h"

#include "base/language/LanguageData.h"
#include "base/language/LanguageKey.h"

namespace {

using namespace LanguageKey;

// The rows follow the order of RatingData::Step, which indexes them: RECOMMEND is 2 and takes the
// third row.
constexpr struct {
    std::string_view title, description, ok, cancel;
} STEPS[] = {
    {RMW, DO_YOU_LIKE_THIS_GAME, YES, NO},
    {I_LIKE_IT, WOULD_YOU_GIVE_US_5_STAR_RATING, YES, NOT_NOW},
    {RMW, WOULD_YOU_RECOMEND_US, SHARE, ""},
};

std::string textOf(std::string_view key) { return key.empty() ? "" : LanguageData::localize(key); }

}

std::string RatingData::getTitle() { return textOf(STEPS[currentStep].title); }
std::string RatingData::getDescription() { return textOf(STEPS[currentStep].description); }
std::string RatingData::getOkText() { return textOf(STEPS[currentStep].ok); }
std::string RatingData::getCancelText() { return textOf(STEPS[currentStep].cancel); }
