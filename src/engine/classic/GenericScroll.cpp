/*
 * Links a thumb and its content: each drag or button press ends in moveThumb(), which limits the
 * thumb to the track and slides the content by the same share of its hidden height.
 */
#include "engine/classic/GenericScroll.h"

GenericScroll::GenericScroll(const Ref<DisplayObject>& track, const Ref<DisplayObject>& thumb, const Ref<DisplayObject>& content)
    : track(track), thumb(thumb), content(content), contentTop(content->y) {}

void GenericScroll::build() { thumb->onTouch.add({this, &GenericScroll::onThumb}); }

// Neither may be null here. A bar without buttons just doesn't get this call, and destroy() allows
// for that.
void GenericScroll::setButtons(const Ref<DisplayObject>& newUp, const Ref<DisplayObject>& newDown) {
    up = newUp;
    down = newDown;
    up->onTouch.add({this, &GenericScroll::onUp});
    down->onTouch.add({this, &GenericScroll::onDown});
}

void GenericScroll::onThumb(const Touch& touch) {
    const double finger = track->parent() ? touch.in(*track->parent()).y : 0;
    // Keeps the thumb from jumping to the finger: gripped at 130 with the thumb at 100, a move to
    // 150 puts it at 120.
    if (touch.phase == Touch::began) grip = finger - thumb->y;
    if (touch.phase == Touch::moved) moveThumb(finger - grip);
}

void GenericScroll::onUp(const Touch& touch) {
    if (touch.phase == Touch::began) moveThumb(thumb->y - 5);
}

void GenericScroll::onDown(const Touch& touch) {
    if (touch.phase == Touch::began) moveThumb(thumb->y + 5);
}

void GenericScroll::moveThumb(double y) {
    // The lower limit of 0 keeps the range valid when the thumb is taller than the track.
    thumb->y = std::clamp(y, track->y, track->y + std::max(way(), 0.0));
    // With a track of 200, a thumb of 50 and content of 500, a thumb 75 down is halfway, so the
    // content rises 150 of its hidden 300.
    const double place = way() > 0 ? (thumb->y - track->y) / way() : 0, hidden = std::max(content->height() - track->height(), 0.0);
    tween(content, 0.6).to(Prop::y, contentTop - place * hidden).ease(Ease::quintOut);
}

void GenericScroll::destroy() {
    if (hasEnded()) return;
    thumb->onTouch.remove({this, &GenericScroll::onThumb});
    if (up) up->onTouch.remove({this, &GenericScroll::onUp});
    if (down) down->onTouch.remove({this, &GenericScroll::onDown});
    end();
}
