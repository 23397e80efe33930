/*
 * Shows a banner for a completed quest. build() turns the filled clip into an image on the front
 * layer and starts a timer, which calls hide(). The closing animation then calls destroy(), which
 * removes the image and ends the view.
 */
#include "meta/quest/QuestWinView.h"

#include "base/language/LanguageData.h"
#include "base/language/LanguageKey.h"
#include "engine/picture/ImageUtil.h"
#include "engine/window/GpuGlobal.h"
#include "engine/window/WindowAnimationUtil.h"
#include "engine/window/WindowScale.h"
#include "meta/quest/QuestController.h"
#include "meta/quest/QuestUtil.h"
#include "runtime/time/Calls.h"
#include "runtime/vector/Clip.h"
#include "runtime/vector/ClipLibrary.h"
#include "runtime/vector/ClipText.h"

namespace {

constexpr double BANNER_TOP = 50;  // pixels
constexpr double SECONDS_SHOWN = 4.5;

}

void QuestWinView::build() {
    const auto clip = ClipLibrary::app().create("mcWinNotification");
    QuestUtil::showGoal(clip->clip("$goal"), quest->goal.type);
    clip->text("$text").setText(LanguageData::localize(LanguageKey::QUESTS_COMPLETED));
    image = ImageUtil::getImageAndAplyScaleToDisplay(*clip, getWindowScale());
    image->touchable = false;
    image->y = BANNER_TOP;
    GpuGlobal::FRONT->addChild(image);
    WindowAnimationUtil::show(image, 0, {}, {}, false);
    // Counted from here, so the time that the banner needs to slide in is part of the 4.5 seconds.
    delayedCall(SECONDS_SHOWN, {this, &QuestWinView::hide});
}

void QuestWinView::hide() { WindowAnimationUtil::hide(image, {this, &QuestWinView::destroy}, false); }

void QuestWinView::destroy() {
    image->destroy();
    // Cleared just when it still points here, so a later banner keeps its place.
    if (auto& shown = QuestController::getInstance().winView; shown.get() == this) shown = nullptr;
    end();
}
