/*
 * Runs the row of boosters on a level's window. createView puts an item on the clip for each of
 * the model's three boosters, the caller draws that clip into a GpuObject, and addEvents then ties
 * the drawn buttons to the items. refreshAmounts, highlight and showWarning use the stored window,
 * so with items present they need addEvents to have come first. destroyView ends the cycle, and
 * createView calls it itself.
 */
#include "game/booster/BoosterController.h"

#include "base/language/LanguageData.h"
#include "base/language/LanguageKey.h"
#include "engine/event/DataLoaderEvent.h"
#include "engine/event/EventBroadcaster.h"
#include "engine/picture/ImageUtil.h"
#include "engine/window/GpuObject.h"
#include "engine/window/WindowScale.h"
#include "game/booster/BoosterItemView.h"
#include "meta/store/StoreController.h"
#include "meta/store/transaction/TransactionWarning.h"
#include "runtime/core/Text.h"
#include "runtime/vector/Clip.h"
#include "runtime/vector/ClipLibrary.h"

void BoosterController::createView(Clip& panel, const LevelModel& level, bool isLost) {
    constexpr double APART = 95;
    const Point first = isLost ? Point{51, 274} : Point{94, 304};
    // Empties vItem, whose size gives the next place below.
    destroyView();
    for (auto* const booster : model.getBoostersByLevel(level)) {
        const auto place = double(vItem.size());
        // The third booster in the window before a level has place 2, so it becomes slot 3 at x =
        // 94 + 95 * 2 = 284.
        vItem.push_back(make<BoosterItemView>(*booster, panel, int(place) + 1, first.x + APART * place, first.y));
    }
}

void BoosterController::addEvents(const Ref<GpuObject>& drawn) {
    window = drawn;
    for (const auto& item : vItem) {
        const auto onClick = [this, item = item.get(), drawn] {
            removeArrow();
            item->onClick(drawn);
        };
        // A name without a button in the window is passed over, so no check is needed here.
        window->addEventToButton(item->content->name, {item, onClick});
    }
}

void BoosterController::refreshAmounts() {
    for (const auto& item : vItem) item->refresh(*window);
}

void BoosterController::highlight() {
    for (const auto& item : vItem) item->highlight(*window);
}

void BoosterController::lowlight() {
    for (const auto& item : vItem) item->lowlight();
}

void BoosterController::destroyView() {
    // Goes through vItem, so it has to come before the clear; otherwise the lifted copies would
    // stay on the screen.
    lowlight();
    removeArrow();
    vItem.clear();
    window = nullptr;
}

// Out of "Choose boosters:".
std::string BoosterController::getWarningLabel() {
    // The second word is "boosters:", its last s is at index 7, and the seven letters before it
    // are "booster". A word without an s stays whole, and a text of one word gives an empty label.
    const auto words = Text::split(LanguageData::localize(LanguageKey::BOOSTER_HELP), " ");
    return words.size() > 1 ? words[1].substr(0, words[1].rfind('s')) : "";
}

void BoosterController::showWarning(int cost) {
    for (const auto& item : vItem) item->blink(*window);
    if (!arrow && !vItem.empty()) addArrow();
    const auto openStore = [cost] {
        EventBroadcaster::broadcastEvent(DataLoaderEvent(DataLoaderEvent::DESTROY_DATA_LOADER));
        StoreController::getInstance().loadAndShow();
        TransactionWarning::addGoldWarningSoon(cost, "power", getWarningLabel());
    };
    EventBroadcaster::broadcastEvent(DataLoaderEvent(DataLoaderEvent::SHOW_DATA_LOADER));
    // The loading indicator stands for this one second, and openStore takes it down before the
    // store comes.
    delayedCall(1, {this, openStore});
}

void BoosterController::addArrow() {
    const auto first = window->getButton(vItem.front()->content->name);
    if (!first) return;
    const auto& item = *first->button;
    arrow = ImageUtil::getImageAndAplyScaleToDisplay(*ClipLibrary::app().create("mcTutorialArrowMobile"), getWindowScale());
    arrow->touchable = false;
    // Leaves a gap of 0.4 arrow widths, but never goes past the left edge: with an arrow 50 wide,
    // a button at 100 gives 30, and one at 60 gives 0 instead of -10.
    arrow->x = std::max(0.0, std::round(item.x - 1.4 * arrow->width()));
    arrow->y = std::round(item.y + (item.height() - arrow->height()) / 2);
    window->container->addChild(arrow);
}

void BoosterController::removeArrow() {
    if (arrow) std::exchange(arrow, nullptr)->destroy();
}
