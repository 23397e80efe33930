#include "game/level/board/effect/RisingText.h"

#include "engine/util/StageUtil.h"
#include "meta/ui/Popup.h"
#include "runtime/display/Container.h"
#include "runtime/time/Moment.h"

namespace {

constexpr double SECONDS = 1;
constexpr int MOST_LINES = 4;  // further away nobody knows what it belongs to

struct Rising {
    Rect first;  // on the stage
    double way;
    Moment begin = Moment::now();

    Rect now() const { return {first.x, first.y - way * begin.progress(SECONDS), first.width, first.height}; }
};
std::vector<Rising> rising;

// The nearest place that is free.
Rect findRoom(const Rect& wanted) {
    for (int step = 0; step <= 4 * MOST_LINES; step++) {
        Rect tried = wanted;
        tried.y += (step + 1) / 2 * (step % 2 ? 0.5 : -0.5) * wanted.height;
        if (std::ranges::all_of(rising, [&](auto& other) { return other.now().within(tried).isEmpty(); })) return tried;
    }
    return wanted;
}

}

void RisingText::show(const Ref<DisplayObject>& text, Point size, double way, Callback whenGone) {
    std::erase_if(rising, [](auto& other) { return !other.begin.isWithin(SECONDS); });
    // A margin keeps two numbers side by side from reading as one, and all of them off the edge of the screen.
    const double width = size.x + 0.3 * size.y;
    const auto [x, y] = text->parent()->toGlobal({text->x, text->y});
    const Rect room = findRoom({std::max(0.0, std::min(x - width / 2, StageUtil::STAGE_WIDTH - width)), y - size.y / 2, width, size.y});
    rising.push_back({room, way});
    const Point place = text->parent()->toLocal({room.x + width / 2, room.y + size.y / 2});
    text->x = place.x;
    text->y = place.y;
    text->alpha = 1;
    text->touchable = false;

    const auto stayOnTop = [text = text.get()] {
        if (auto* const layer = text->parent()) Popup::addBeneath(*layer, refTo(text));
    };
    text->setScale(0.3);
    tween(text, 0.5).to(Prop::scale, 1).ease(Ease::springOut);
    tween(text, SECONDS).to(Prop::y, place.y - way).ease(Ease::linear).each({text, stayOnTop});
    tween(text, SECONDS).to(Prop::alpha, 0).ease(Ease::quintIn).then(std::move(whenGone));
}
