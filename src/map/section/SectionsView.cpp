/*
 * Lays the sections out in one column and keeps views only for those near the visible part, while
 * the player's picture moves between the levels. The first section starts at y 0; higher sections
 * lie above it, at smaller y, and the table of tops grows in both directions as positions are
 * asked for. Covering a range adds, builds and removes views by that table. The player's picture
 * has to be created before the map is centred by it, since the delayed moves use it.
 */
#include "map/section/SectionsView.h"

#include <cmath>

#include "data/SoundController.h"
#include "data/UserDataController.h"
#include "engine/event/EventBroadcaster.h"
#include "engine/picture/BitmapDataUtil.h"
#include "engine/util/StageUtil.h"
#include "game/level/flow/LevelController.h"
#include "game/level/flow/LevelDetailEvent.h"
#include "game/level/rules/LevelGlobal.h"
#include "map/MapCameraEvent.h"
#include "map/section/SectionController.h"
#include "map/section/SectionUtil.h"
#include "runtime/time/Calls.h"

namespace {

const UserDataModel& player() { return UserDataController::getInstance().model; }

const SectionModel& record(int section) { return SectionController::getInstance().getSection(section); }

// Rounded to whole pixels, so that the tops, which are sums of these heights, stay whole and
// neighbours share an exact edge.
double heightOf(int section) { return std::round(record(section).backgroundHeight * BitmapDataUtil::SCALE); }

}

SectionsView::SectionsView(const Ref<Container>& layer, int firstSection) : layer(layer), tops{{firstSection, 0}} {}

int SectionsView::openLevel() {
    const auto& levels = LevelController::getInstance().model;
    int level = player().maxLevel;
    // Starred levels are skipped: with stars on 30 and 31, a player whose highest level is 30 gets
    // 32. A level without a record ends the search, too.
    while (level < LevelData::MAX_LEVEL) {
        const auto known = levels.getLevelModelByID(std::to_string(level));
        if (!known || known->maxStars <= 0) break;
        level++;
    }
    return level;
}

// The land.

double SectionsView::topOf(int section) {
    // A lower section starts where the one above it ends, a higher one ends where the one below it
    // starts. If section 5 has its top at 0 and is 600 high, section 4 starts at 600; a section 6
    // of 500 starts at -500.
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
    // The edge stays infinite until the last section has been measured; only then is there a
    // limit, with the panel's height added above it.
    return highest < LevelData::MAX_SECTION ? -INFINITY : y - std::round(MobileSectionView::COMING_SOON_HEIGHT * BitmapDataUtil::SCALE);
}

double SectionsView::bottom() const {
    const auto [lowest, y] = *tops.begin();
    return lowest > 1 ? INFINITY : y + heightOf(lowest);
}

// Starts from the lowest section measured so far and stops at section 1 or the last one, so a y
// beyond the land gives the nearest section. A y on a shared edge belongs to the lower section.
// Measures what it passes on the way.
int SectionsView::sectionAt(double y) {
    int section = tops.begin()->first;
    while (section > 1 && y >= topOf(section) + heightOf(section)) section--;
    while (section < LevelData::MAX_SECTION && y < topOf(section)) section++;
    return section;
}

void SectionsView::know(double from, double to) {
    // The results aren't needed: the calls extend the table of tops, from which top() and bottom()
    // take their limits.
    sectionAt(from);
    sectionAt(to);
}

void SectionsView::cover(double from, double to, bool atOnce) {
    // Views are made half a screen ahead but dropped only beyond one and a half, so that small
    // movements back and forth don't remove and rebuild the same section.
    const double ahead = StageUtil::STAGE_HEIGHT / 2.0, far = StageUtil::STAGE_HEIGHT * 1.5;
    const int lowest = sectionAt(to), highest = sectionAt(from);
    // Every visible section gets its view at once, even if its buttons follow later; the loops
    // below rely on the entries being there.
    for (int section = lowest; section <= highest; section++) add(section);

    const int soonLowest = sectionAt(to + ahead), soonHighest = sectionAt(from - ahead);
    if (atOnce) {
        for (int section = soonLowest; section <= soonHighest; section++) add(section);
        for (const auto& [id, section] : dSection) {
            while (section->buildNext()) {}
        }
        return;
    }
    // What is seen comes first. One thing a frame.
    for (int section = lowest; section <= highest; section++) {
        if (dSection[section]->buildNext()) return;
    }
    for (const int section : {soonHighest, soonLowest}) {
        if (!dSection.contains(section)) return add(section);
        if (dSection[section]->buildNext()) return;
    }
    for (const int section : {dSection.begin()->first, dSection.rbegin()->first}) {
        const double top = topOf(section);
        if (top > to + far || top + heightOf(section) < from - far) return remove(section);
    }
}

