/*
 * Builds one tile of the gold store, either a gold package or a pack, and starts its purchase. A
 * constructor only fills in texts and frames of the vector clip; StoreView then sets the clip's
 * position and may add a badge. dropIn() turns the clip into a drawn object with a working button
 * and lets it fall into place. A tap leads to a transaction request for gold, or to PackPurchase
 * for a pack.
 */
#include "meta/store/StoreItemView.h"

#include "base/config/PackUtil.h"
#include "base/language/LanguageData.h"
#include "base/language/LanguageKey.h"
#include "engine/event/EventBroadcaster.h"
#include "engine/util/NumberUtil.h"
#include "engine/window/GpuObject.h"
#include "meta/store/StoreData.h"
#include "meta/store/pack/PackContents.h"
#include "meta/store/pack/PackCountdown.h"
#include "meta/store/pack/PackPurchase.h"
#include "meta/store/transaction/TransactionEvent.h"
#include "meta/store/transaction/TransactionOptionsModel.h"
#include "runtime/core/Text.h"
#include "runtime/time/Tween.h"
#include "runtime/vector/Clip.h"
#include "runtime/vector/ClipLibrary.h"
#include "runtime/vector/ClipText.h"

namespace {

struct PackTile {
    std::string_view type, name;  // of Transaction; of LanguageKey
    std::string_view article;     // which the Portuguese name loses, for lack of room
    int frame;                    // of the icon
};
// By Kind, from the first pack on.
constexpr PackTile PACK_TILES[] = {
    {Transaction::STARTER_PACK, LanguageKey::STARTER_PACK_LOWER, " de", 7},
    {Transaction::SUPER_PACK, LanguageKey::SUPER_PACK_LOWER, "", 8},
    {Transaction::CHAMPIONS_PACK, LanguageKey::CHAMPIONS_PACK_LOWER, " dos", 9},
};
// Kinds are numbered from normal, so starter becomes index 0 and champions 2. A normal tile has no
// entry and must not ask for one.
const PackTile& getPackTile(StoreItemView::Kind kind) { return PACK_TILES[kind - StoreItemView::starter]; }

std::string getName(const PackTile& tile) {
    const auto name = LanguageData::localize(tile.name);
    return LanguageData::LANGUAGE == "pt" && !tile.article.empty() ? Text::replace(name, tile.article, "") : name;
}

std::string_view getCurrency() { return StoreCurrencyUtil::getCurrency(LanguageData::LANGUAGE); }

// Both badges start hidden; showBadge() reveals the one it is given.
Ref<Clip> createClip() {
    const auto clip = ClipLibrary::app().create("mcStoreItem");
    clip->child("$popular").visible = false;
    clip->child("$best_value").visible = false;
    return clip;
}

}

// The tile shows paid and free gold together, while amountInt keeps the paid part for the purchase
// request. With 1000 and 200 free the sum is 1200, and during the promotion the new amount is 1200
// * 3 / 2 = 1800, with the old one struck through.
StoreItemView::StoreItemView(int package, int quantity, int free, std::string_view price)
    : kind(normal), amountInt(quantity), content(createClip()) {
    content->clip("$icon").goToAndStop(package);
    content->text("$title.$amount").setText(NumberUtil::round(Text::of(quantity + free)));
    content->text("$buy.$text").setText(StoreCurrencyUtil::getPrice(getCurrency(), std::string(price)));
    if (!StoreData::IS_50_OFF) return;
    content->text("$amount_new").setText(NumberUtil::round(Text::of(StoreData::getPromotionGold(quantity + free))));
    content->child("$icon").y -= 12;  // clear of the new amount
    const auto& old = content->text("$title.$amount");
    auto& strike = content->child("$title.$strike");
    strike.visible = true;
    // The line reaches 6 beyond the text on either side and is centred on the field. For a text 60
    // wide in a field 100 wide at x = 10, it is 72 wide and starts at 10 + (100 - 72) / 2 = 24.
    strike.setWidth(old.textWidth() + 12);
    strike.x = old.x + (old.width() - strike.width()) / 2;
}

