/*
 * Shows the language button and opens or closes the list below it. The list exists only while it
 * is open: a click on the button creates its clips beside the button in the same parent, and
 * choosing a language, clicking again or destroy() removes them.
 */
#include "desktop/bar/LanguageComboBox.h"

#include <utility>

#include "base/language/LanguageData.h"
#include "base/language/LanguageKey.h"
#include "desktop/PageLayout.h"
#include "engine/classic/ClassicButton.h"
#include "game/word/WordsController.h"
#include "meta/ui/MobileLanguageComboBox.h"
#include "runtime/display/Container.h"
#include "runtime/display/HandCursor.h"
#include "runtime/display/Touch.h"
#include "runtime/vector/Clip.h"
#include "runtime/vector/ClipText.h"

LanguageComboBox::LanguageComboBox(Container& parent, Point place) : content(PageLayout::add(parent, "mcLanguageButton", place)) {}

void LanguageComboBox::build() {
    button = make<ClassicButton>(content, Callback(this, &LanguageComboBox::onClick));
    refreshText();
}

void LanguageComboBox::refreshText() { content->text("$text").setText(LanguageData::localize(LanguageKey::LANGUAGE)); }

void LanguageComboBox::onClick() {
    if (!items.empty()) return close();
    // For a button of 100 by 40 at (200, 50), pressed to 90 by 36 at (205, 52), this gives (205 -
    // 5, 52 + 38) = (200, 90), its lower left corner at full size.
    const Rect size = content->contents();
    // The button is still a little smaller from being pressed, about its middle.
    Point place{content->x - (size.width - content->width()) / 2, content->y + (size.height + content->height()) / 2};
    for (const auto& [text, code] : MobileLanguageComboBox::ITEMS) {
        const auto item = items.emplace_back(PageLayout::add(*content->parent(), "mcLanguageItem", place));
        item->name = code;
        item->text("$text").setText(text);
        item->onTouch.add({this, [this, &item = *item](const Touch& touch) { onItemTouch(item, touch); }});
        HandCursor::set(*item, true);
        place.y += item->height();
    }
}

void LanguageComboBox::onItemTouch(Clip& item, const Touch& touch) {
    // Every phase but leaving shows the second frame.
    item.clip("$bg").goToAndStop(touch.phase == Touch::left ? 1 : 2);
    if (!PageLayout::isClick(touch, item)) return;
    // Only the first two characters count: a code like "pt_br" would be passed on as "pt".
    MobileLanguageComboBox::setLanguage(item.name.substr(0, 2));
    WordsController::getInstance().setListData();
    refreshText();
    // This comes last, because it destroys the clip that `item` refers to.
    close();
}

void LanguageComboBox::close() {
    // The list is emptied before its clips are destroyed; onClick() takes an empty list as closed.
    for (const auto& item : std::exchange(items, {})) item->destroy();
}

void LanguageComboBox::destroy() {
    // The items are children of the button's parent, so destroying the button's clip would leave
    // them behind.
    close();
    button->destroy();
    content->destroy();
    end();
}
