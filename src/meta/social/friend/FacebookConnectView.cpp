/*
 * Offers a guest the sign-in in a popup and passes a yes on to FacebookConnectUtil. isDue() tells
 * whether the moment is right, and build() marks the offer as made for the rest of the run. Both
 * buttons hide the popup, and its closing calls destroy(), which ends the view.
 */
#include "meta/social/friend/FacebookConnectView.h"

#include "base/analytics/GameAnalyticsController.h"
#include "base/config/RankingGlobal.h"
#include "base/language/LanguageData.h"
#include "base/player/UserDataController.h"
#include "engine/device/DeviceNetController.h"
#include "meta/loading/ConnectionCheckerController.h"
#include "meta/social/friend/FacebookConnectUtil.h"
#include "meta/ui/Popup.h"
#include "runtime/vector/Clip.h"
#include "runtime/vector/ClipLibrary.h"
#include "runtime/vector/ClipText.h"

namespace {

constexpr int FIRST_LEVEL = 11, WINS = 2;

// Child of the clip, then the key of its words; a dotted path reaches into a button.
constexpr std::pair<std::string_view, std::string_view> TEXTS[] = {
    {"$title", LanguageKey::PLAY_WITH_FRIENDS},
    {"$text1", LanguageKey::COMPARA_SCORE},
    {"$text2", LanguageKey::GET_100_GOLD},
    {"$text3", LanguageKey::HELP_EACH_OTHER},
    {"$description", LanguageKey::WE_WILL_NEVER_POST},
    {"$play.$text", LanguageKey::CONNECT},
};

void trackStep(const std::string& what) { GameAnalyticsController::getInstance().trackDesignEvent("FacebookConnectView:" + what); }

}

bool FacebookConnectView::isDue() {
    const auto& player = UserDataController::getInstance().model;
    // The wins must match exactly: a player at level 11 with 2 wins is asked, one with 3 is not.
    // The highest level may be 11 or more.
    return !wasShown && !RankingGlobal::hasFacebookData && player.wins == WINS && player.maxLevel >= FIRST_LEVEL &&
           FacebookConnectUtil::isAvailable();
}

void FacebookConnectView::build() {
    // A second view in the same run ends here, before it has a popup, and leaves `isCreated`
    // alone.
    if (std::exchange(wasShown, true)) return end();
    trackStep("Open");
    isCreated = true;
    const auto content = ClipLibrary::app().create("mcFacebookConnect");
    for (const auto& [child, key] : TEXTS) content->text(child).setMarkup(LanguageData::localize(key));
    popup = make<Popup>(*content, Popup::Options{.bar = Popup::Bar::hidden, .onClosed = {this, &FacebookConnectView::destroy}});
    popup->window->addEventToButton("$close", {this, &FacebookConnectView::onClickClose});
    popup->window->addEventToButton("$play", {this, &FacebookConnectView::onClickConnect});
}

void FacebookConnectView::onClickClose() {
    trackStep("Close");
    hide();
}

void FacebookConnectView::onClickConnect() {
    // The window goes first, so that it doesn't stand in the way of the connection notice or the
    // loading screen.
    hide();
    trackStep("Connect");
    if (!DeviceNetController::getInstance().hasInternet()) return ConnectionCheckerController::getInstance().showView(true);
    // The third argument keeps its default, so the sign-in is tracked as coming from a window.
    FacebookConnectUtil::connect(false, {});
}

void FacebookConnectView::hide() { popup->hide(); }

void FacebookConnectView::destroy() {
    // Cleared on closing, whichever way the popup was hidden.
    isCreated = false;
    end();
    popup->destroy();
}
