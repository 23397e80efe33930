/*
 * Shows found words as rows under a header, in a panel that cuts off what exceeds its height. The
 * rows themselves are the record: a word counts as used when a row shows exactly that text.
 */
#include "desktop/level/LevelWordListView.h"

#include <algorithm>
#include <utility>

#include "base/language/LanguageData.h"
#include "base/language/LanguageKey.h"
#include "desktop/PageLayout.h"
#include "runtime/display/Container.h"
#include "runtime/display/Quad.h"
#include "runtime/time/Tween.h"
#include "runtime/vector/Clip.h"
#include "runtime/vector/ClipText.h"

LevelWordListView::LevelWordListView(Container* parent)
    : black(make<Container>()), content(PageLayout::add(*black, "mcWordListWord", {3, 5})) {
    const Rect area{0, 0, 136, 600};
    // Index 0 puts the shade behind the header, which the initialiser has already added.
    black->addChildAt(make<Quad>(area, 0, 0.2), 0);
    black->clipRect = area;
    black->x = 75;
    black->y = 153;
    black->visible = false;
    content->text("$text").setText(LanguageData::localize(LanguageKey::WORDS_FOUND));
    if (parent) parent->addChild(black);
}

void LevelWordListView::addWord(std::string_view word) {
    const auto row = PageLayout::add(*black, "mcWordListWord", {3, content->y + content->height()});
    row->text("$text").setText(word);
    row->alpha = 0;
    tween(row, 0.4).to(Prop::alpha, 1).ease(Ease::quintIn);
    // Targets come from the index, not from where a row is now, so words in quick succession don't
    // disturb the spacing. With rows 30 high and the new one at 35, the former first goes to 65,
    // the next to 95.
    for (size_t i = 0; i < list.size(); i++) tween(list[i], 0.4).to(Prop::y, row->y + row->height() * double(i + 1)).ease(Ease::quintOut);
    list.insert(list.begin(), row);
}

bool LevelWordListView::isWordAlreadyInUse(std::string_view word) const {
    return std::ranges::any_of(list, [&](const auto& row) { return row->text("$text").text() == word; });
}

void LevelWordListView::destroyItems() {
    for (const auto& row : std::exchange(list, {})) row->destroy();
}

void LevelWordListView::destroy() {
    destroyItems();
    black->destroy();
}
