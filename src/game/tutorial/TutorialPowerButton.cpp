/*
 * Teaches a power by lifting its button out of the bar and above the darkness, with a bubble and
 * an arrow. The tap on the button calls reset(), and clear() puts the button back among the game's
 * own layers. The power is marked as taught as soon as the lesson is made, before it is shown.
 */
#include "game/tutorial/TutorialPowerButton.h"

#include "base/language/LanguageData.h"
#include "engine/util/StageUtil.h"
#include "engine/window/GpuGlobal.h"
#include "game/level/flow/LevelController.h"
#include "game/power/MobilePowersView.h"
#include "game/power/PowersController.h"
#include "game/tutorial/MobileTutorialArrowUtil.h"
#include "game/tutorial/TutorialBubble.h"
#include "runtime/time/Calls.h"

static int getRuzuPowerPosition() { return StageUtil::STAGE_HEIGHT / 2; }

TutorialPowerButton::TutorialPowerButton(int text, std::string_view taught) : text(text) {
    power = taught;
    PowersController::getInstance().taught = taught;
}

void TutorialPowerButton::create() {
    // An existing bubble means that the step is already on show.
    if (bubble || !LevelController::getInstance().view) return;
    const auto& bar = PowersController::getInstance().view;
    auto* const item = bar ? bar->getPowerItemViewByName(power) : nullptr;
    if (!item || !item->button) return reset();  // a player who doesn't have it yet

    darken();
    say(LanguageData::DATA->getTutorial(text, 0));
    bubble->container->y = getRuzuPowerPosition() - int(bubble->container->height()) / 4;
    const auto& button = item->container;
    GpuGlobal::FRONT->addChild(button);
    arrow = make<MobileTutorialArrowUtil>(*button);
    const Rect area = button->bounds();
    way = {{area.x + area.width / 2, area.y + area.height / 2}};
    item->button->onTrigger.add({this, &TutorialPowerButton::reset});
}

void TutorialPowerButton::clear() {
    // The arrow is made only after the button has been lifted, so it also tells whether there is
    // one to put back. The item is looked up again because the bar may be gone by now.
    if (arrow) {
        std::exchange(arrow, nullptr)->destroy();
        const auto& bar = PowersController::getInstance().view;
        if (auto* const item = bar ? bar->getPowerItemViewByName(power) : nullptr) GpuGlobal::CONTAINER->addChild(item->container);
    }
    MobileTutorialLevel::clear();
}
