/*
 * Runs the desktop map: sections of land stacked upwards in one container, which grows at either
 * end as the player drags it or jumps to a level. Sections are kept by id without gaps, and every
 * change of the stack keeps the player's picture in step with the land. Jumps go through an event
 * to the camera, drags move the container directly, and both end in checkPerformance(), which
 * decides what is drawn. show() must come before the other calls, since it creates the objects
 * that they use.
 */
#include "desktop/map/MapScreen.h"

#include <algorithm>
#include <utility>

#include "base/config/GlobalLevel.h"
#include "base/config/LevelData.h"
#include "base/config/PackUtil.h"
#include "base/config/RankingGlobal.h"
#include "base/config/SalesUtil.h"
#include "base/player/UserDataController.h"
#include "base/player/UserDataModel.h"
#include "desktop/PageLayout.h"
#include "desktop/bar/DailyDealButton.h"
#include "desktop/bar/UserInterfaceView.h"
#include "desktop/map/Facebook.h"
#include "desktop/map/LevelButtonView.h"
#include "desktop/map/LevelUserPicView.h"
#include "desktop/map/MapCamera.h"
#include "desktop/map/MapUserPic.h"
#include "desktop/map/SectionView.h"
#include "engine/event/EventBroadcaster.h"
#include "engine/screen/Screen.h"
#include "game/level/flow/LevelDetailEvent.h"
#include "meta/map/DueWindows.h"
#include "meta/map/MapCameraEvent.h"
#include "meta/map/MobileMapScreen.h"
#include "meta/map/section/MobileLevelUserPicView.h"
#include "meta/map/section/MobileSectionView.h"
#include "meta/map/section/SectionController.h"
#include "meta/map/section/SectionModel.h"
#include "meta/map/section/SectionUtil.h"
#include "meta/mode/season/ChristmasEventButton.h"
#include "meta/mode/versus/VersusButton.h"
#include "meta/mode/word/VirividChallengeButton.h"
#include "meta/mode/word/WordDayController.h"
#include "meta/store/StoreController.h"
#include "meta/store/StoreData.h"
#include "meta/store/pack/MobileStoreStarterPackButton.h"
#include "meta/store/pack/PackOffer.h"
#include "meta/store/sales/SalesController.h"
#include "runtime/display/Container.h"
#include "runtime/display/Touch.h"
#include "runtime/time/Calls.h"
#include "runtime/time/LocalTime.h"
#include "runtime/time/Tween.h"
#include "runtime/vector/Clip.h"

namespace {
const UserDataModel& profile() { return UserDataController::getInstance().model; }

void lookAt(Point point, bool glides) { EventBroadcaster::broadcastEvent(MapCameraEvent(MapCameraEvent::REFRESH_POSITION, point, glides)); }
}

MapScreen::MapScreen(Ref<UserInterfaceView> bar) : AbstractScreen(Screen::MAP), bar(std::move(bar)) {}

void MapScreen::show(Container& parent) {
    content = make<Container>();
    parent.addChild(content);
    const auto page = PageLayout::create(*content);
    container = make<Container>();
    container->onTouch.add({this, &MapScreen::onTouch});
    page->addChild(container);
    camera = make<MapCamera>(container);
    player = make<LevelUserPicView>(*container, profile().pic);
    userPic = make<MapUserPic>(*page, profile().pic, Callback(this, [this] { moveToSection(profile().maxLevel); }));
    // The camera, the picture and the marker must exist by now: moveToSection() reaches the first
    // through an event and the other two through loadSectionBelow() and checkPerformance().
    placePlayer();
    EventBroadcaster::addEventListener(LevelDetailEvent::SHOW, this, &MapScreen::onDetail);
    EventBroadcaster::addEventListener(LevelDetailEvent::CLOSE, this, &MapScreen::onDetail);

    if (profile().maxLevel >= PackOffer::FIRST_LEVEL) {
        offerPack();
        offerStore();
    }
    offerWordChallenge();
    if (ChristmasEventButton::isOffered()) make<ChristmasEventButton>(*content);
    VersusButton::offer(*content);
    transitionInComplete();
}

// The land.

void MapScreen::addSection(int id) {
    // The id must be next to one that is loaded, or the first of all, because the stack below
    // leaves no room for a missing section.
    const auto view = make<SectionView>(*container, SectionController::getInstance().getSection(id));
    dSection[id] = view;
    double y = PageLayout::height();
    // The ids run upwards, so the lowest section ends at the bottom of the page. With a page of
    // 600 and sections of 500, sections 3 and 4 get y = 100 and y = -400. As each one goes to the
    // back in turn, lower sections lie in front of higher ones, and the player's picture in front
    // of them all.
    for (const auto& [number, section] : dSection) {
        y -= section->model.backgroundHeight;
        section->content->y = y;
        container->addChildAt(section->content, 0);  // what stands on a button may reach into the section above
    }
}

