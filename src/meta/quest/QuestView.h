#pragma once
#include <array>

#include "meta/quest/QuestModel.h"
#include "meta/ui/Popup.h"

// The window with the three quests. The controller fills its slots.
class QuestView : public Owner {
public:
    void build();
    void hide();

    // "More quests soon!" in place of a quest.
    void showPlaceholder(int slot, bool isShown);

    Ref<Popup> popup;

private:
    void destroy();

    Ref<Clip> clip;
    std::array<Ref<Image>, QuestModel::SLOTS> placeholders;  // drawn when first needed
};
