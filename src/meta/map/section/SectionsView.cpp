/*
 * Lays the sections of the map in one column, builds those near the screen, removes those far off,
 * and moves the player's picture between levels. Places come from a table of upper edges, which
 * starts with one section at 0 and grows when topOf is asked for a section outside it.
 * createUserPic has to come before centerMapByUserPic, which shows the old place and then sets off
 * the walk to the highest level. A walk ends in onArrival, which may open the level's window.
 */
#include "meta/map/section/SectionsView.h"

#include <cmath>

#include "base/config/LevelNumber.h"
#include "base/player/UserDataController.h"
#include "engine/event/EventBroadcaster.h"
#include "engine/util/StageUtil.h"
#include "game/level/flow/LevelController.h"
#include "meta/map/MapArt.h"
#include "meta/map/MapCameraEvent.h"
#include "meta/map/MapController.h"
#include "meta/map/MobileMapScreen.h"
#include "meta/map/section/SectionController.h"
#include "meta/map/section/SectionUtil.h"
#include "meta/social/ranking/FriendPassPointsView.h"
#include "runtime/time/Calls.h"

namespace {

const UserDataModel& player() { return UserDataController::getInstance().model; }

const SectionModel& record(int section) { return SectionController::getInstance().getSection(section); }

// Rounded here, so that the edges added up from it stay whole numbers and neighbouring sections
// meet exactly.
double heightOf(int section) { return std::round(record(section).backgroundHeight * BitmapDataUtil::SCALE); }

}

SectionsView::SectionsView(const Ref<Container>& layer) : layer(layer), userLevel(std::clamp(player().prevLevel, 1, LevelData::MAX_LEVEL)) {
    // The table must never be empty: topOf, top and bottom read its first and last entries without
    // asking.
    tops[SectionUtil::getSectionIDByLevel(userLevel)] = 0;
}

int SectionsView::openLevel() {
    const auto& levels = LevelController::getInstance().model;
    int level = player().maxLevel;
    // Climbs past levels that have stars already: with stars on 41 and 42 but none on 43, a start
    // at 41 gives 43. A level without a record ends the climb, too.
    while (level < LevelData::MAX_LEVEL) {
        const auto known = levels.getLevelModelByID(std::to_string(level));
        if (!known || known->maxStars <= 0) break;
        level++;
    }
    return level;
}

// The land.

double SectionsView::topOf(int section) {
    // The table grows one section at a time, so it has no gaps. y runs downwards: with section 5
    // at 0 and 600 high, section 4 begins at 600, while a section 6 of 700 begins at -700. Going
    // down takes the height of the section above, going up that of the new one.
    while (section < tops.begin()->first) {
        const auto [lowest, y] = *tops.begin();
        tops[lowest - 1] = y + heightOf(lowest);
    }
    while (section > tops.rbegin()->first) {
        const auto [highest, y] = *tops.rbegin();
        tops[highest + 1] = y - heightOf(highest + 1);
    }
    return tops[section];
}

double SectionsView::top() const {
    const auto [highest, y] = *tops.rbegin();
    // A finite end is known only once the last section is in the table; the strip above that
    // section still belongs to the map.
    return highest < LevelData::MAX_SECTION ? -INFINITY : y - std::round(MobileSectionView::COMING_SOON_HEIGHT * BitmapDataUtil::SCALE);
}

double SectionsView::bottom() const {
    const auto [lowest, y] = *tops.begin();
    return lowest > 1 ? INFINITY : y + heightOf(lowest);
}

int SectionsView::sectionAt(double y) {
    // An upper edge belongs to its section, a lower edge to the next one down. Lines beyond the
    // ends of the map give section 1 or the last one.
    int section = tops.begin()->first;
    while (section > 1 && y >= topOf(section) + heightOf(section)) section--;
    while (section < LevelData::MAX_SECTION && y < topOf(section)) section++;
    return section;
}

void SectionsView::measure(double from, double to) {
    // The results aren't needed: the search itself enters the edges on its way into the table,
    // from which top() and bottom() learn the ends.
    sectionAt(from);
    sectionAt(to);
}

