/*
 * Chooses each marker's frame by comparing its stage with the one to be played.
 */
#include "meta/mode/daily/DailyChallengeArt.h"

#include "base/config/DailyChallengeUtil.h"
#include "runtime/core/Text.h"
#include "runtime/vector/Clip.h"
#include "runtime/vector/ClipText.h"

void DailyChallengeArt::showStages(Clip& clip, int currentFrame) {
    constexpr int AHEAD = 1, WON = 3;
    const int current = DailyChallengeUtil::currentLevel;
    for (int stage = 1; stage <= 3; stage++) {
        auto& marker = clip.clip(Text::join("$level_0", stage));
        // At stage 2, marker 1 shows frame 3 and gets no number, marker 2 shows `currentFrame`,
        // and marker 3 shows frame 1.
        marker.goToAndStop(stage < current ? WON : stage == current ? currentFrame : AHEAD);
        if (stage >= current) marker.text("$text").setText(std::to_string(stage));
    }
    clip.clip("$bar").goToAndStop(current);
}
