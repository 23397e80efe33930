/*
 * Builds the quests' window and registers it with the controller, which then makes the item views.
 * Closing takes two steps: hide() removes the lessons and tells the popup to hide, and the popup's
 * onClosed leads to destroy(), which takes the item views down and drops the controller's
 * reference. Placeholders for empty slots are drawn from the window's own art when first asked
 * for.
 */
#include "meta/quest/QuestView.h"

#include "base/language/LanguageData.h"
#include "base/language/LanguageKey.h"
#include "engine/picture/ImageUtil.h"
#include "meta/quest/QuestController.h"
#include "meta/quest/QuestItemView.h"
#include "meta/quest/QuestUtil.h"
#include "runtime/core/Text.h"
#include "runtime/vector/Clip.h"
#include "runtime/vector/ClipLibrary.h"
#include "runtime/vector/ClipText.h"

namespace {

// Slots count from 0 and the clips from 1, so slot 0 is "$empty_01".
Clip& placeholderOf(Clip& window, int slot) { return window.clip(Text::join("$empty_0", slot + 1)); }

}

void QuestView::build() {
    QuestUtil::isOpen = true;
    clip = ClipLibrary::app().create("mcQuests");
    clip->text("$title").setText(LanguageData::localize(LanguageKey::QUESTS_TITLE));
    for (int slot = 0; slot < QuestModel::SLOTS; slot++) placeholderOf(*clip, slot).visible = false;
    popup = make<Popup>(*clip, Popup::Options{.darkness = 0.8, .bar = Popup::Bar::hidden, .onClosed = {this, &QuestView::destroy}});
    popup->window->addEventToButton("$close", {this, &QuestView::hide});

    auto& quests = QuestController::getInstance();
    quests.view = refTo(this);
    quests.initItemViews();
}

void QuestView::showPlaceholder(int slot, bool isShown) {
    auto& image = placeholders.at(size_t(slot));
    // Drawn once, by the first call that shows it. Later calls just switch its visibility, and
    // hiding one that was never drawn does nothing.
    if (isShown && !image) {
        auto& art = placeholderOf(*clip, slot);
        art.visible = true;
        art.text("$text").setText(LanguageData::localize(LanguageKey::MORE_QUESTS_SOON));
        image = ImageUtil::getImageAndAplyScaleToDisplay(art, popup->scale);
        // The art's position is in the clip's units, hence the popup's scale, rounded to whole
        // pixels.
        image->x = std::round(art.x * popup->scale);
        image->y = std::round(art.y * popup->scale);
        popup->container->addChild(image);
    }
    if (image) image->visible = isShown;
}

void QuestView::hide() {
    QuestUtil::isOpen = false;
    for (const auto& item : QuestController::getInstance().itemViews) {
        if (item) item->destroyTutorial();
    }
    popup->hide();
}

void QuestView::destroy() {
    auto& quests = QuestController::getInstance();
    // If another window has registered meanwhile, the open flag, the item views and the reference
    // are left to it.
    if (quests.view.get() == this) {
        QuestUtil::isOpen = false;
        quests.destroyItemViews();
        quests.view = nullptr;
    }
    end();
}
