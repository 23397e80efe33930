/*
 * Replaces the drawn continue button of the popup's window with a live clip, which takes over its
 * place, scale and click action.
 */
#include "desktop/tutorial/ClassicContinueView.h"

#include <utility>

#include "engine/classic/ClassicButton.h"
#include "runtime/time/Tween.h"
#include "runtime/vector/Clip.h"

ClassicContinueView::ClassicContinueView(Ref<LevelModel> level, CallbackWith<bool> callback)
    : LevelResultContinueView(std::move(level), std::move(callback)), continueClip(refTo(&content->clip("$continue"))) {}

void ClassicContinueView::createContinueButton() {
    const auto drawn = popup->window->getButton("$continue");
    if (!drawn) return;  // the window has gone
    // The old button lets go of the clip first, since the new one listens to the same clip.
    if (button) button->destroy();
    drawn->button->visible = false;
    stopTweens(*continueClip);
    continueClip->x = drawn->button->x;
    continueClip->y = drawn->button->y;
    continueClip->setScale(popup->scale);
    popup->container->addChild(continueClip);
    const auto onClick = [drawn] {
        // Read at each click, not when the button is made, because it changes as the window
        // slides.
        const auto callback = drawn->clickCallback;  // none while the window slides
        callback();
    };
    button = make<ClassicButton>(continueClip, Callback(drawn, onClick));
}
