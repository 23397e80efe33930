/*
 * Builds the window that offers one power or booster at a lowered price, and announces the
 * player's wish to buy it. show() looks the item up in ITEMS; its index there also picks both
 * prices from StoreData and is left in StoreData::currentPower. The name and price are kept until
 * the click, which broadcasts them in an event and charges nothing itself.
 */
#include "meta/store/promotion/StorePowerView.h"

#include "base/language/LanguageData.h"
#include "base/language/LanguageKey.h"
#include "base/player/BoosterNames.h"
#include "engine/event/EventBroadcaster.h"
#include "engine/util/NumberUtil.h"
#include "game/power/PowerUtil.h"
#include "meta/store/StoreController.h"
#include "meta/store/StoreData.h"
#include "meta/store/promotion/PowerPromotionEvent.h"
#include "runtime/core/Text.h"
#include "runtime/vector/Clip.h"
#include "runtime/vector/ClipLibrary.h"
#include "runtime/vector/ClipText.h"

namespace {

// An empty nameKey marks a booster. Powers and boosters take their icons from different clips, so
// the same iconFrame can occur once for each kind.
struct Item {
    std::string_view id, nameKey, descriptionKey;
    int iconFrame;

    bool isPower() const { return !nameKey.empty(); }
};

// In the order of StoreData::VALUES.
constexpr Item ITEMS[] = {
    {PowerNames::GET_HELP, LanguageKey::POWER_HINT, LanguageKey::POWER_DESCRIPTION_HINT_RMW, 1},
    {PowerNames::SHUFFLE, LanguageKey::POWER_SHUFFLE_RMW, LanguageKey::POWER_DESCRIPTION_SHUFFLE_RMW, 2},
    {PowerNames::SPECIAL_PIECE, LanguageKey::POWER_WAND, LanguageKey::POWER_DESCRIPTION_WAND_RMW, 3},
    {PowerNames::HAMMER, LanguageKey::POWER_HAMMER, LanguageKey::POWER_DESCRIPTION_HAMMER, 4},
    {BoosterNames::EXTRA_MOVES, "", LanguageKey::BOOSTER_DESCRIPTION_MOVES, 2},
    {BoosterNames::EXTRA_TIME, "", LanguageKey::BOOSTER_DESCRIPTION_TIME_RMW, 3},
    {BoosterNames::EXTRA_GREEN_PIECES, "", LanguageKey::BOOSTER_DESCRIPTION_GREEN, 4},
    {BoosterNames::EXTRA_BLUE_PIECES, "", LanguageKey::BOOSTER_DESCRIPTION_BLUE, 5},
    {BoosterNames::EXTRA_BOMB_MOVES, "", LanguageKey::BOOSTER_DESCRIPTION_BOMB, 6},
};

// The hint, where nothing else fits.
size_t findPromoted() {
    const std::string_view id = StoreData::IS_POWER ? PowerUtil::getPowerNameByGoalType(StoreData::goalType) : StoreData::boosterName;
    const auto* const found = std::ranges::find(ITEMS, id, &Item::id);
    return found == std::end(ITEMS) ? 0 : size_t(found - ITEMS);
}

// A power's text begins with its name: "HINT: Reveals a word on the grid."
std::string describe(const Item& item) {
    const auto text = Text::replace(LanguageData::localize(item.descriptionKey), "<br>", " ");
    // In "HINT: Reveals a word" the colon is at 4, so the text is kept from 6 on. Line breaks are
    // replaced beforehand, so that a name followed by ":<br>" is cut off as well. A booster's text
    // stays whole, even with a colon in it.
    const size_t colon = item.isPower() ? text.find(": ") : std::string::npos;
    return colon == std::string::npos ? text : text.substr(colon + 2);
}

void addIcon(Clip& window, const Item& item) {
    constexpr double BOOSTER_WIDTH = 75;
    const auto icon = ClipLibrary::app().create(item.isPower() ? "mcPowerIconsSmall" : "mcBoosterIcon");
    icon->goToAndStop(item.iconFrame);
    // An icon 150 wide gets the scale 0.5. This has to come before painted() measures it, or the
    // centring would use the old size.
    if (!item.isPower()) icon->setScale(BOOSTER_WIDTH / icon->width());
    const Rect painted = icon->painted(icon->matrix());
    // The painted area needn't begin at the icon's origin, so its offset is taken off. In a window
    // 400 wide, an icon 80 wide that is painted from -10 gets x = 160 + 10 = 170.
    icon->x = (window.width() - painted.width) / 2 - painted.x;
    icon->y = (window.height() - painted.height) / 2 - painted.y;
    window.addChildAt(icon, size_t(window.indexOf(window.child("$amount"))));
}

}

void StorePowerView::show(Container&) {
    const size_t index = findPromoted();
    const auto& item = ITEMS[index];
    StoreData::currentPower = int(index);
    // Only a view is kept, which outlives this call because the ids stand in the constant table.
    powerName = item.id;
    cost = StoreData::VALUES[index];

    content = ClipLibrary::app().create("mcPowerPromotion");
    addIcon(*content, item);
    content->text("$title").setText(LanguageData::localize(LanguageKey::PROMOTION));
    content->text("$buy.$text").setText(LanguageData::localize(LanguageKey::BUY));
    content->text("$cost").setText(NumberUtil::round(Text::of(cost)));
    content->text("$cost_old").setText(NumberUtil::round(Text::of(StoreData::VALUES_OLD[index])));
    // A hammer reads "3x HAMMER", a booster just "3x".
    const auto name = item.isPower() ? " " + Text::upper(LanguageData::localize(item.nameKey)) : "";
    content->text("$amount").setText(Text::join(PowerPromotionEvent::AMOUNT, "x", name));
    content->text("$description").setText(describe(item));

    popup = make<Popup>(
        *content,
        Popup::Options{.darkness = 0.8, .bar = Popup::Bar::shown, .hidesOthers = true, .onClosed = {this, &StorePowerView::destroy}});
    popup->window->addEventToButton("$buy", {this, &StorePowerView::onClickBuy});
    popup->window->addEventToButton("$close", {this, &StorePowerView::onClickClose});
}

void StorePowerView::onClickBuy() {
    EventBroadcaster::broadcastEvent(PowerPromotionEvent(PowerPromotionEvent::PROMOTION_POWER_SELECTED, powerName, cost));
}

void StorePowerView::onClickClose() {
    StoreController::getInstance().hide();
    // Only the close button clears this flag; a click on buy leaves it as it is.
    StoreData::REOPEN_POWER = false;
}
