/*
 * Builds one section of the map: its level buttons, the boss at its last level, the panel of
 * coming levels if it is the last section, and the picture behind them. The buttons are there at
 * once, while the picture is loaded and laid in later as bands at the back. Progress is read from
 * the player's data only while building.
 */
#include "desktop/map/SectionView.h"

#include "base/config/LevelData.h"
#include "base/player/UserDataController.h"
#include "desktop/PageLayout.h"
#include "desktop/map/LevelButtonView.h"
#include "desktop/map/SectionComingSoonView.h"
#include "engine/resource/Resource.h"
#include "engine/storage/SharedObjectPersist.h"
#include "meta/map/section/MobileLevelButtonView.h"
#include "meta/map/section/SectionUtil.h"
#include "meta/map/section/SectionsView.h"
#include "runtime/core/Text.h"
#include "runtime/display/Container.h"
#include "runtime/display/Image.h"
#include "runtime/display/Quad.h"
#include "runtime/time/Calls.h"
#include "runtime/time/Tween.h"
#include "runtime/vector/Clip.h"

SectionView::SectionView(Container& map, const SectionModel& model) : model(model), content(PageLayout::add(map, "mcSection")) {}

void SectionView::build() {
    // It takes the mouse until the picture is there.
    content->addChildAt(make<Quad>(Rect{0, 0, PageLayout::WIDTH, double(model.backgroundHeight)}, 0, 0), 0);
    if (model.id == LevelData::MAX_SECTION) comingSoon = make<SectionComingSoonView>(*content);
    const int openLevel = SectionsView::openLevel();
    for (const auto& level : model.vLevelButton) vLevelButton.push_back(make<LevelButtonView>(*content, level, level.number <= openLevel));
    for (const auto& button : vLevelButton) {
        if (button->model.number != openLevel) continue;
        // The button of the open level goes in front of the others, together with its arrow.
        button->markArrowAsVisible();
        content->addChild(button->content);
    }
    manageBoss();
    loadResource();
}

void SectionView::loadResource() { SectionManager::getInstance().loadSection(model.id, {this, &SectionView::onContentLoaderComplete}); }

void SectionView::onContentLoaderComplete(const SectionManager::Picture& bands) {
    // No bands means that there is no picture yet: the load is tried again in 5 seconds, and the
    // loop below has nothing to do.
    if (bands.empty()) delayedCall(5, {this, &SectionView::loadResource});
    for (size_t i = 0; i < bands.size(); i++) {
        const auto band = make<Image>(bands[i]);
        const double height = model.backgroundHeight / double(bands.size());
        // Three bands in a section of 900 stand at 0, 300 and 600, each 301 high. Each new one
        // goes behind those before it, so the extra unit of a band covers the top edge of the
        // next.
        band->y = height * double(i);
        band->setWidth(PageLayout::WIDTH);
        band->setHeight(height + 1);  // no seam shows, wherever the map stands
        content->addChildAt(band, 0);
    }
}

void SectionView::manageBoss() {
    auto& boss = content->child("$boss");
    // The section must have at least one level, as the last one gives the boss its place.
    const Point last = model.vLevelButton.back().point;
    boss.x = last.x + MobileLevelButtonView::SIZE.x;
    boss.y = last.y - 16;
    auto& store = SharedObjectPersist::getInstance();
    // The place is stored under keys made from the section's id, before the return below, so it is
    // kept for sections that aren't beaten too.
    store.setData(Text::join(Resource::SECTION, model.id, "x"), boss.x);
    store.setData(Text::join(Resource::SECTION, model.id, "y"), boss.y);

    const auto& player = UserDataController::getInstance().model;
    if (SectionUtil::getSectionIDByLevel(player.maxLevel) <= model.id) return;
    // If the section ends with level 15, prevLevel 15 and maxLevel 16 mean that it was beaten just
    // now: the boss is still shown, waits a second and fades. In sections beaten earlier it is
    // hidden at once.
    const bool isJustBeaten = player.prevLevel == model.vLevelButton.back().number && player.maxLevel == player.prevLevel + 1;
    boss.visible = isJustBeaten;
    if (isJustBeaten) tween(refTo(&boss), 1).delay(1).to(Prop::alpha, 0).ease(Ease::quintOut);
}

void SectionView::destroy() {
    if (comingSoon) comingSoon->destroy();
    for (const auto& button : vLevelButton) button->destroy();
    content->destroy();
    end();
}