// All others move up to make room, and the container down: nothing moves on the screen.
void MapScreen::loadSectionBelow() {
    // Needs at least one section, which moveToSection() sees to.
    const int id = dSection.begin()->first - 1;
    if (id < 1) return;
    addSection(id);
    const double height = dSection[id]->model.backgroundHeight;
    container->y += height;
    // The picture is a child of the container and not of a section, so it has to follow the land
    // by hand.
    player->content->y -= height;
}

void MapScreen::loadSectionAbove() {
    // Nothing that is already there changes its place; only getLimit() grows.
    if (const int id = dSection.rbegin()->first + 1; id <= LevelData::MAX_SECTION) addSection(id);
}

// The container's y with the top of the land at the top of the page.
double MapScreen::getLimit() const {
    const auto& highest = *dSection.rbegin()->second;
    // If the highest section stands at y = -400, the container may come down to 400, and further
    // by the height of the panel if that section has one.
    return (highest.comingSoon ? MobileSectionView::COMING_SOON_HEIGHT : 0) - highest.content->y;
}

LevelButtonView* MapScreen::getButton(int level) const {
    // A lookup with [] would put an empty entry into the map, and the loops over the sections
    // would then run into it.
    const auto section = dSection.find(SectionUtil::getSectionIDByLevel(level));
    return section == dSection.end() ? nullptr : section->second->vLevelButton[size_t(SectionUtil::getVectorIDByLevel(level))].get();
}

// Of the player's picture, left of the level's button.
Point MapScreen::getPosition(int level) const {
    // The level's section must be loaded, as getButton() gives null otherwise.
    const auto& button = *getButton(level)->content;
    // The button's y counts from its section, so the section's own y is added to get a point in
    // the container.
    return {button.x - MobileLevelUserPicView::SIZE - 1, button.parent()->y + button.y + 16};
}

void MapScreen::moveToSection(int level) {
    // How many sections to have around the level. With a page of 600 and sections of 500, 300 /
    // 500 gives 0, plus 1 makes 1: for section 5 the loops below fill the map from 4 to 7, within
    // the first and last section. They go one by one from what is loaded, so a far jump leaves no
    // gap.
    const int id = SectionUtil::getSectionIDByLevel(level), around = int(PageLayout::height() / 2 / SectionModel().backgroundHeight) + 1;
    if (dSection.empty()) addSection(id);
    while (dSection.begin()->first > std::max(id - around, 1)) loadSectionBelow();
    while (dSection.rbegin()->first < std::min(id + 2 * around, LevelData::MAX_SECTION)) loadSectionAbove();
    lookAt(getPosition(level), false);
    // The camera has moved the container by now and kept it from going below 0; this holds the
    // other end, so that no empty space shows above the land.
    container->y = std::min(container->y, getLimit());
    checkPerformance();
}

// After a first win the picture glides on to the new level, whose window opens.
void MapScreen::placePlayer() {
    // With maxLevel 8 and prevLevel 7 the picture starts at 7 and glides to 8; with any other
    // prevLevel it stands at 8 from the start.
    const int to = profile().maxLevel, from = profile().prevLevel == to - 1 ? to - 1 : to;
    moveToSection(from);
    // In this case there is no picture and no glide, and checkPerformance() shows no marker for a
    // hidden picture either. The shared Facebook view comes up after a second, if there is one by
    // then.
    if (!RankingGlobal::hasRanking && GlobalLevel::MAX_LEVEL_AVAILABLE != -1) {
        player->content->visible = false;
        const auto showView = [screen = content] {
            if (Facebook::view) screen->addChild(Facebook::view);
        };
        delayedCall(1, {content, showView});
        return checkPerformance();
    }
    player->refreshPosition(getPosition(from));
    // moveToSection() has checked already, but before the picture was put in its place, on which
    // the marker depends.
    checkPerformance();
    if (from == to) return;
    // The target is worked out when the glide starts, because a section loaded below in the
    // meantime shifts all positions.
    const auto glide = [this, to] { player->refreshPosition(getPosition(to), {player, [this, to] { getButton(to)->onClick(false); }}); };
    delayedCall(1.5, {player, glide});
}

