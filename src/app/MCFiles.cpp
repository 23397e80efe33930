#include "app/MCFiles.h"

#include "engine/device/Settings.h"
#include "engine/log/ScreenDebugView.h"
#include "engine/window/GpuObject.h"
#include "engine/window/WindowScale.h"
#include "meta/reward/daily/DailyRewardView.h"
#include "runtime/time/Calls.h"
#include "runtime/vector/Clip.h"
#include "runtime/vector/ClipLibrary.h"

static void drawUnseen(Clip& clip) { make<GpuObject>(clip, getWindowScale())->destroy(true); }

void MCFiles::init() {
    ScreenDebugView::addText("[MAIN] Loading MC Files");
    const auto drawDetail = [] { drawUnseen(*ClipLibrary::app().create("mcLevelDetail")); };
    // Most days begin with the ladder of prizes, which has more kinds of lettering than any other window.
    const auto drawPrizes = [] { drawUnseen(*DailyRewardView::fill(1)); };
    delayedCall(Settings::TIME_STEP, {make<Owner>(), drawDetail});
    delayedCall(2 * Settings::TIME_STEP, {make<Owner>(), drawPrizes});
}
