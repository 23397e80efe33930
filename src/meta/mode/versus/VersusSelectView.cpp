/*
 * Shows the friends who can be challenged, in two columns of a draggable list. The constructor
 * filters the controller's friends into `opponents`, and the list then asks createItem() for them
 * by index. A press on a friend closes the window and hands that friend to VersusController, which
 * starts the challenge.
 */
#include "meta/mode/versus/VersusSelectView.h"

#include "base/language/LanguageData.h"
#include "base/language/LanguageKey.h"
#include "engine/resource/Resource.h"
#include "engine/resource/ResourceManager.h"
#include "meta/mode/versus/VersusController.h"
#include "meta/mode/versus/VersusSelectController.h"
#include "meta/mode/versus/VersusSelectItemView.h"
#include "meta/ui/DragList.h"
#include "runtime/vector/Clip.h"
#include "runtime/vector/ClipText.h"

namespace {

constexpr Rect OPPONENT_LIST{47, 148, 367, 320};
constexpr double COLUMNS[] = {8, 186}, OPPONENT_PITCH = 60;

}

VersusSelectView::VersusSelectView(const VersusSelectModel& model) {
    const auto isFree = [](const Ref<FriendModel>& one) {
        // A friend without a name, a picture or a Facebook id is left out; the id is also what the
        // check for a challenge goes by.
        const bool isKnown = !one->name.empty() && !one->pic.empty() && !one->facebookId.empty();
        // Decided challenges count here as well, so a friend with one in the lists is met again
        // through a rematch, not through this window.
        return isKnown && !VersusController::getInstance().model.hasActiveChallenge(one->facebookId);
    };
    std::ranges::copy_if(model.vEntries, std::back_inserter(opponents), isFree);
}

void VersusSelectView::build() {
    const auto content = ResourceManager::getInstance().getDisplayObjectFromResource(Resource::VERSUS, "mcVersusSelect");
    content->text("$title").setText(LanguageData::localize(LanguageKey::CHALLENGE_FRIENDS_TITLE));
    content->text("$text").setText(LanguageData::localize(LanguageKey::CHALLENGE_FRIENDS_CHOOSE_OPPONENT));
    popup = Popup::live(content, {.onClosed = {this, &VersusSelectView::destroy}});
    popup->addButton(content->clip("$close"), {&VersusSelectController::getInstance(), &VersusSelectController::hide});

    list = make<DragList>(OPPONENT_LIST, 1);
    content->addChild(list->mask);
    // Two friends share a row and an odd one gets a row alone: five make (5 + 1) / 2 = 3 rows, 180
    // units long.
    list->setLength(OPPONENT_PITCH * double((opponents.size() + 1) / 2));
    list->addEvents();
    list->drawRows(opponents.size(), 2, {this, &VersusSelectView::createItem});
}

void VersusSelectView::createItem(size_t index) {
    const auto item = make<VersusSelectItemView>(opponents[index]);
    // The column comes from the remainder and the row from the half: index 3 lies at 186, 60 and
    // index 4 at 8, 120.
    item->content->x = COLUMNS[index % 2];
    item->content->y = OPPONENT_PITCH * double(index / 2);
    list->container->addChild(item->content);
    vItem.push_back(item);
    // The whole item is the button. The callback holds the item, and with it the friend it refers
    // to.
    popup->addButton(*item->content, {this, [this, item] { onClickFriend(*item->friendModel); }});
}

void VersusSelectView::onClickFriend(const FriendModel& opponent) {
    // Letting go after a drag must not choose the friend under the finger.
    if (list->isDragged) return;
    VersusSelectController::getInstance().hide();
    VersusController::getInstance().challenge(opponent);
}

void VersusSelectView::destroy() {
    // The popup's onClosed and the controller's destroyView() both lead here, and only the first
    // call may take things down. `self` holds the window until that is done.
    if (hasEnded()) return;
    const auto self = refTo(this);
    end();
    list->destroy();
    popup->destroy();
}
