/*
 * Keeps the quests button on the map, with the number of rewards to collect, and runs the lesson
 * that points at it. refreshText builds the whole button anew, so a running lesson has to take
 * over the new one. The lesson waits its turn in DueWindows, then moves the button into its
 * popup's layer, and a click gives it back to the map. build must come before show and hide, which
 * use the button unchecked.
 */
#include "meta/quest/QuestButton.h"

#include "base/language/LanguageData.h"
#include "base/language/LanguageEvent.h"
#include "base/language/LanguageKey.h"
#include "engine/event/EventBroadcaster.h"
#include "engine/sound/SoundController.h"
#include "engine/util/StageUtil.h"
#include "engine/window/WindowScale.h"
#include "game/tutorial/MobileTutorialArrowUtil.h"
#include "meta/map/DueWindows.h"
#include "meta/map/MobileMapScreen.h"
#include "meta/quest/QuestController.h"
#include "meta/quest/QuestUtil.h"
#include "meta/quest/QuestView.h"
#include "meta/ui/ButtonUtil.h"
#include "meta/ui/UserInterfaceController.h"
#include "runtime/core/Text.h"
#include "runtime/vector/Clip.h"
#include "runtime/vector/ClipLibrary.h"
#include "runtime/vector/ClipText.h"

namespace {

constexpr double FROM_EDGE = 8, BELOW_BAR = 20;  // pixels

// A finished quest that has no slot just now would leave the lesson with nothing to point at.
bool isLessonDue() {
    const auto& quests = QuestController::getInstance();
    return quests.isTutorialComplete() && quests.amountToCollect() > 0;
}

}

void QuestButton::build() {
    QuestController::getInstance().buttonView = refTo(this);
    EventBroadcaster::addEventListener(LanguageEvent::CHANGE_LANGUAGE, this, &QuestButton::refreshText);
    refreshText();
}

void QuestButton::refreshText() {
    if (hasEnded()) return;
    const int amount = QuestController::getInstance().amountToCollect();
    const auto clip = ClipLibrary::app().create("mcQuestsButton");
    clip->text("$text").setText(Text::upper(LanguageData::localize(LanguageKey::QUESTS_TITLE)));
    clip->text("$amount.$text").setText(Text::of(amount));
    clip->child("$amount").visible = amount > 0;

    if (button) button->destroy();
    button = ButtonUtil::create(*clip, getWindowScale());
    button->name = "questButton";
    // The width depends on the translated text, so the place is worked out anew: on a stage of
    // 1000, a button 120 wide goes to 872.
    button->x = std::round(StageUtil::STAGE_WIDTH - button->width() - FROM_EDGE);
    button->y = UserInterfaceController::getInstance().height() + BELOW_BAR;
    button->visible = MobileMapScreen::isEnable;
    button->onTrigger.add({this, &QuestButton::onClick});
    mapLayer->addChild(button);

    // The arrow still belongs to the button just destroyed, and the new one lies on the map
    // beneath the lesson.
    if (tutorial) return pointAtButton();
    // The flag keeps a second refresh from queueing the lesson twice while it waits.
    if (isLessonDue() && !std::exchange(isTutorialAskedFor, true)) DueWindows::add({this, &QuestButton::createTutorial});
}

void QuestButton::createTutorial() {
    isTutorialAskedFor = false;
    // Asked again, because the rewards may have been collected during the wait.
    if (!isLessonDue()) return;
    QuestUtil::isTutorial = true;
    tutorial = make<Popup>(make<Container>(), Popup::Options{.hasSound = false});
    pointAtButton();
}

void QuestButton::pointAtButton() {
    button->visible = true;
    tutorial->layer->addChild(button);
    if (arrow) arrow->destroy();
    arrow = make<MobileTutorialArrowUtil>(*button, false);
}

void QuestButton::destroyTutorial() {
    if (!tutorial) return;
    QuestUtil::isTutorial = false;
    std::exchange(arrow, nullptr)->destroy();
    // The button returns to the map before the popup is destroyed, as it lies in that popup's
    // layer.
    mapLayer->addChild(button);
    std::exchange(tutorial, nullptr)->destroy();
}

void QuestButton::onClick() {
    SoundController::getInstance().playSoundFX("sClick");
    // Made while QuestUtil::isTutorial is still true, for destroyTutorial clears it.
    make<QuestView>();
    destroyTutorial();
}

void QuestButton::show() { button->visible = true; }

// During the lesson the button stays visible, or the arrow would point at nothing.
void QuestButton::hide() { button->visible = tutorial != nullptr; }

void QuestButton::destroy() {
    if (hasEnded()) return;
    EventBroadcaster::removeEventListener(LanguageEvent::CHANGE_LANGUAGE, this, &QuestButton::refreshText);
    end();  // before the lesson's end, which lets the next due window open
    destroyTutorial();
    button->destroy();
}
