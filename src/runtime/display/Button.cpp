/*
 * Turns touches into a pressed look and a trigger. One finger leads; sliding off the button
 * releases it, sliding back presses it again, and only a finger lifted while it is pressed can
 * trigger.
 */
#include "runtime/display/Button.h"

Button::Button(const Ref<Texture>& up, Ref<Texture> down) : up(up), down(std::move(down)), picture(make<Image>(up)) {}

void Button::build() {
    addChild(picture);
    onTouch.add({this, &Button::onTouched});
}

// Listeners mostly hold a reference to their button: this breaks the cycle, or both would leak.
void Button::destroy() {
    onTrigger.clear();
    Container::destroy();
}

void Button::onTouched(const Touch& touch) {
    if (touch.phase == Touch::began) {
        finger = touch.finger;
        press(true);
    }
    if (touch.finger != finger) return;
    if (touch.phase == Touch::moved && touch.isOver(*this) != isPressed) press(!isPressed);
    // The look is restored before the listeners run.
    if (touch.phase == Touch::ended && std::exchange(isPressed, false)) {
        press(false);
        if (touch.isOver(*this)) onTrigger.call();
    }
}

void Button::press(bool pressed) {
    isPressed = pressed;
    picture->texture = pressed && down ? down : up;
    const double scale = pressed ? pressedScale : 1;
    picture->setScale(scale);
    // Keeps the middle in place: at a width of 100 and a scale of 0.9 the picture moves by 5.
    picture->x = up->width * (1 - scale) / 2;
    picture->y = up->height * (1 - scale) / 2;
}
