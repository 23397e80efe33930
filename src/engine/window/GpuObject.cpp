/*
 * Turns a clip into a container with one flat picture and a separate button for each visible child
 * that has a button's name. The constructor takes those children out of the clip before it draws
 * the rest, so the picture doesn't show them a second time. The buttons are kept by name, and
 * later calls find them there to tie callbacks or to redraw them. Replaced pictures and buttons
 * are destroyed only when Worker reports that it is done.
 */
#include "engine/window/GpuObject.h"

#include <array>

#include "engine/device/DeviceUtil.h"
#include "engine/picture/ImageUtil.h"
#include "engine/util/StageUtil.h"
#include "runtime/display/Worker.h"

namespace {

constexpr std::array<std::string_view, 14> BUTTON_NAMES = {"$close", "$cancel",   "$end",     "$buy",       "$play",
                                                           "$ok",    "$continue", "$send",    "$send_all",  "contentFacebook",
                                                           "$heart", "$check",    "$collect", "$select_all"};

bool isButton(const DisplayObject& child) {
    // A hidden child becomes no button and stays in the clip.
    if (!child.visible) return false;
    return child.name.find("button") != std::string::npos ||
           std::find(BUTTON_NAMES.begin(), BUTTON_NAMES.end(), child.name) != BUTTON_NAMES.end();
}

bool answersBackKey(const std::string& name) { return name == "$close" || name == "$cancel" || name == "$end"; }

}

GpuObject::GpuObject(Container& clip, double scale, bool scaleDisplay) : scale(scale) {
    if (scaleDisplay) ImageUtil::grow(clip, scale);
    const auto children = clip.children();
    // Goes backwards and puts each button at index 0, below those before it. So the buttons end up
    // in the order their children had in the clip.
    for (auto child = children.rbegin(); child != children.rend(); ++child) {
        if (!isButton(**child)) continue;
        if (auto* inside = dynamic_cast<Container*>(child->get())) {
            // Taken out before the child is drawn, or these looks would be part of the button's
            // texture.
            for (const auto* look : {"$over", "$down"}) {
                if (auto* found = inside->find(look)) inside->removeChild(*found);
            }
        }
        const auto button = make<ButtonObject>(*child, buttonScale((*child)->name), *container, scale);
        container->addChildAt(button->button, 0);  // the topmost comes first
        dButtons[(*child)->name] = button;
        clip.removeChild(**child);
    }
    updateImage(clip, scale);
}

// Boosters are drawn a little smaller, 0.46 at a scale of 0.5, but their places still follow the
// full scale.
double GpuObject::buttonScale(const std::string& name) const { return name.find("$booster_") == std::string::npos ? scale : scale * 0.92; }

void GpuObject::addEventToButton(const std::string& name, const Callback& callback) {
    // On Android the back key also presses the buttons that close, cancel or end. An unknown name
    // is ignored.
    if (const auto button = getButton(name)) button->addEvent(callback, DeviceUtil::isAndroid && answersBackKey(name));
}

Ref<ButtonObject> GpuObject::getButton(const std::string& name) const {
    const auto found = dButtons.find(name);
    return found == dButtons.end() ? nullptr : found->second;
}

void GpuObject::removeEvents() {
    for (const auto& [name, button] : dButtons) button->removeEvent();
}

// The map is sorted by name, so the order on the screen has to come from the container's children.
std::vector<Ref<DisplayObject>> GpuObject::buttonsInOrder() const {
    auto buttons = container->children();
    std::erase_if(buttons, [&](auto& child) {
        return std::none_of(dButtons.begin(), dButtons.end(), [&](auto& known) { return known.second->button == child; });
    });
    return buttons;
}

void GpuObject::center(int offset) {
    const auto buttons = buttonsInOrder();
    for (const auto& button : buttons) container->removeChild(*button);  // only the picture counts
    container->x = StageUtil::STAGE_WIDTH / 2 - int(container->width()) / 2;
    // Centres in what lies below `offset`: on a stage 1080 high, with an offset of 100, a picture
    // 400 high goes to 100 + 490 - 200 = 390.
    container->y = offset + ((StageUtil::STAGE_HEIGHT - offset) >> 1) - int(container->height()) / 2;
    // Added in the order they had before, above the picture.
    for (const auto& button : buttons) container->addChild(button);
}

void GpuObject::updateButtonsIndex() {
    for (const auto& button : buttonsInOrder()) container->addChild(button);
}

void GpuObject::refreshIndex() {
    if (auto* parent = container->parent()) parent->addChild(container);
}

void GpuObject::updateImage(Container& clip, double imageScale) {
    if (hasEnded()) return;
    const auto old = picture;
    picture = make<ImageObject>(clip, imageScale);
    picture->show(container.get());
    if (!old) return;
    // The new picture was shown after the buttons, so they are added once more to lie above it.
    // The first picture, made in the constructor, needs this no more than it has an old one to
    // replace.
    updateButtonsIndex();
    Worker::whenDone([old] { old->destroy(); });  // seen until the new one is there
}

void GpuObject::updateButtonVisual(DisplayObject& child) {
    const auto old = getButton(child.name);
    if (!old) return;
    // Read before removeEvent, which empties it.
    const auto callback = old->clickCallback;
    const Ref<Container> parent = old->button->parent() ? refTo(old->button->parent()) : nullptr;
    const Point place{old->button->x, old->button->y};
    // The new button starts in the container at the child's own place. The lines below move it to
    // where the old one stood, which may be elsewhere by now. If the old one had no parent, the
    // new one stays in the container.
    const auto button = make<ButtonObject>(refTo(&child), buttonScale(child.name), *container, scale);
    old->removeEvent();
    Worker::whenDone([old] { old->destroy(); });  // seen until the new one is there
    if (parent) parent->addChild(button->button);
    button->button->x = place.x;
    button->button->y = place.y;
    if (callback) button->addEvent(callback);
    dButtons[child.name] = button;
}

void GpuObject::destroy(bool dispose) {
    if (hasEnded()) return;
    // The map is emptied before the first button goes, so that getButton finds none of those being
    // destroyed.
    for (const auto& [name, button] : std::exchange(dButtons, {})) button->destroy();
    picture->destroy(dispose);
    container->destroy();
    end();
}
