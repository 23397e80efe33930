/*
 * Keeps the stack of open windows and leads each from sliding in to its removal. build() puts a
 * layer with darkness and content on the front layer and holds touches back until the window has
 * been seen for a moment; hide() slides it out and ends in destroy(), which takes it off the
 * stack. Visibility, the map's lock and the top bar are then worked out from the windows that
 * remain, so no window has to remember what it found.
 */
#include "meta/ui/Popup.h"

#include <ranges>

#include "base/language/LanguageController.h"
#include "engine/classic/ClassicButton.h"
#include "engine/screen/Screen.h"
#include "engine/screen/ScreenManager.h"
#include "engine/util/StageUtil.h"
#include "engine/window/BackKey.h"
#include "engine/window/GpuGlobal.h"
#include "engine/window/WindowAnimationUtil.h"
#include "engine/window/WindowScale.h"
#include "meta/map/DueWindows.h"
#include "meta/map/MobileMapScreen.h"
#include "meta/ui/UserInterfaceController.h"
#include "runtime/display/Quad.h"
#include "runtime/display/Stage.h"
#include "runtime/display/Worker.h"
#include "runtime/time/Calls.h"
#include "runtime/time/Tween.h"
#include "runtime/vector/Clip.h"

namespace {

// The open windows, the topmost last.
struct Stack : Owner {
    // These references keep a window alive until destroy() erases it.
    std::vector<Ref<Popup>> popups;
};

std::vector<Ref<Popup>>& open() { return single<Stack>().popups; }

bool isOnMap() { return ScreenManager::getInstance().getCurrentScreenId() == Screen::MAP; }

Clip& format(Clip& clip) {
    LanguageController::checkForeign(clip);
    return clip;
}

int getTop(Popup::Bar bar) { return bar == Popup::Bar::shown ? UserInterfaceController::getInstance().height() : 0; }

}

// Members are set in the order of their declaration, so scale and window have read the chosen bar
// before the options are moved away.
Popup::Popup(Clip& clip, Options chosen)
    : scale(getScale(clip, chosen.bar)),
      window(make<GpuObject>(format(clip), scale)),
      container(window->container),
      options(std::move(chosen)) {}

Popup::Popup(Ref<Container> content, Options chosen) : scale(getWindowScale()), container(std::move(content)), options(std::move(chosen)) {}

// On a stage of 480 by 800 with a bar 100 high, a clip scaled to 300 by 400 gets x 90 and y 100 +
// 150 = 250.
Ref<Popup> Popup::live(const Ref<Clip>& clip, Options options) {
    const int top = getTop(options.bar);
    format(*clip).setScale(getScale(*clip, options.bar));
    clip->x = (StageUtil::STAGE_WIDTH - int(clip->width())) / 2;
    clip->y = top + (StageUtil::STAGE_HEIGHT - top - int(clip->height())) / 2;
    return make<Popup>(Ref<Container>(clip), std::move(options));
}

void Popup::addButton(Clip& part, const Callback& onClick) {
    // hide() has already removed the buttons, and a new one would answer during the slide out.
    if (isClosing) return;
    buttons.push_back(make<ClassicButton>(refTo(&part), onClick, Callback(), part.name == "$close"));
}

void Popup::removeButtons() {
    // The list is emptied before the first button is destroyed, so nothing can reach a dead one
    // through it.
    for (const auto& button : std::exchange(buttons, {})) button->destroy();
}

double Popup::getScale(const Clip& clip, Bar bar) {
    const double room = StageUtil::STAGE_HEIGHT - getTop(bar);
    // A clip of 600 by 500 on a stage of 480 by 800 gets 0.8 at most, from its width. The lower
    // limit of 1 avoids dividing by zero for an empty clip.
    return std::min({getWindowScale(), StageUtil::STAGE_WIDTH / std::max(clip.width(), 1.0), room / std::max(clip.height(), 1.0)});
}

bool Popup::isAnyOpen() { return !open().empty(); }

void Popup::addBeneath(Container& layer, const Ref<DisplayObject>& object) {
    if (!isAnyOpen()) return layer.addChild(object);  // as in nearly every frame of play, many times
    const auto isNoWindow = [](const Ref<DisplayObject>& part) {
        return std::ranges::none_of(open(), [&](auto& popup) { return part == popup->layer; });
    };
    const auto beneath = layer.children() | std::views::take_while(isNoWindow);
    // Counts the parts below the lowest window. The object itself is left out, since moving it
    // frees its old place: with A, object, B, window the index is 2, right after B.
    layer.addChildAt(object, size_t(std::ranges::count_if(beneath, [&](auto& part) { return part != object; })));
}

