/*
 * Sets the clip's three stars to grey and just stores the earned amount.
 */
#include "desktop/level/LevelResultStars.h"

#include "runtime/vector/Clip.h"

LevelResultStars::LevelResultStars(Clip& content, int amount) : amount(amount) {
    constexpr int GREY = 1;
    for (const auto* star : {"$star_1", "$star_2", "$star_3"}) content.clip(star).goToAndStop(GREY);
}
