/*
 * Decides from the highest level reached whether quests are open, and sets a goal icon's frame and
 * letter from the quest's type.
 */
#include "meta/quest/QuestUtil.h"

#include "base/player/UserDataController.h"
#include "meta/quest/QuestType.h"
#include "runtime/core/Text.h"
#include "runtime/vector/Clip.h"
#include "runtime/vector/ClipText.h"

bool QuestUtil::hasMaxLevelMinimum() { return UserDataController::getInstance().model.maxLevel >= FIRST_LEVEL; }

void QuestUtil::showGoal(Clip& icon, std::string_view type) {
    // "ALETTER" has the suffix at 1, so the icon goes to "chars" with the letter "A"; "blue" has
    // none and goes to "blue_special".
    const auto suffix = type.find(QuestType::LETTER);
    const bool isLetter = suffix != type.npos;
    const bool isSpecial = type == QuestType::BLUE || type == QuestType::GREEN;
    const auto label = Text::join(isLetter ? QuestType::CHARS : type, isSpecial ? "_special" : "");
    if (icon.hasFrame(label)) icon.goToAndStop(label);
    auto& letter = icon.text("$char");
    letter.visible = isLetter;
    if (isLetter) letter.setText(type.substr(0, suffix));
    if (icon.hasChild("$any")) icon.child("$any").visible = !isLetter;  // "ABC" on the tile
}