void Popup::build() {
    GpuGlobal::FRONT->addChild(layer);
    darken();
    open().push_back(refTo(this));
    MobileMapScreen::setCovered(true);
    BackKey::bind({this, &Popup::swallowBackKey});
    if (options.hidesOthers) refreshVisibility();

    if (window) window->center(getTop(options.bar));
    layer->addChild(container);
    refreshTouchable();
    WindowAnimationUtil::show(container, options.delay, options.onShown, {}, options.hasSound);
    // This tween changes no property and serves as a clock: with a delay of 0.5, touches count no
    // earlier than 0.75 seconds after build().
    tween(layer, 0.25).delay(options.delay).when(Worker::catchUp()).then({this, &Popup::onSeen});
    if (options.delay > 0) {
        delayedCall(options.delay, {this, &Popup::applyBar});
    } else {
        applyBar();
    }
}

void Popup::darken() {
    if (options.darkness == 0) return;
    // A window that takes the place of another one stands in that one's darkness.
    const bool isDark = options.hidesOthers && std::ranges::any_of(open(), [](auto& other) { return other->black && !other->isClosing; });
    // Even without darkness of its own the quad is made, for it also keeps touches from what lies
    // beneath.
    black = make<Quad>(Stage::get().area, 0, isDark ? 0 : options.darkness);
    black->alpha = 0;
    layer->addChild(black);
    tween(black, 0.5).delay(options.delay).to(Prop::alpha, 1).ease(Ease::quintOut);
}

void Popup::applyBar() {
    if (options.bar == Bar::shown) UserInterfaceController::getInstance().show();
    if (options.bar == Bar::hidden) UserInterfaceController::getInstance().hide();
}

// A finger that comes down before means what lay there.
void Popup::onSeen() {
    isSeen = true;
    refreshTouchable();
}

void Popup::refreshTouchable() { container->touchable = isSeen && !isHidden && !isClosing; }

// Goes from the top down: with A above B above C, and only B hiding others, A and B stay and C
// fades out. A closing window is skipped, so those beneath return while it slides away.
void Popup::refreshVisibility() {
    bool isHidden = false;
    for (const auto& popup : open() | std::views::reverse) {
        if (popup->isClosing) continue;
        popup->isHidden = isHidden;
        popup->refreshTouchable();
        tween(popup->container, 0.15).to(Prop::alpha, !isHidden);
        isHidden |= popup->options.hidesOthers;
    }
}

void Popup::hide() {
    // A second call must not start the slide again.
    if (std::exchange(isClosing, true)) return;
    if (window) window->removeEvents();
    removeButtons();
    refreshTouchable();
    stopTweens(*container);  // one that is still on its way in is never shown
    if (black) stopTweens(*black);
    // Keeps the back key caught during the slide out; destroy() lets it go.
    BackKey::bind({this, &Popup::swallowBackKey});
    if (options.hidesOthers) refreshVisibility();
    if (black) tween(black, 0.4).to(Prop::alpha, 0).ease(Ease::quintIn);
    WindowAnimationUtil::hide(container, {this, &Popup::destroy}, options.hasSound);
}

void Popup::destroy() {
    // Both the end of the slide and a direct call lead here, and only the first may act.
    if (hasEnded()) return;
    // The stack may hold the last reference, so this one keeps the object alive to the end of the
    // method.
    const auto self = refTo(this);
    isClosing = true;
    std::erase(open(), self);
    if (window) window->destroy(true);
    removeButtons();
    layer->destroy();
    BackKey::unbind({this, &Popup::swallowBackKey});
    end();

    if (options.hidesOthers) refreshVisibility();
    MobileMapScreen::setCovered(isAnyOpen());
    // A window that left the bar alone has nothing to restore, except on the map when it was the
    // last one.
    if (options.bar != Bar::covered || (isOnMap() && !isAnyOpen())) restoreBar();
    options.onShown = {};
    // Taken out before it is called, so it runs once and is let go afterwards.
    std::exchange(options.onClosed, {})();
    DueWindows::openNext();
}

void Popup::restoreBar() {
    const auto topFirst = open() | std::views::reverse;
    // The search runs from the top, and base() then points just above the window found. With A
    // shown and B and C covering, A decides, and B and C are raised again. If none decides, base()
    // is the start and all are raised.
    const auto decider = std::ranges::find_if(topFirst, [](auto& popup) { return popup->options.bar != Bar::covered; });
    if (decider != topFirst.end()) {
        (*decider)->applyBar();
    } else if (isOnMap()) {
        UserInterfaceController::getInstance().show();
    } else {
        UserInterfaceController::getInstance().hide();
    }
    // The bar has come to the front: the windows that cover it go above it again.
    for (auto above = decider.base(); above != open().end(); ++above) GpuGlobal::FRONT->addChild((*above)->layer);
}
