/*
 * Buys in the gold store with a finger: looks up the drawn tiles of the open store, taps the buy
 * button of one that stands still, and waits in stepped time until the transaction controller is
 * idle. Without an open store the list of tiles is empty, and tapTile() throws once its wait is
 * over.
 */
#include "harness/Shopper.h"

#include "engine/window/GpuObject.h"
#include "harness/Finger.h"
#include "meta/store/StoreController.h"
#include "meta/store/StoreItemView.h"
#include "meta/store/StoreView.h"
#include "meta/store/transaction/TransactionController.h"
#include "runtime/display/Stage.h"
#include "runtime/time/Steps.h"
#include "runtime/time/Tween.h"
#include "runtime/vector/Clip.h"
#include "runtime/vector/ClipText.h"

namespace {

constexpr std::string_view PREFIX = "tile_";

std::vector<Ref<Container>> findTiles() {
    std::vector<Ref<Container>> tiles;
    if (const auto& view = StoreController::getInstance().view) {
        for (const auto& item : view->vItem) {
            if (const auto& drawn = static_cast<StoreItemView&>(*item).gpuObject) tiles.push_back(drawn->container);
        }
    }
    return tiles;
}

}

void Shopper::tapTile(const std::string& name) {
    // Looks the tiles up anew at each poll, so one that appears or lands during the wait is still
    // found.
    const auto tapIfLanded = [&] {
        for (const auto& tile : findTiles()) {
            // "tile_600" is asked for as "600".
            if (tile->name.substr(PREFIX.size()) != name || isTweening(*tile)) continue;
            tap(*tile->find("$buy"));
            return true;
        }
        return false;
    };
    if (!wait(tapIfLanded, 5)) throw std::runtime_error("no tile " + name + " among: " + getTiles());
}

void Shopper::buy(const std::string& name) {
    tapTile(name);
    waitForOutcome();
}

void Shopper::waitForOutcome() {
    if (!wait([] { return !TransactionController::getInstance().isBusy(); }, 120)) throw std::runtime_error("the purchase has no end");
    // Gives the windows time to come to rest after the purchase.
    Steps::advance(1);
}

std::string Shopper::getTiles() {
    std::string names;
    for (const auto& tile : findTiles()) names += (names.empty() ? "" : " ") + tile->name.substr(PREFIX.size());
    return names;
}

std::string Shopper::getBanner() {
    // A null stays null through dynamic_cast, so a missing warning and an object that is no Clip
    // both give an empty text.
    auto* const banner = dynamic_cast<Clip*>(Stage::get().classic->find("goldWarning"));
    return banner ? banner->text("$text").text() : "";
}
