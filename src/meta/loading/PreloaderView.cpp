/*
 * Shows the start screen with a bar that updateBar() moves on. PreloaderEvent::DESTROY leads to
 * leave(), which waits for the worker before destroy() removes everything and, if the map is the
 * current screen, starts its music.
 */
#include "meta/loading/PreloaderView.h"

#include "engine/event/EventBroadcaster.h"
#include "engine/event/PreloaderEvent.h"
#include "engine/screen/Screen.h"
#include "engine/screen/ScreenManager.h"
#include "engine/sound/SoundController.h"
#include "engine/util/StageUtil.h"
#include "engine/window/BackKey.h"
#include "meta/loading/LoadingText.h"
#include "runtime/display/Worker.h"
#include "runtime/vector/ClipLibrary.h"
#include "runtime/vector/ClipText.h"

void PreloaderView::build() {
    content = ClipLibrary::app().create("mcPreloader");
    content->text("$text").setText(loadingText());
    content->clip("$logo").goToAndStop(LanguageData::LANGUAGE);
    content->setHeight(StageUtil::STAGE_HEIGHT);
    content->scaleX = content->scaleY;
    StageUtil::centerXY(*content);
    parent.addChildAt(content, 0);  // beneath the maker's logo, which goes when all of this has been drawn
    BackKey::cover(content);
    updateBar(0);
    EventBroadcaster::addEventListener(PreloaderEvent::DESTROY, this, &PreloaderView::leave);
}

void PreloaderView::updateBar(double amount) {
    // A step may be reported after destroy(), when there is no content left to draw on.
    if (hasEnded()) return;
    constexpr double STEPS = 4, FULL = 64;
    current += amount;
    auto& bar = content->clip("$loader.$bar");
    // The bar slides in from the left: with a width of 64 it stands at 0 at the start, at 16 after
    // one step and at 64 after four. Further steps leave it there.
    bar.x = FULL - bar.width() * (1 - std::min(current / STEPS, 1.0));
}

// Once the pictures of the first screen have been drawn.
void PreloaderView::leave() {
    // The reference keeps this object alive until the worker is done.
    Worker::whenDone([self = refTo(this)] { self->destroy(); });
}

void PreloaderView::destroy() {
    if (hasEnded()) return;
    EventBroadcaster::removeEventListener(PreloaderEvent::DESTROY, this, &PreloaderView::leave);
    std::exchange(content, nullptr)->destroy();
    if (ScreenManager::getInstance().getCurrentScreenId() == Screen::MAP) SoundController::getInstance().playMainmenu();
    end();
}
