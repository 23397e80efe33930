/*
 * Draws one slot from the quest as it stands when it drops in; later progress doesn't change the
 * drawing. A timer leads from enter() to drop(), which builds the art and its button. A click goes
 * to the controller, which has the payment shown and then destroys the view. A finished quest may
 * also start the lesson, which darkens the window around its slot.
 */
#include "meta/quest/QuestItemView.h"

#include "base/language/LanguageData.h"
#include "base/language/LanguageKey.h"
#include "engine/util/NumberUtil.h"
#include "game/level/display/LevelDataGold.h"
#include "game/tutorial/MobileTutorialArrowUtil.h"
#include "meta/quest/QuestController.h"
#include "meta/quest/QuestUtil.h"
#include "runtime/core/Text.h"
#include "runtime/display/Quad.h"
#include "runtime/display/Stage.h"
#include "runtime/time/Tween.h"
#include "runtime/vector/Clip.h"
#include "runtime/vector/ClipLibrary.h"
#include "runtime/vector/ClipText.h"

namespace {

// In the units of the window's art.
constexpr double LEFT = 44, TOP = 101, PITCH = 132;
// Where the bar's mask stands when the bar is full.
constexpr double BAR_LEFT = 55;

std::string group(int number) { return NumberUtil::round(Text::of(number)); }

std::string textIn(const std::map<std::string, std::string>& texts, const std::string& language) {
    const auto found = texts.find(language);
    return found == texts.end() ? "" : found->second;
}

}

Ref<Clip> QuestItemView::fill(const QuestItemModel& quest) {
    const auto clip = ClipLibrary::app().create("mcQuestItem");
    clip->goToAndStop(quest.isComplete() ? 2 : 1);
    // Both texts must exist in the player's language, or both are taken in English, so that a slot
    // never mixes the two.
    const bool isTranslated = quest.names.contains(LanguageData::LANGUAGE) && quest.description.contains(LanguageData::LANGUAGE);
    const auto language = isTranslated ? LanguageData::LANGUAGE : "en";
    clip->text("$title").setText(textIn(quest.names, language));
    clip->text("$subtitle").setText(textIn(quest.description, language));
    QuestUtil::showGoal(clip->clip("$goal"), quest.goal.type);

    // A finished quest shows its goal, whatever was counted: 23 of 20 reads 20/20, and the bar
    // stays within its frame.
    const int counted = quest.isComplete() ? quest.goal.quantity : quest.progress.quantity;
    clip->text("$progress").setText(Text::join(group(counted), "/", group(quest.goal.quantity)));
    auto& mask = clip->child("$mask");
    // The mask slides in from the left. With a width of 200 and 5 of 20 done, it stands at 55 -
    // 150 = -95.
    mask.x = BAR_LEFT - mask.width() * (1 - double(counted) / quest.goal.quantity);

    clip->text("$prize").setText(LanguageData::localize(LanguageKey::QUESTS_PRIZE));
    clip->text("$amount").setText(Text::join(group(quest.reward.quantity), quest.reward.id == QuestItemModel::COIN ? "" : "x"));
    // A reward without a frame of its own leaves the icon as it is.
    if (auto& icon = clip->clip("$icon"); icon.hasFrame(quest.reward.id)) icon.goToAndStop(quest.reward.id);
    if (quest.isComplete()) clip->text("$collect.$text").setText(LanguageData::localize(LanguageKey::QUESTS_COLLECT));
    return clip;
}

void QuestItemView::enter(double delay) {
    delayedCall(delay, {this, &QuestItemView::drop});
    // The flag is taken only by a finished quest, and by the first one alone, so there is one
    // lesson even when several slots are done.
    if (isDone && std::exchange(QuestUtil::isTutorial, false)) tutorialStart = delayedCall(0.5, {this, &QuestItemView::createTutorial});
}

void QuestItemView::drop() {
    gpu = make<GpuObject>(*fill(*questModel), scale);
    gpu->updateButtonsIndex();
    gpu->addEventToButton("$collect", {this, &QuestItemView::onClickCollect});
    const auto& container = gpu->container;
    // Slot 1 at scale 2 belongs at (101 + 132) * 2 = 466. It starts 60 higher, at 406, and bounces
    // down.
    const double place = std::round((TOP + PITCH * activeIndex) * scale);
    container->x = std::round(LEFT * scale);
    container->y = place - 30 * scale;
    container->alpha = 0;
    parent.addChild(container);
    tween(container, 0.6).to(Prop::y, place).ease(Ease::bounceOut);
    tween(container, 0.6).to(Prop::alpha, 1);
}

void QuestItemView::createTutorial() {
    // It reaches beyond the stage on all sides, wherever the window stands.
    const Rect stage = Stage::get().area;
    tutorialLayer = make<Quad>(Rect{-stage.width, -stage.height, 3 * stage.width, 3 * stage.height}, 0, 0.6);
    // The darkness lets touches through to what lies below.
    tutorialLayer->touchable = false;
    tutorialLayer->alpha = 0;
    tween(tutorialLayer, 0.3).to(Prop::alpha, 1);
    parent.addChild(tutorialLayer);
    // Adding the slot again puts it above the darkness, so that it alone stays bright.
    parent.addChild(gpu->container);
    const auto& button = *gpu->getButton("$collect")->button;
    arrow = make<MobileTutorialArrowUtil>(button, true, false, button.y + 10 * scale);  // above the slot, to leave its prize in sight
}

void QuestItemView::destroyTutorial() {
    // The lesson may still be waiting for its time. A second call finds nothing left, which
    // matters because destroy() calls this again after a click.
    tutorialStart.cancel();
    if (tutorialLayer) std::exchange(tutorialLayer, nullptr)->destroy();
    if (arrow) std::exchange(arrow, nullptr)->destroy();
}

void QuestItemView::onClickCollect() {
    // The quest is marked as collected before its view goes, so another tap can't collect twice.
    if (questModel->isCollected()) return;
    destroyTutorial();
    QuestController::getInstance().collectQuest(questModel->id, activeIndex);
}

void QuestItemView::showPayment() {
    const auto& reward = questModel->reward;
    // The controller calls this while the button is still there. Items have no such effect.
    if (reward.id == QuestItemModel::COIN) LevelDataGold::raiseGold(*gpu->getButton("$collect")->button, reward.quantity);
}

void QuestItemView::destroy() {
    destroyTutorial();
    // There is no art yet when the view goes before it has dropped in.
    if (gpu) gpu->destroy(true);
    ItemView::destroy();
}
