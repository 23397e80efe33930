/*
 * Shows the popup that congratulates the player on the finished seasonal event and settles its
 * gold. build raises the static flag that the controller tests before it makes another popup. A
 * click on the button creates the gold there, hides the popup and leaves the payment to a delayed
 * call, which also lowers the flag and ends the view.
 */
#include "meta/mode/season/ChrismasEventRewardView.h"

#include "base/language/LanguageData.h"
#include "base/language/LanguageKey.h"
#include "base/player/Ledger.h"
#include "engine/resource/Resource.h"
#include "engine/resource/ResourceManager.h"
#include "game/level/display/LevelDataGold.h"
#include "meta/mode/season/ChristmasEventController.h"
#include "meta/reward/RewardType.h"
#include "runtime/core/Text.h"
#include "runtime/time/Calls.h"
#include "runtime/vector/Clip.h"
#include "runtime/vector/ClipText.h"

void ChrismasEventRewardView::build() {
    isOpen = true;
    content = ResourceManager::getInstance().getDisplayObjectFromResource(Resource::CHRISTMAS_CHALLENGE, "mcChallengeChristmasReward");
    content->text("$title").setText(Text::replace(RewardType::getTitle(), "<BR>", " "));
    content->text("$description").setMarkup(LanguageData::localize(LanguageKey::CHRISTMAS_COMPLETE));
    content->text("$button.$text").setText(LanguageData::localize(LanguageKey::QUESTS_COLLECT));
    popup = Popup::live(content, {.bar = Popup::Bar::shown, .hidesOthers = true});
    popup->addButton(content->clip("$button"), {this, &ChrismasEventRewardView::onCollect});
}

void ChrismasEventRewardView::onCollect() {
    LevelDataGold::createGold(&content->child("$button"), ChristmasEventController::PRIZE_GOLD);
    popup->hide();
    delayedCall(1, {this, &ChrismasEventRewardView::pay});
}

void ChrismasEventRewardView::pay() {
    // The Ledger is settled only here, not at the click: until then collectReward still finds the
    // prize owed.
    Ledger::pay(ChristmasEventController::PRIZE_ID);
    isOpen = false;
    end();
}