void MapScreen::onTouch(const Touch& touch) {
    if (touch.phase == Touch::hover || touch.phase == Touch::left) return;
    // Scaled to the units of the page. The way is measured from the last event that got this far,
    // so a press only renews lastY and its own way isn't used.
    const double y = touch.point.y / PageLayout::scale(), way = y - std::exchange(lastY, y);
    if (touch.phase == Touch::began) {
        pressY = y;
        return stopTweens(*container);
    }
    if (touch.phase == Touch::moved) {
        constexpr double SHAKE = 8;  // of a hand that means to click
        // It stays set until the release, even if the mouse comes back to where it was pressed.
        if (std::abs(y - pressY) > SHAKE) MobileMapScreen::isMoving = true;
        // The limit is negative while the land is shorter than the page, and std::clamp needs its
        // bounds in order, hence the 0.
        container->y = std::clamp(container->y + way, 0.0, std::max(getLimit(), 0.0));
        // At either end the next section is added. One below also raises the container's y by its
        // height, so the drag can go on downwards.
        if (container->y <= 0) {
            loadSectionBelow();
        } else if (container->y >= getLimit()) {
            loadSectionAbove();
        }
    } else {
        MobileMapScreen::isMoving = false;  // the button under the mouse has heard of the release first
    }
    checkPerformance();
}

void MapScreen::onDetail(const LevelDetailEvent& event) {
    hasDetail = event.type == LevelDetailEvent::SHOW;
    checkPerformance();
}

// Only what is near the screen is drawn, and the marker stands in for the player's picture.
void MapScreen::checkPerformance() {
    for (const auto& [id, section] : dSection) {
        const double top = container->y + section->content->y;
        // The panel above the last section reaches beyond its top, so a section counts as near
        // while it is still that far below the page. Above, a section of 500 is drawn at a top of
        // -499 and no longer at -500.
        section->content->visible =
            top < PageLayout::height() + MobileSectionView::COMING_SOON_HEIGHT && top + section->model.backgroundHeight > 0;
    }
    const double y = container->y + player->content->y;
    // While a level's window is open the marker stays away, even if the picture is out of sight.
    if (!hasDetail && player->content->visible && (y < 0 || y > PageLayout::height())) {
        userPic->show(player->content->x, y < 0);
    } else {
        userPic->hide();
    }
}

// The buttons around it.

void MapScreen::offerPack() {
    auto& sales = SalesController::getInstance();
    const auto today = LocalTime::now();
    constexpr int FEBRUARY = 1;
    PackUtil::isSale = sales.isActive(SalesUtil::SPRING) && !sales.hasPurchased(SalesUtil::SPRING);
    PackUtil::event = PackUtil::isSale ? SalesUtil::SPRING : "";
    // The spring sale goes before Valentine's. Months count from 0 here, and both the 9th and the
    // 17th belong to the offer.
    PackUtil::isValentines = !PackUtil::isSale && today.month == FEBRUARY && today.day >= 9 && today.day <= 17 && !profile().valentinesSale;
    const Callback create(content, [] { MobileMapScreen::starterPack = make<MobileStoreStarterPackButton>(); });
    // A seasonal pack gets its button at once; otherwise PackOffer::choose() is given the
    // callback.
    PackUtil::isSeasonal() ? create() : PackOffer::choose(create);
}

// Each opens by itself once a run.
void MapScreen::offerStore() {
    const auto openPromotion = [] {
        StoreData::IS_PROMOTION = true;
        StoreController::getInstance().loadAndShow();
    };
    const bool hasPlayed = profile().wins + profile().losts > 0;
    // The exchange stands last, so the flag is only used up when all else holds. One call opens
    // one window at most; once the daily deal has had its turn, a later visit to the map can get
    // to the promotion.
    if (bar->dailyButton && hasPlayed && !profile().hasInfiniteLives && !std::exchange(StoreData::openDailyDeal, true)) {
        DueWindows::add({content, [deal = bar->dailyButton] { deal->onClickDeal(); }}, 1);
    } else if (StoreData::IS_50_OFF && profile().wins > 0 && !std::exchange(StoreData::openMondayPromotion, true)) {
        DueWindows::add({content, openPromotion}, 1);
    }
}

// The words of the day may still be on their way.
void MapScreen::offerWordChallenge() {
    if (VirividChallengeButton::isOffered()) make<VirividChallengeButton>(*content);
    // Looks again every tenth of a second until the model is there.
    if (!WordDayController::getInstance().model) delayedCall(0.1, {content, [this] { offerWordChallenge(); }});
}

void MapScreen::destroy() {
    // Nothing to do before show() or on a second call.
    if (!content) return;
    if (Facebook::view) Facebook::view->removeFromParent();  // it outlives the map
    EventBroadcaster::removeEventListener(LevelDetailEvent::SHOW, this, &MapScreen::onDetail);
    EventBroadcaster::removeEventListener(LevelDetailEvent::CLOSE, this, &MapScreen::onDetail);
    if (MobileMapScreen::starterPack) std::exchange(MobileMapScreen::starterPack, nullptr)->destroy();
    for (const auto& [id, section] : std::exchange(dSection, {})) section->destroy();
    std::exchange(camera, nullptr)->destroy();
    std::exchange(player, nullptr)->destroy();
    std::exchange(userPic, nullptr)->destroy();
    // The content goes last, since the objects above have their clips inside it.
    std::exchange(content, nullptr)->destroy();
}
