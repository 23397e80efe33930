/*
 * Lays out the gold store: a popup with a line about friends who have bought, and tiles that drop
 * in one after another. The controller first fills the package arrays and calls
 * showFriendsOrder(), then show(), which opens the popup and schedules createItems(). Closing runs
 * through the controller back to hide(), and destroy() follows once the popup reports that it has
 * closed.
 */
#include "meta/store/StoreView.h"

#include "base/analytics/GameAnalyticsController.h"
#include "base/config/DateUtil.h"
#include "base/config/PackUtil.h"
#include "base/language/LanguageData.h"
#include "base/language/LanguageKey.h"
#include "base/player/PersonName.h"
#include "base/player/UserDataController.h"
#include "meta/store/StoreController.h"
#include "meta/store/StoreData.h"
#include "meta/store/StoreItemView.h"
#include "meta/store/pack/PackOffer.h"
#include "meta/store/promotion/StorePromotionTag.h"
#include "meta/ui/Popup.h"
#include "runtime/core/Text.h"
#include "runtime/time/Calls.h"
#include "runtime/vector/Clip.h"
#include "runtime/vector/ClipLibrary.h"
#include "runtime/vector/ClipText.h"

namespace {

constexpr Point FIRST_TILE = {30, 131}, APART = {142, 211};
constexpr double FRIENDS_HEIGHT = 50, FRIENDS_SHIFT = 45;  // what window and tiles give up without the line about friends
// Counted from 0, so these are the third and the sixth tile.
constexpr size_t POPULAR_TILE = 2, BEST_VALUE_TILE = 5;

// Of the background, during the promotion.
int getPromotionFrame() {
    // The first match decides the frame; on other days of the promotion it is 2.
    if (DateUtil::isHalloween()) return 3;
    if (DateUtil::isBlackFriday()) return 4;
    return DateUtil::isCyberMonday() ? 5 : 2;
}

}

StoreView::StoreView() : content(ClipLibrary::app().create("mcStore")) {
    content->text("$title").setText(LanguageData::localize(LanguageKey::BUY_GOLD));
    GameAnalyticsController::getInstance().trackDesignEvent("StoreWindow:Show");
}

// One friend is named, several are counted, and with none the line goes and the window shrinks.
// hasFriends carries that last case to createItems(), which moves the tiles up.
void StoreView::showFriendsOrder(const Value& data) {
    const auto& friends = data["friends"].list();
    auto& line = content->text("$friends");
    if (friends.size() == 1) {
        // The name is escaped because the line is read as markup; the localized part may hold tags
        // of its own.
        line.setMarkup(Text::escape(readPersonName(friends[0]["name"])) + LanguageData::localize(LanguageKey::FRIEND_ALREADY_BOUGHT));
    } else if (friends.size() > 1) {
        // Where a name stands on a line of its own, a number doesn't.
        const auto bought = Text::replace(LanguageData::localize(LanguageKey::FRIENDS_ALREADY_BOUGHT), "<br>", " ");
        line.setMarkup(Text::join(friends.size(), bought));
    } else {
        hasFriends = false;
        line.visible = false;
        auto& background = content->child("$bg");
        background.setHeight(background.height() - FRIENDS_HEIGHT);
        content->child("$foot").y -= FRIENDS_HEIGHT;
    }
}

void StoreView::show(Container&) {
    if (StoreData::IS_50_OFF) content->clip("$bg").goToAndStop(getPromotionFrame());
    popup = make<Popup>(*content, Popup::Options{.bar = Popup::Bar::shown, .hidesOthers = true, .onClosed = {this, &StoreView::destroy}});
    // The button calls the controller, not this view, so that the countdown resumes and the
    // store's flags are cleared too.
    popup->window->addEventToButton("$close", {&StoreController::getInstance(), &StoreController::hide});
    delayedCall(0, {this, &StoreView::createItems});  // the window is on its way by then
    if (StoreData::IS_50_OFF) showTag();
}

// The tag counts, so it lies above the picture of the window.
void StoreView::showTag() {
    const auto clip = refTo(&content->clip("$bg.$tag"));
    // The tag's place is given within the background. The matrix turns it into window coordinates,
    // and the popup's scale into those of the container: a tag at x = 20 in an unscaled background
    // at x = 10 lands at 60 for scale 2.
    const Point place = content->child("$bg").matrix() * Point{clip->x, clip->y};
    clip->x = std::round(place.x * popup->scale);
    clip->y = std::round(place.y * popup->scale);
    clip->setScale(popup->scale);
    popup->container->addChild(clip);
    tag = make<StorePromotionTag>(clip);
}

void StoreView::destroy() {
    if (tag) tag->destroy();
    ItemsView::destroy();
}

void StoreView::createItems() {
    const auto& player = UserDataController::getInstance().model;
    std::vector<Ref<StoreItemView>> tiles;
    for (size_t i = 0; i < arrayA.size(); i++) tiles.push_back(createPackage(i));
    // Packs and badges below rely on six packages; with fewer, no tile is shown.
    if (tiles.size() <= BEST_VALUE_TILE) return;

    if (PackUtil::isChampionsPack) {
        // The second package moves to the front and the champions pack takes its place, so the
        // first package drops out.
        tiles[0] = std::exchange(tiles[1], make<StoreItemView>(StoreItemView::champions));
    } else if (PackUtil::isSuperPack) {
        tiles[0] = make<StoreItemView>(StoreItemView::super);
    } else if (!player.isPayingUser && player.maxLevel >= PackOffer::FIRST_LEVEL) {
        // Here the last package gives way, and the others move one place on.
        tiles.pop_back();
        tiles.insert(tiles.begin(), make<StoreItemView>(StoreItemView::starter));
    } else {
        // Badges appear only when no pack is shown, so these positions still belong to the third
        // and sixth packages.
        tiles[POPULAR_TILE]->showBadge("$popular", LanguageKey::MORE_POPULAR);
        tiles[BEST_VALUE_TILE]->showBadge("$best_value", LanguageKey::BEST_VALUE);
    }

    // Each is drawn only when it drops, so that no frame has to draw them all.
    const auto shelf = make<Container>();
    popup->container->addChild(shelf);
    for (const auto& tile : tiles) {
        // Tiles fill rows of three. The fifth has place 4, so row 1 and column 1: x = 30 + 142 =
        // 172 and y = 131 + 211 = 342, or 297 without friends. It drops after 0.5 seconds.
        const int place = int(vItem.size()), row = place / 3;
        tile->content->x = FIRST_TILE.x + place % 3 * APART.x;
        tile->content->y = FIRST_TILE.y + row * APART.y - (hasFriends ? 0 : FRIENDS_SHIFT);
        const auto drop = [tile = tile.get(), shelf, scale = popup->scale] { tile->dropIn(*shelf, scale); };
        delayedCall((place + 1) * 0.1, {tile, drop});
        vItem.push_back(tile);
    }
}

Ref<StoreItemView> StoreView::createPackage(size_t index) const {
    // Packages count from 1, the arrays from 0. The price is passed on as text.
    return make<StoreItemView>(int(index) + 1, Value(arrayA[index]).toInt(), Value(arrayF[index]).toInt(), arrayV[index]);
}

void StoreView::hide() {
    GameAnalyticsController::getInstance().trackDesignEvent("StoreWindow:Close");
    popup->hide();
}