void SectionsView::cover(double from, double to) {
    const double ahead = StageUtil::STAGE_HEIGHT * 0.75, far = StageUtil::STAGE_HEIGHT * 1.25;
    // The lower line has the smaller section number, as the numbers rise up the map.
    const int lowest = sectionAt(to), highest = sectionAt(from);
    // Add all first: while one section is built, the next one's picture is read.
    for (int section = lowest; section <= highest; section++) add(section);
    for (int section = lowest; section <= highest; section++) dSection[section]->complete();

    std::erase_if(dSection, [&](const auto& shown) {
        const auto& [section, view] = shown;
        // Removal begins farther out than building ahead. On a stage 800 high, sections are built
        // up to 600 beyond the screen and removed past 1000, so small moves to and fro don't build
        // and destroy the same one again and again.
        const bool isFar = topOf(section) > to + far || topOf(section) + heightOf(section) < from - far;
        if (isFar) view->destroy();
        return isFar;
    });

    // Beyond the screen, one part a frame is built, the nearest first.
    const int soonLowest = sectionAt(to + ahead), soonHighest = sectionAt(from - ahead);
    // With sections 4 and 5 on the screen and 3 to 7 wanted, the order is 6, 3, 7. Either return
    // ends the work for this frame, and the next call starts again from the nearest.
    for (int step = 1; highest + step <= soonHighest || lowest - step >= soonLowest; step++) {
        for (const int section : {highest + step, lowest - step}) {
            if (section > soonHighest || section < soonLowest) continue;
            if (!dSection.contains(section)) return add(section);
            if (dSection[section]->buildNext()) return;
        }
    }
}

void SectionsView::add(int section) {
    if (dSection.contains(section)) return;
    const auto view = make<MobileSectionView>(record(section));
    view->sprite->y = topOf(section);
    dSection[section] = view;
    // The lower ones lie above the others, for what stands on a button may reach into the next section.
    const auto above = dSection.upper_bound(section);
    // Goes directly in front of the next higher section that is built. With none higher it goes to
    // the very back, behind everything else in the layer.
    layer->addChildAt(view->sprite, above == dSection.end() ? 0 : size_t(layer->indexOf(*above->second->sprite)) + 1);
}

// The player.

Point SectionsView::getPosition(int level) {
    const int section = SectionUtil::getSectionIDByLevel(level);
    // Level 47 is in section 5 at index 6. A section always has ten buttons, so the index from 0
    // to 9 fits.
    const Point button = record(section).vLevelButton[size_t(SectionUtil::getVectorIDByLevel(level))].point;
    // Left of the button, at the height of its number.
    const double scale = BitmapDataUtil::SCALE;
    return {std::round((button.x - 3 - MobileLevelUserPicView::SIZE) * scale), std::round(topOf(section) + (button.y + 7) * scale)};
}

Point SectionsView::getMiddle(int level) {
    const int section = SectionUtil::getSectionIDByLevel(level);
    const Point middle = record(section).vLevelButton[size_t(SectionUtil::getVectorIDByLevel(level))].middle();
    return {std::round(middle.x * BitmapDataUtil::SCALE), std::round(topOf(section) + middle.y * BitmapDataUtil::SCALE)};
}

MobileLevelButtonView* SectionsView::getButton(int level) const {
    const auto section = dSection.find(SectionUtil::getSectionIDByLevel(level));
    return section == dSection.end() ? nullptr : section->second->getButton(level);
}

void SectionsView::refreshAllLevelButtonFriends() {
    for (const auto& [id, section] : dSection) {
        for (const auto& button : section->vLevelButton) button->refresh();
    }
}

void SectionsView::refreshIndexOfButtonWithArrow() {
    if (auto* const next = getButton(openLevel())) next->refreshArrowIndex();
}

void SectionsView::createUserPic() {
    userPic = make<MobileLevelUserPicView>(*layer, player().pic);
    userPic->refreshPosition(getPosition(userLevel));
}

