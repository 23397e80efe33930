/*
 * Builds the drawing of one numbered level and, on a click, starts that level through the loader
 * if ModeUtil::checkLife agrees.
 */
#include "meta/mode/season/ChristmasEventLevelButton.h"

#include "engine/resource/Resource.h"
#include "engine/resource/ResourceManager.h"
#include "meta/mode/ModeUtil.h"
#include "meta/mode/season/ChristmasEventLevelLoader.h"
#include "runtime/core/Text.h"
#include "runtime/vector/Clip.h"
#include "runtime/vector/ClipText.h"

ChristmasEventLevelButton::ChristmasEventLevelButton(int number, State state)
    : content(ResourceManager::getInstance().getDisplayObjectFromResource(Resource::CHRISTMAS_CHALLENGE, "mcChristmasLevelButton")),
      number(number) {
    content->name = Text::join("eventLevel", number);
    // The state's value is the frame number: locked is 1, current 2, won 3.
    content->goToAndStop(int(state));
    content->text("$text").setText(std::to_string(number));
}

void ChristmasEventLevelButton::onClick() {
    if (ModeUtil::checkLife()) ChristmasEventLevelLoader::getInstance().startLevel(number);
}
