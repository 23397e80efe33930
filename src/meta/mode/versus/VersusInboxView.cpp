/*
 * Lays out the inbox window as a draggable list. The constructor turns the entries into slots,
 * with a title before each group, and build() opens the popup and lets the list ask createItem()
 * for the rows by slot number. The buttons of the rows hang on the popup, and closing goes through
 * the controller, which gives up its reference first. destroy() ends the window, its list and its
 * popup together.
 */
#include "meta/mode/versus/VersusInboxView.h"

#include <set>

#include "base/language/LanguageData.h"
#include "base/language/LanguageKey.h"
#include "engine/resource/Resource.h"
#include "engine/resource/ResourceManager.h"
#include "meta/mode/versus/VersusInboxController.h"
#include "meta/mode/versus/VersusInboxEntryType.h"
#include "meta/mode/versus/VersusInboxItemView.h"
#include "meta/mode/versus/VersusSelectController.h"
#include "meta/ui/DragList.h"
#include "runtime/time/Calls.h"
#include "runtime/vector/Clip.h"
#include "runtime/vector/ClipText.h"

namespace {

constexpr Rect INBOX_LIST{38, 80, 531, 320};
constexpr double ROW_X = 16, FIRST_ROW = 7, INBOX_PITCH = 62, ENTRY_RAISED = 23;

// Won and lost challenges share one title. An unknown type gets an empty one, and its entry then
// stands without a heading.
std::string_view getGroupTitle(std::string_view type) {
    if (type == VersusInboxEntryType::INBOX_ACTIVE) return LanguageKey::CHALLENGE_FRIENDS_YOUR_TURN;
    if (type == VersusInboxEntryType::INBOX_WAITING) return LanguageKey::CHALLENGE_FRIENDS_THEIR_TURN;
    return VersusInboxEntryType::isDecided(type) ? LanguageKey::CHALLENGE_FRIENDS_COMPLETE : "";
}

}

VersusInboxView::VersusInboxView(const VersusInboxModel& model) {
    std::set<std::string_view> titles;
    for (const auto& entry : model.vEntries) {
        const auto title = getGroupTitle(entry.entryType);
        // Only the first entry of a group brings the title, so the entries have to come group by
        // group, as VersusModel::getAll() lists them.
        if (!title.empty() && titles.insert(title).second) slots.push_back({title, {}});
        slots.push_back({"", entry});
    }
}

void VersusInboxView::build() {
    const auto content = ResourceManager::getInstance().getDisplayObjectFromResource(Resource::VERSUS, "mcVersusInbox");
    content->text("$title").setText(LanguageData::localize(LanguageKey::CHALLENGE_FRIENDS_TITLE));
    content->text("$new.$text").setText(LanguageData::localize(LanguageKey::CHALLENGE_FRIENDS_NEW_CHALLENGE));
    popup = Popup::live(content, {.bar = Popup::Bar::hidden, .onClosed = {this, &VersusInboxView::destroy}});
    popup->addButton(content->clip("$close"), {&VersusInboxController::getInstance(), &VersusInboxController::hide});
    popup->addButton(content->clip("$new"), {this, &VersusInboxView::onClickNew});

    list = make<DragList>(INBOX_LIST, 1);
    content->addChild(list->mask);
    // Reaches to one pitch below the top of the last entry. A title and two entries give 7 + 62 *
    // 3 - 23 = 170, and the last entry starts at 108.
    list->setLength(FIRST_ROW + INBOX_PITCH * double(slots.size()) - ENTRY_RAISED);
    list->addEvents();
    list->drawRows(slots.size(), 2, {this, &VersusInboxView::createItem});
    // Added again after the list, the shadows lie over the rows; without touch they let presses
    // through to the buttons.
    auto& shadows = content->child("$shadows");
    shadows.touchable = false;
    content->addChild(refTo(&shadows));
}

void VersusInboxView::createItem(size_t slot) {
    const auto& [titleKey, entry] = slots[slot];
    const bool isTitle = !titleKey.empty();
    const auto item = isTitle ? make<VersusInboxItemView>(LanguageData::localize(titleKey)) : make<VersusInboxItemView>(entry);
    item->content->x = ROW_X;
    // Entries are raised towards their title: a title in slot 0 lies at 7, the entry in slot 1 at
    // 7 + 62 - 23 = 46 and the next at 108.
    item->content->y = FIRST_ROW + INBOX_PITCH * double(slot) - (isTitle ? 0 : ENTRY_RAISED);
    list->container->addChild(item->content);
    vItem.push_back(item);
    const auto onClick = [this, item] {
        // A drag that ends on a button must not start a level.
        if (!list->isDragged) item->onClickPlay();
    };
    if (item->button) popup->addButton(*item->button, {this, onClick});
}

void VersusInboxView::onClickNew() {
    // Bound to the select controller, which outlasts this window, so the choice of an opponent
    // still opens after the inbox has gone.
    delayedCall(0.4, {&VersusSelectController::getInstance(), &VersusSelectController::loadAndShowInvite});
    VersusInboxController::getInstance().hide();
}

void VersusInboxView::destroy() {
    // Both the popup's onClosed and the controller lead here, so only the first call does the
    // work. `self` keeps the window alive until the last line, even if the other references go
    // meanwhile.
    if (hasEnded()) return;
    const auto self = refTo(this);
    end();
    list->destroy();
    popup->destroy();
}
