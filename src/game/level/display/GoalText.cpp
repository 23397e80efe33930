/*
 * Makes a short text as a clip and lets it float up from a point, centred on it, until it fades
 * and is destroyed.
 */
#include "game/level/display/GoalText.h"

#include "game/level/display/LevelDataMotion.h"
#include "runtime/vector/Clip.h"
#include "runtime/vector/ClipLibrary.h"
#include "runtime/vector/ClipText.h"

Ref<Clip> GoalText::create(const std::string& text) {
    const auto content = ClipLibrary::app().create("mcGoalText");
    auto& value = content->text("$value");
    value.setAutoSize(ClipText::left);
    value.setText(text);
    return content;
}

void GoalText::show(Container& parent, Point location, const std::string& text) {
    const auto content = create(text);
    const double half = content->height() / 2;
    content->touchable = false;
    content->x = location.x - content->width() / 2;
    content->y = location.y - half;
    parent.addChild(content);
    // The top edge ends 40 above the location at any height: a text 20 high starts 10 above it and
    // rises 30.
    LevelDataMotion::riseAndFade(content, 40 - half);
}
