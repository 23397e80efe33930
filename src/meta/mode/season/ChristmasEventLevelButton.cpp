#include "meta/mode/season/ChristmasEventLevelButton.h"

#include "base/player/UserDataController.h"
#include "engine/event/EventBroadcaster.h"
#include "engine/resource/Resource.h"
#include "engine/resource/ResourceManager.h"
#include "meta/heart/HeartEvent.h"
#include "meta/mode/season/ChristmasEventLevelLoader.h"
#include "runtime/core/Text.h"
#include "runtime/vector/Clip.h"
#include "runtime/vector/ClipText.h"

ChristmasEventLevelButton::ChristmasEventLevelButton(int number, State state)
    : content(ResourceManager::getInstance().getDisplayObjectFromResource(Resource::CHRISTMAS_CHALLENGE, "mcChristmasLevelButton")),
      number(number) {
    content->name = Text::join("eventLevel", number);
    content->goToAndStop(int(state));
    content->text("$text").setText(std::to_string(number));
}

void ChristmasEventLevelButton::onClick() {
    if (!UserDataController::getInstance().model.hasLife())
        return EventBroadcaster::broadcastEvent(HeartEvent(HeartEvent::REQUEST_HEART_BUY_SCREEN));
    ChristmasEventLevelLoader::getInstance().startLevel(number);
}
