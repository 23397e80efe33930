/*
 * Takes clips from the gifts movie and fills their reward slots from a fixed table. The number of
 * a package picks the row, and the value of an Icon is the frame that the slot goes to. A new
 * package therefore needs a row at its own number, and a new icon has to stand where its frame is.
 */
#include "meta/store/gift/StoreGiftArt.h"

#include "engine/resource/Resource.h"
#include "engine/resource/ResourceManager.h"
#include "meta/store/gift/StoreGiftPackage.h"
#include "runtime/core/Text.h"
#include "runtime/vector/Clip.h"
#include "runtime/vector/ClipText.h"

namespace {

enum Icon { none, smallGold, mediumGold, largeGold, shuffle, hammer, infiniteLives, greenTiles, extraMoves };  // a slot's frames

struct Slot {
    Icon icon;
    std::string_view text;
};

constexpr int SLOTS = 4;
constexpr Slot CONTENTS[][SLOTS] = {
    {},  // by the number of the package
    {{smallGold, "990"}, {shuffle, "1x"}, {hammer, "1x"}, {none, ""}},
    {{mediumGold, "1250"}, {infiniteLives, "12h"}, {shuffle, "1x"}, {greenTiles, "1x"}},
    {{largeGold, "4950"}, {infiniteLives, "24h"}, {hammer, "1x"}, {extraMoves, "1x"}},
};

}

Ref<Clip> StoreGiftArt::create(std::string_view clipName) {
    const auto clip = ResourceManager::getInstance().getDisplayObjectFromResource(Resource::CHRISTMAS_GIFTS, clipName);
    // Callers use the clip without asking whether it is there, so a missing one stops here with
    // its name.
    if (!clip) throw std::runtime_error(Text::join("The gifts movie has no ", clipName));
    return clip;
}

void StoreGiftArt::showContents(Clip& clip, const StoreGiftPackage* package) {
    // Row 0 is empty, so all four slots are hidden for an unknown package. Any other number has to
    // have its row in the table.
    const int number = package ? package->number : 0;
    clip.clip("$gift").goToAndStop(number);
    const auto& slots = CONTENTS[number];
    // Three stand in the middle of the room for four.
    const double shift = slots[SLOTS - 1].icon == none ? (clip.child("$reward_2").x - clip.child("$reward_1").x) / 2 : 0;
    for (int i = 0; i < SLOTS; i++) {
        auto& slot = clip.clip(Text::join("$reward_", i + 1));
        slot.visible = slots[i].icon != none;
        slot.goToAndStop(slots[i].icon);
        slot.text("$text").setText(slots[i].text);
        // Added to the present position, so a clip is to be filled only once. With slots 100
        // apart, package 1 moves its three by 50.
        slot.x += shift;
    }
}
