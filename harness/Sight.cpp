/*
 * Tells what a person could see and hit at this moment, by asking the stage what lies at a
 * button's middle. The searches take their candidates from listButtons() and drop those that
 * isCovered() rejects. Lives and gold are read from the text drawn in the top bar, not from the
 * player's data.
 */
#include "harness/Sight.h"

#include "engine/screen/Screen.h"
#include "engine/screen/ScreenManager.h"
#include "harness/Finger.h"
#include "meta/map/DueWindows.h"
#include "meta/map/MobileMapScreen.h"
#include "meta/ui/MobileUserInterfaceView.h"
#include "meta/ui/Popup.h"
#include "meta/ui/UserInterfaceController.h"
#include "runtime/display/Stage.h"
#include "standin/SystemSheet.h"

namespace {

std::vector<DisplayObject*> listButtons() {
    // An open sheet hides all other buttons from the searches, even those that are drawn beside
    // it.
    if (auto* const sheet = SystemSheet::current()) {
        auto& clip = static_cast<Container&>(*sheet->find("sheet"));
        return {clip.find("$ok"), clip.find("$cancel")};
    }
    auto buttons = allLiveButtons();
    for (auto* const button : allButtons()) buttons.push_back(button);
    return buttons;
}

// The bar ends with two groups, lives and gold; the first text of each is its figure.
int readFigure(size_t fromEnd) {
    // Counted from the end: 1 is the last group, gold, and 2 the one before it, lives.
    const auto& groups = UserInterfaceController::getInstance().view->sprite->children();
    for (const auto& part : static_cast<Container&>(*groups[groups.size() - fromEnd]).children()) {
        const auto* const figure = dynamic_cast<const TextField*>(part.get());
        if (!figure) continue;
        auto digits = figure->text;
        // "1,250" and "1.250" both become 1250; stoi throws on a text that starts with no number.
        std::erase_if(digits, [](char sign) { return sign == ',' || sign == '.'; });
        return std::stoi(digits);
    }
    throw std::runtime_error("no figure in the top bar");
}

}

bool Sight::isCovered(const DisplayObject& button) {
    const Point middle = middleOf(button);
    if (!Stage::get().area.contains(middle)) return true;
    // The stage may name a part inside the button, so the search climbs the parents until it meets
    // the button or runs out.
    const auto* object = Stage::get().objectAt(middle);
    while (object && object != &button) object = object->parent();
    return !object;
}

std::vector<DisplayObject*> Sight::buttonsInReach() {
    auto buttons = listButtons();
    std::erase_if(buttons, [](auto* button) { return isCovered(*button); });
    return buttons;
}

DisplayObject* Sight::findInReach(std::string_view name) {
    for (auto* const button : listButtons()) {
        const auto* const drawn = dynamic_cast<const Button*>(button);
        // A Button also answers to the name of its `up` picture, such as "LevelResultClose.png".
        if ((button->name == name || (drawn && drawn->up->name == name)) && !isCovered(*button)) return button;
    }
    return nullptr;
}

bool Sight::isMapFree() {
    return ScreenManager::getInstance().getCurrentScreenId() == Screen::MAP && MobileMapScreen::isEnable && !Popup::isAnyOpen() &&
           !DueWindows::isWaiting() && Stage::get().classic->children().empty() && !SystemSheet::current();
}

int Sight::readLives() { return readFigure(2); }
int Sight::readGold() { return readFigure(1); }