StoreItemView::StoreItemView(Kind pack) : kind(pack), content(createClip()) {
    const auto& starterPack = PackContents::getStarter();
    const PackContents::Pack& contents = kind == starter ? starterPack : kind == super ? PackContents::SUPER : PackContents::CHAMPIONS;
    content->clip("$bg").goToAndStop(2);
    content->clip("$title").goToAndStop(2);
    // Only its place and size are needed: createGpuObject() puts the countdown of a super or
    // champions pack there.
    content->child("$title.$timer").visible = false;
    content->text("$title.$amount").setText(getName(getPackTile(kind)));
    content->text("$buy.$text").setText(contents.price.getText(getCurrency()));

    auto& icon = content->clip("$icon");
    icon.goToAndStop(getPackTile(kind).frame);
    // The starter pack has a separate figure for display; the other packs show the gold they hold.
    icon.text("$gold").setText(NumberUtil::round(Text::of(kind == starter ? starterPack.shownGold : contents.gold)));
    icon.text("$shuffle").setText(Text::join(contents.shuffles, "x"));
    icon.text("$hammer").setText(Text::join(contents.hammers, "x"));
    // A pack without wands leaves this text alone.
    if (contents.wands > 0) icon.text("$wand").setText(Text::join(contents.wands, "x"));
}

void StoreItemView::showBadge(std::string_view child, std::string_view key) {
    auto& badge = content->clip(child);
    badge.visible = true;
    badge.goToAndStop(LanguageData::LANGUAGE == "pt" ? 1 : 2);
    badge.text("$text").setMarkup(LanguageData::localize(key));
}

void StoreItemView::createGpuObject(double scale) {
    // The position moves from the clip to the container. The clip is set to zero before it is
    // drawn, so that the offset doesn't count twice. At scale 1.5 a clip at (30, 131) gives a
    // container at (45, 197), rounded to whole pixels.
    const Point place = {std::exchange(content->x, 0), std::exchange(content->y, 0)};
    gpuObject = make<GpuObject>(*content, scale);
    gpuObject->addEventToButton("$buy", {this, &StoreItemView::onClickBuy});
    gpuObject->updateButtonsIndex();
    auto& container = *gpuObject->container;
    container.name = Text::join("tile_", kind == normal ? Text::of(amountInt) : Text::of(getPackTile(kind).type));
    container.x = std::round(place.x * scale);
    container.y = std::round(place.y * scale);
    // Gold packages and the starter pack show no countdown.
    if (kind != super && kind != champions) return;
    const auto& timer = content->child("$title.$timer");
    countdown = make<PackCountdown>(PackUtil::getRemainingTime(), Rect{timer.x, timer.y, timer.width(), timer.height()}, 12, scale);
    container.addChild(countdown->textField);
}

void StoreItemView::dropIn(Container& shelf, double scale) {
    createGpuObject(scale);
    const auto& container = gpuObject->container;
    shelf.addChildAt(container, 0);  // the lower row comes from behind the upper one, and takes none of its touches
    // The resting place is read before the tile is lifted. At scale 2 a tile that belongs at 262
    // starts at 202, invisible, then falls and fades in over 0.6 seconds.
    const double place = container->y;
    container->y -= 30 * scale;  // clear of the title
    container->alpha = 0;
    tween(container, 0.6).to(Prop::y, place).ease(Ease::bounceOut);
    tween(container, 0.6).to(Prop::alpha, 1);
}

// Gold is requested by its paid amount, under the type that StoreController has set. A pack is
// bought by its type, with the player's highest level added to the second argument: at level 37
// that ends in "_37".
void StoreItemView::onClickBuy() {
    if (kind == normal) {
        return EventBroadcaster::broadcastEvent(TransactionEvent(TransactionEvent::REQUEST, StoreData::transactionType, amountInt));
    }
    PackPurchase::prepare();
    const auto type = getPackTile(kind).type;
    PackPurchase::buy(type, Text::join(type, "_", StoreData::maxLevel));
}

// A tile removed before its turn to drop has neither a countdown nor a drawn object.
void StoreItemView::destroy() {
    if (countdown) countdown->destroy();
    if (gpuObject) gpuObject->destroy(true);
    end();
}
