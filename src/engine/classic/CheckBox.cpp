/*
 * Flips its state on each touch that ends over the listening object, shows the matching frame and
 * then tells its owner.
 */
#include "engine/classic/CheckBox.h"

#include "runtime/display/HandCursor.h"

CheckBox::CheckBox(const Ref<Clip>& clip, Callback clickCallback, bool useParent)
    : clip(clip), clickCallback(std::move(clickCallback)), useParent(useParent) {}

void CheckBox::build() {
    clip->goToAndStop(1);
    // Without a parent the clip itself listens, even if the parent was asked for.
    listening = useParent && clip->parent() ? refTo<DisplayObject>(clip->parent()) : clip;
    listening->onTouch.add({this, &CheckBox::onTouch});
    HandCursor::set(*listening, true);
}

void CheckBox::onTouch(const Touch& touch) {
    if (touch.phase == Touch::ended && touch.isOver(*listening)) onClick();
}

void CheckBox::onClick() {
    enabled = !enabled;
    clip->goToAndStop(enabled ? 1 : 2);
    // A copy, since the callback may destroy this box and so empty the member.
    const auto callback = clickCallback;
    callback();
}

void CheckBox::destroy() {
    if (hasEnded()) return;
    listening->onTouch.remove({this, &CheckBox::onTouch});
    HandCursor::set(*listening, false);
    clickCallback = {};
    clip = nullptr;
    listening = nullptr;
    end();
}
