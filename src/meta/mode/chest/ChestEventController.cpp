/*
 * Places the chests of a live event at fixed distances from the level where the player met it, and
 * pays each one out once. init finds the event and asks for the saved progress; the reply fixes
 * baseLevel, from which every chest's level is reckoned. show waits until both that reply and the
 * pictures are there, and then makes the markers. A filled slot in `markers` means a closed chest
 * on the map, and saveChestReward does nothing without one.
 */
#include "meta/mode/chest/ChestEventController.h"

#include "base/config/LevelData.h"
#include "base/config/Movies.h"
#include "base/net/GameRequestController.h"
#include "base/player/Ledger.h"
#include "base/player/UserDataController.h"
#include "engine/resource/Resource.h"
#include "engine/resource/ResourceManager.h"
#include "engine/storage/SharedObjectPersist.h"
#include "meta/account/AccountRecord.h"
#include "meta/map/MapController.h"
#include "meta/map/section/SectionController.h"
#include "meta/map/section/SectionsView.h"
#include "meta/mode/chest/ChestEventMapItemView.h"
#include "meta/mode/chest/ChestEventUtil.h"
#include "meta/mode/chest/ChestEventView.h"
#include "meta/mode/live/EventController.h"
#include "runtime/core/Text.h"
#include "runtime/time/Calls.h"

namespace {

using ChestRewardUtil::CHESTS;

constexpr auto STORED_PROGRESS = "chest_event_progress";  // {id, level}: the server keeps nothing for a guest

const UserDataModel& player() { return UserDataController::getInstance().model; }

std::string keyOf(int index) { return Text::join("id_", index); }

}

void ChestEventController::init() {
    if (!canHaveEvent()) return;
    AccountRecord::getInstance().onArrival.add({this, &ChestEventController::onArrival});
    if (!entry) {
        const auto found = EventController::getInstance().getEventByType("chest");
        if (!found || !found->canStart()) return;
        entry = found;
    }
    // onArrival clears hasProgress, so the next init asks again for the account that has arrived.
    if (!hasProgress) GameRequestController::getInstance().getProgress({this, &ChestEventController::onProgress});
    Movies::load(Resource::CHEST, Resource::CHEST, {});
}

void ChestEventController::onProgress(const Value& reply) {
    // The first usable reply wins. One without a list changes nothing, so show keeps waiting.
    if (hasProgress || !reply["progress"].isList()) return;
    hasProgress = true;
    progress = {};
    for (const auto& saved : reply["progress"].list()) {
        if (saved["event_id"].toText() == entry->id) progress = saved["progress"].object();
    }
    const bool isKnown = progress["level"].toInt() > 0;
    const auto stored = SharedObjectPersist::getInstance().getData(STORED_PROGRESS);
    // The server's level comes first, then the one stored here for the same event, then the
    // player's highest. With no record on the server, 12 stored and the player now at 15, the base
    // stays 12 and the chests stand at 14, 16 and 20.
    const int level = isKnown                              ? progress["level"].toInt()
                      : stored["id"].toText() == entry->id ? stored["level"].toInt()
                                                           : player().maxLevel;
    baseLevel = std::clamp(level, 1, LevelData::MAX_LEVEL);
    progress.set("level", baseLevel);
    // Also hands a level that was known only on this device to the server.
    if (!isKnown) saveProgress();
}

void ChestEventController::saveProgress() {
    SharedObjectPersist::getInstance().setData(STORED_PROGRESS, Value::Object{{"id", entry->id}, {"level", baseLevel}});
    GameRequestController::getInstance().saveProgress(entry->id, progress);
}

void ChestEventController::show() {
    const auto& map = MapController::getInstance();
    if (!canHaveEvent() || !entry || !map.screen) return;
    // Clears the markers of an earlier call, which would otherwise stand under the new ones.
    destroy();
    if (hasProgress && ResourceManager::getInstance().exists(Resource::CHEST)) {
        placeMarkers();
    } else {
        // Tries again every tenth of a second. The call belongs to map.visit, so the attempts stop
        // when that ends.
        delayedCall(0.1, {map.visit, [this] { show(); }});
    }
}

// The chest of the player's own level waits there until it has been granted, also from one start of the game to the next.
void ChestEventController::placeMarkers() {
    for (int index = 0; index < CHESTS; index++) {
        const int level = getLevelById(index);
        const bool isAhead = player().prevLevel < level || player().maxLevel == level;
        const auto place = ChestEventUtil::getPositionByLevel(level);
        // A chest that isn't placed leaves its slot empty, which hasChest reads as no chest.
        if (isAhead && place && !isGranted(index))
            markers[size_t(index)] = make<ChestEventMapItemView>(entry, *ChestEventUtil::getParent(), index + 1, *place);
    }
    const auto& sections = SectionController::getInstance().view;
    if (sections && !hasChest(player().maxLevel)) sections->refreshIndexOfButtonWithArrow();
}

bool ChestEventController::hasChest(int level) const {
    const int index = indexOf(level);
    // The test for -1 must come before the index is turned into a size_t.
    return index >= 0 && markers[size_t(index)];
}

void ChestEventController::saveChestReward(int level) {
    if (!hasChest(level)) return;
    const int index = indexOf(level);
    Prize prize{.reason = "chest", .level = level};
    for (const auto item : ChestRewardUtil::REWARD[size_t(index)]) prize.items[std::string(item)] = 1;
    // Credits only when the claim succeeds, so the same chest can't pay twice. The progress is
    // written either way and so catches up with a claim made earlier.
    if (Ledger::claim(getClaimId(index))) Ledger::credit(prize);
    progress.set(keyOf(index), level);
    saveProgress();

    // The slot is emptied before the marker fades: hasChest is false at once, and a later destroy
    // leaves the fading marker to end by itself.
    std::exchange(markers[size_t(index)], nullptr)->hide();
    make<ChestEventView>(entry, index + 1, true);
}

int ChestEventController::getLevelById(int index) const {
    // An index outside 0 to 2 gives the base level itself.
    return baseLevel + (index >= 0 && index < CHESTS ? ChestRewardUtil::DISTANCE[size_t(index)] : 0);
}

int ChestEventController::indexOf(int level) const {
    for (int index = 0; index < CHESTS; index++) {
        if (getLevelById(index) == level) return index;
    }
    return -1;
}

// Either record is enough, so a chest stays granted even if its progress never reached the server.
bool ChestEventController::isGranted(int index) const { return progress.has(keyOf(index)) || Ledger::isClaimed(getClaimId(index)); }

std::string ChestEventController::getClaimId(int index) const { return Text::join("chest:", entry->id, ":", index); }

void ChestEventController::refreshIndexByLevel(int level) {
    if (hasChest(level)) markers[size_t(indexOf(level))]->refreshIndex();
}

void ChestEventController::destroy() {
    for (const auto& marker : std::exchange(markers, {})) {
        if (marker) marker->destroy();
    }
}
