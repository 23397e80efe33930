/*
 * Chooses the clip, title and countdown of the pack on offer from the flags in PackUtil, and leads
 * a click on to the store. The constructor creates the clip and writes the days left. build() then
 * listens for the event of a granted pack, whose handler is destroy(), and may queue the opening
 * that needs no click. destroy() takes that listener off before it ends the object.
 */
#include "meta/store/pack/StoreStarterPackButton.h"

#include "base/config/DateUtil.h"
#include "base/config/PackUtil.h"
#include "base/language/LanguageData.h"
#include "base/language/LanguageKey.h"
#include "base/player/UserDataController.h"
#include "engine/event/EventBroadcaster.h"
#include "engine/sound/SoundController.h"
#include "meta/map/DueWindows.h"
#include "meta/mode/chest/ChestEventController.h"
#include "meta/store/StoreController.h"
#include "meta/store/StoreData.h"
#include "meta/store/pack/PackContents.h"
#include "meta/store/pack/PackPurchase.h"
#include "meta/store/pack/StoreStarterPackEvent.h"
#include "meta/store/sales/SalesController.h"
#include "runtime/core/Text.h"
#include "runtime/vector/Clip.h"
#include "runtime/vector/ClipLibrary.h"
#include "runtime/vector/ClipText.h"

namespace {

// The first flag that holds wins: during a sale the champions and super flags have no say.
const char* getClipName() {
    if (PackUtil::isSale) return "mcEventSale";
    if (PackUtil::isChampionsPack) return "mcChampionsPackButton";
    return PackUtil::isSuperPack ? "mcSuperPackButton" : "mcStarterPackButton";
}

}

StoreStarterPackButton::StoreStarterPackButton() : content(ClipLibrary::app().create(getClipName())) {
    // Emptied first, because showDaysLeft() writes only above two days and would otherwise leave
    // the clip's own text standing.
    content->text("$timer").setText("");
    showDaysLeft(*content);
}

void StoreStarterPackButton::build() {
    EventBroadcaster::addEventListener(StoreStarterPackEvent::SUCCESS, this, &StoreStarterPackButton::destroy);
    openAutomatically();
}

void StoreStarterPackButton::openAutomatically() {
    const auto& player = UserDataController::getInstance().model;
    if (ChestEventController::getInstance().hasChest(player.maxLevel)) return;
    // The exchange stands last on purpose: it sets the flag only once the other conditions have
    // let the window through. A player without a win, or one who has the 50% promotion, doesn't
    // use up the single opening.
    if (player.wins == 0 || StoreData::IS_50_OFF || std::exchange(StoreData::openStarterPack, true)) return;
    DueWindows::add({this, &StoreStarterPackButton::onClick}, 1);
}

std::string StoreStarterPackButton::getTitle() {
    using namespace LanguageKey;
    if (PackUtil::isSpring()) return Text::upper(LanguageData::localize(SPRING_SALE_TITLE));
    if (PackUtil::isValentines) {
        const auto title = Text::upper(LanguageData::localize(VALENTINES_SALE_TITLE));
        // In English each space becomes a line break, so a title of three words takes three lines.
        // Other languages keep theirs on one.
        return LanguageData::LANGUAGE == "en" ? Text::replace(title, " ", "<br>") : title;
    }
    return LanguageData::localize(PackUtil::isChampionsPack ? CHAMPIONS_PACK : PackUtil::isSuperPack ? SUPER_PACK : STARTER_PACK);
}

int StoreStarterPackButton::getOfferTime() {
    if (PackUtil::isSale) return SalesController::getInstance().getSaleTime(PackUtil::event);
    if (PackUtil::isValentines) return DateUtil::getRemainingTimeToValentines();
    return PackUtil::getRemainingTime();
}

void StoreStarterPackButton::showDaysLeft(Clip& clip) {
    // An offer that isn't seasonal counts as 0 days, so the text below stays untouched for it.
    const int days = PackUtil::isSeasonal() ? DateUtil::getDayBySeconds(getOfferTime()) : 0;
    if (days > 2) clip.text("$timer").setText(Text::join(days, " ", LanguageData::localize(LanguageKey::DAYS_LEFT)));
}

void StoreStarterPackButton::onClick() {
    PackPurchase::prepare();
    SoundController::getInstance().playSoundFX("sClick");
    StoreController::getInstance().loadAndShow();
}

void StoreStarterPackButton::givePackReward(std::string_view type) { PackContents::grant(type); }

void StoreStarterPackButton::destroy() {
    EventBroadcaster::removeEventListener(StoreStarterPackEvent::SUCCESS, this, &StoreStarterPackButton::destroy);
    end();
}