void SectionsView::centerMapByUserPic() {
    const int from = userLevel, to = player().maxLevel;
    EventBroadcaster::broadcastEvent(MapCameraEvent(MapCameraEvent::REFRESH_POSITION, getPosition(from), false));
    if (to == from + 1) {
        if (auto* const won = getButton(from)) won->cheer();
        if (auto* const next = getButton(to)) {
            // A button beyond the edge of the screen waits until the camera has come along.
            const Rect box = next->button->toStage() * next->button->contents();
            next->unlock(box.x >= 0 && box.x + box.width <= StageUtil::STAGE_WIDTH ? 1.15 : 2.65);
        }
    }
    const auto& played = LevelController::getInstance().currLevelModel;
    // Taken out and set to 0 before any return, so that one win is used only once.
    const int won = std::exchange(MapController::getInstance().model.wonLevel, 0);
    // If this window shows, the walk waits for its callback, and the level after the won one isn't
    // offered.
    if (played && FriendPassPointsView::showIfPassed(played->number, {this, [this] { walkToHighestLevel(0); }})) return;
    walkToHighestLevel(to == from + 1 ? 1.5 : 1);
    // Only when the picture stays where it is; otherwise the walk makes the offer.
    if (won > 0 && to <= from) openNextLevel(won + 1);
}

void SectionsView::walkToHighestLevel(double delay) {
    const int to = player().maxLevel;
    if (to <= userLevel) return;
    // Whether it walks is settled now: a single level is walked, a greater distance is jumped.
    delayedCall(delay, {this, [this, to, walks = to == userLevel + 1] { refreshUserPicPosition(to, walks); }});
}

// After a win far from the highest level, offers the level that follows the won one.
void SectionsView::openNextLevel(int next) {
    // Counted in sections: after a win on 12 with 47 as the highest, 13 lies three sections away
    // and is offered. With 25 as the highest it is only one away, and nothing happens.
    const int away = std::abs(SectionUtil::getSectionIDByLevel(next) - SectionUtil::getSectionIDByLevel(player().maxLevel));
    if (away <= 1 || player().losts > 0) return;
    delayedCall(1, {this, [this, next] {
                        if (!offersLevel) return;
                        EventBroadcaster::broadcastEvent(MapCameraEvent(MapCameraEvent::REFRESH_POSITION, getPosition(next), false));
                    }});
    // Slightly after the camera's message, since onArrival does nothing while the button's section
    // isn't built.
    delayedCall(1.1, {this, [this, next] { onArrival(next); }});
}

void SectionsView::refreshUserPicPosition(int level, bool walks) {
    // A request during a walk is dropped; userLevel names the goal from the start of the walk, not
    // from its end.
    if (userPic->isMoving()) return;
    const Point from = getPosition(userLevel), to = getPosition(level);
    const int section = SectionUtil::getSectionIDByLevel(std::exchange(userLevel, level));
    if (walks) {
        // Between two sections the way leads over the bridge.
        const double size = MobileLevelUserPicView::SIZE * BitmapDataUtil::SCALE;
        const bool isBeyondWater = SectionUtil::getSectionIDByLevel(level) > section;
        // From 20 to 21 the way passes the upper edge of section 2, in the middle of the map's
        // width. Within a section it passes halfway between both places.
        const Point via =
            isBeyondWater ? Point{(MapArt::width() - size) / 2, topOf(section) - size} : Point{(from.x + to.x) / 2, (from.y + to.y) / 2};
        userPic->walk(via, to, {this, [this, level] { onArrival(level); }});
    } else {
        // A jump doesn't call onArrival, so no window opens after it.
        userPic->refreshPosition(to);
    }
    const bool isNewChapter = LevelNumber::isBigBoss(level - 1);  // shown even if the player has moved the map
    if (isNewChapter || !isMovedByPlayer) EventBroadcaster::broadcastEvent(MapCameraEvent(MapCameraEvent::REFRESH_POSITION, to, walks));
}

// The level's window opens by itself, after all other windows, but never under a finger that moves the map.
void SectionsView::onArrival(int level) {
    auto* const button = getButton(level);
    if (button && offersLevel && !MobileMapScreen::isMoving) button->onClick();
}

void SectionsView::destroy() {
    if (hasEnded()) return;
    // The map is emptied before the views go, so getButton can't find one that is being destroyed.
    for (const auto& [section, view] : std::exchange(dSection, {})) view->destroy();
    if (userPic) userPic->destroy();
    end();
}
