#include "app/MCFiles.h"

#include "engine/window/GpuObject.h"
#include "engine/window/WindowScale.h"
#include "meta/reward/daily/DailyRewardView.h"
#include "runtime/vector/Clip.h"
#include "runtime/vector/ClipLibrary.h"

void MCFiles::init() {
    const auto detail = ClipLibrary::app().create("mcLevelDetail");
    make<GpuObject>(*detail, getWindowScale())->destroy(true);
    // Most days begin with the ladder of prizes, which has more kinds of lettering than any other window.
    make<GpuObject>(*DailyRewardView::fill(1), getWindowScale())->destroy(true);
}