void SectionsView::add(int section) {
    if (dSection.contains(section)) return;
    const auto view = make<MobileSectionView>(record(section));
    view->sprite->y = topOf(section);
    dSection[section] = view;
    // The lower ones lie above the others, for what stands on a button may reach into the next section.
    const auto above = dSection.upper_bound(section);
    // Goes directly in front of the next higher section that is shown, or to the very back if
    // there is none. With 6 at index 0 and 4 at 1, section 5 goes to 1 and pushes 4 to 2.
    layer->addChildAt(view->sprite, above == dSection.end() ? 0 : size_t(layer->indexOf(*above->second->sprite)) + 1);
}

void SectionsView::remove(int section) {
    // The section must be shown: looking up a missing one would insert an empty entry.
    dSection[section]->destroy();
    dSection.erase(section);
}

// The player.

Point SectionsView::getPosition(int level) {
    const int section = SectionUtil::getSectionIDByLevel(level);
    const auto& buttons = record(section).vLevelButton;
    const size_t index = size_t(SectionUtil::getVectorIDByLevel(level));
    // Without a record for the button, the left edge at the section's top has to do.
    if (index >= buttons.size()) return {0, topOf(section)};
    const double scale = BitmapDataUtil::SCALE;
    const Point button = buttons[index].point;
    // Left of the button, at the height of its number.
    constexpr double PICTURE = 41, MIDDLE = 16;
    return {std::round((button.x - 2 - PICTURE) * scale), std::round(topOf(section) + (button.y - 9 + MIDDLE) * scale)};
}

void SectionsView::createUserPic() {
    userPic = make<MobileLevelUserPicView>(*layer, player().pic);
    // Starts at the previous level, from where centerMapByUserPic() moves it on to the highest.
    userPic->refreshPosition(getPosition(player().prevLevel));
}

void SectionsView::centerMapByUserPic() {
    const int from = player().prevLevel, to = player().maxLevel;
    EventBroadcaster::broadcastEvent(MapCameraEvent(MapCameraEvent::REFRESH_POSITION, getPosition(from), false));
    // Only a single step forward is walked, and opens the level on arrival. From 12 to 13 the
    // picture walks; from 12 to 15 it is moved without walking, and nothing opens.
    if (to == from + 1) {
        delayedCall(1.5, {this, [this, to] { refreshUserPicPosition(to, true); }});
    } else if (to > from) {
        delayedCall(1, {this, [this, to] { refreshUserPicPosition(to, false); }});
    } else {
        leadOn();
    }
}

// Who has won a level far from his own goes on from there.
void SectionsView::leadOn() {
    const auto& played = LevelController::getInstance().currLevelModel;
    const bool isSideMode =
        LevelGlobal::isDailyChallenge || LevelGlobal::isNewDailyChallenge || LevelGlobal::isVersus || LevelGlobal::isChristmas;
    if (!played || isSideMode || player().wins == 0 || player().losts > 0) return;
    const int next = played->number + 1;
    // Counted in sections, not levels: with the next level in section 5 and the player's highest
    // in 6, the map stays where it is.
    const int away = std::abs(SectionUtil::getSectionIDByLevel(next) - SectionUtil::getSectionIDByLevel(player().maxLevel));
    if (away <= 1) return;
    delayedCall(1, {this, [this, next] {
                        EventBroadcaster::broadcastEvent(MapCameraEvent(MapCameraEvent::REFRESH_POSITION, getPosition(next), false));
                        // The camera is sent first, and the level's window follows a moment later.
                        delayedCall(0.1,
                                    {this, [next] {
                                         SoundController::getInstance().playSoundFX("sClick");
                                         EventBroadcaster::broadcastEvent(LevelDetailEvent(LevelDetailEvent::SHOW, std::to_string(next)));
                                     }});
                    }});
}

void SectionsView::refreshUserPicPosition(int level, bool walks) {
    // A move under way is left to finish, and the new request is dropped, camera included.
    if (userPic->isMoving()) return;
    const Point place = getPosition(level);
    userPic->refreshPosition(place, walks ? Callback(this,
                                                     [this, level] {
                                                         // Looked up on arrival, because the section may have
                                                         // been removed during the walk, or its button not
                                                         // built yet.
                                                         const auto section = dSection.find(SectionUtil::getSectionIDByLevel(level));
                                                         auto* const button =
                                                             section == dSection.end() ? nullptr : section->second->getButton(level);
                                                         if (button) button->onClick();
                                                     })
                                          : Callback());
    EventBroadcaster::broadcastEvent(MapCameraEvent(MapCameraEvent::REFRESH_POSITION, place, walks));
}

void SectionsView::destroy() {
    // A second call does nothing. The sections and the picture are taken down before the object
    // itself ends.
    if (hasEnded()) return;
    while (!dSection.empty()) remove(dSection.begin()->first);
    if (userPic) userPic->destroy();
    end();
}
