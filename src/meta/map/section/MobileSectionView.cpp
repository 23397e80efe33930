/*
 * Builds a section of the map piece by piece and copes with a picture that comes late or not at
 * all. build() starts the loading; buildNext() then adds buttons and reveals bands in small steps,
 * and complete() does the rest at once. A timeout, an empty result or a makeshift model leads to
 * offerReload(), which lays a meadow and a button for another try, and a picture that arrives
 * later still replaces both. Picture, meadow and buttons share one sprite, so the order in which
 * they are added decides what covers what.
 */
#include "meta/map/section/MobileSectionView.h"

#include "base/config/LevelData.h"
#include "base/language/LanguageData.h"
#include "base/language/LanguageEvent.h"
#include "engine/device/DeviceNetController.h"
#include "engine/event/EventBroadcaster.h"
#include "engine/picture/ImageUtil.h"
#include "engine/sound/SoundController.h"
#include "engine/util/StageUtil.h"
#include "meta/loading/ConnectionCheckerController.h"
#include "meta/map/MapArt.h"
#include "meta/map/section/SectionController.h"
#include "meta/map/section/SectionsView.h"
#include "runtime/display/Quad.h"
#include "runtime/vector/Clip.h"
#include "runtime/vector/ClipLibrary.h"
#include "runtime/vector/ClipText.h"

namespace {

constexpr uint32_t GRASS = 0xA3D85A;
constexpr double PATIENCE = 5;  // seconds

Rect areaOf(const SectionModel& section) { return {0, 0, MapArt::width(), std::round(section.backgroundHeight * BitmapDataUtil::SCALE)}; }

double distance(Point a, Point b) { return std::hypot(a.x - b.x, a.y - b.y); }

// On the middle line of the section, which every screen shows, and as far as can be from all levels.
Point freePlace(const SectionModel& section) {
    // Of five heights the one whose nearest level is farthest away wins. Only a larger distance
    // replaces the best, so the middle is preferred in a tie, and it stays when there are no
    // levels and each distance is infinite.
    Point best;
    double room = -1;
    for (const double down : {0.5, 0.4, 0.6, 0.3, 0.7}) {
        const Point place{MapArt::WIDTH / 2, down * section.backgroundHeight};
        double nearest = INFINITY;
        for (const auto& level : section.vLevelButton) nearest = std::min(nearest, distance(place, level.middle()));
        if (nearest > room) std::tie(best, room) = std::pair(place, nearest);
    }
    return {best.x * BitmapDataUtil::SCALE, best.y * BitmapDataUtil::SCALE};
}

}

void MobileSectionView::build() {
    if (model.id == LevelData::MAX_SECTION) {
        drawComingSoon();
        EventBroadcaster::addEventListener(LanguageEvent::CHANGE_LANGUAGE, this, &MobileSectionView::drawComingSoon);
    }
    loadPicture();
}

void MobileSectionView::loadPicture() {
    if (model.isMakeshift) return offerReload();
    patience.cancel();
    // The timer only brings up the offer and doesn't stop the loading, so a picture that takes
    // longer than this is still shown by onPicture().
    patience = delayedCall(PATIENCE, {this, &MobileSectionView::offerReload});
    SectionManager::getInstance().loadSection(model.id, {this, &MobileSectionView::onPicture});
}

void MobileSectionView::onPicture(const SectionManager::Picture& bands) {
    // A new try can leave two loads under way, and the first picture to come is kept.
    if (picture) return;
    patience.cancel();
    if (bands.empty()) return offerReload();
    picture = make<Container>();
    const Rect area = areaOf(model);
    // Edges are rounded, not heights, so that neighbouring bands meet without a gap or an overlap.
    // Three bands on a height of 100 have their edges at 0, 33, 67 and 100 and are 33, 34 and 33
    // high.
    const auto edge = [&](size_t band) { return std::round(area.height * double(band) / double(bands.size())); };
    for (size_t i = 0; i < bands.size(); i++) {
        const auto band = make<Image>(bands[i]);
        band->y = edge(i);
        band->setWidth(area.width);
        band->setHeight(edge(i + 1) - edge(i));
        // showBand() turns them on one at a time, which spreads the cost over several frames.
        band->visible = false;
        picture->addChild(band);
    }
    if (reload) std::exchange(reload, nullptr)->destroy();
    // At index 0 the picture slides in beneath the meadow, which then fades out over it.
    sprite->addChildAt(picture, 0);
    if (meadow) tween(meadow, 0.4).to(Prop::alpha, 0).then({meadow, &Container::destroy});
}

// Stones lead from the lower edge past all levels to the upper one, where the neighbours' bridges are.
void MobileSectionView::showMeadow() {
    constexpr double STRIDE = 30;
    if (meadow) return;
    meadow = make<Container>();
    meadow->addChild(make<Quad>(areaOf(model), GRASS));
    std::vector<Point> way{{MapArt::WIDTH / 2, double(model.backgroundHeight)}};
    for (const auto& level : model.vLevelButton) way.push_back(level.middle());
    way.push_back({MapArt::WIDTH / 2, 0});
    for (size_t i = 1; i < way.size(); i++) {
        const Point from = way[i - 1], to = way[i];
        // A stretch of 100 units gets three stones, at a sixth, a half and five sixths of it. One
        // shorter than a stride gets none, and the loop with its division is skipped. The cap at
        // the map's width bounds the number of stones when two points lie very far apart.
        const int stones = int(std::min(distance(from, to), MapArt::WIDTH) / STRIDE);
        for (int stone = 0; stone < stones; stone++) {
            const double part = (stone + 0.5) / stones, scale = BitmapDataUtil::SCALE;
            const Point place{std::lerp(from.x, to.x, part) * scale, std::lerp(from.y, to.y, part) * scale};
            meadow->addChild(MapArt::decoration(MapArt::draw("mcMapStone"), place));
        }
    }
    sprite->addChildAt(meadow, 0);
}

void MobileSectionView::offerReload() {
    // The timeout and an empty result can both lead here for the same load, so an existing meadow
    // and an existing button are each left as they are.
    showMeadow();
    if (reload) return;
    const Point place = freePlace(model);
    reload = make<Button>(MapArt::draw("mcMapReload"));
    reload->x = std::round(place.x - reload->width() / 2);
    reload->y = std::round(place.y - reload->height() / 2);
    reload->onTrigger.add({this, &MobileSectionView::onReload});
    sprite->addChild(reload);
}

void MobileSectionView::onReload() {
    SoundController::getInstance().playSoundFX("sClick");
    // A makeshift section lacks its record, not its picture, and reading that again doesn't wait
    // for the internet.
    if (model.isMakeshift || DeviceNetController::getInstance().hasInternet()) return tryAgain();
    ConnectionCheckerController::getInstance().showView(true, {this, &MobileSectionView::tryAgain});
}

void MobileSectionView::tryAgain() {
    // The picture can have arrived while the connection view was open.
    if (picture) return;
    if (model.isMakeshift) {
        // With its file the levels lie elsewhere, and the player's picture with them.
        auto& sections = SectionController::getInstance();
        // show() destroys the present view before it makes the new one, so nothing of this section
        // is used after it. If the record is still makeshift, the button stays for another try.
        if (!sections.readSection(model.id).isMakeshift) sections.show(refTo(sprite->parent()));
        return;
    }
    if (reload) std::exchange(reload, nullptr)->destroy();
    loadPicture();
}

bool MobileSectionView::buildNext() {
    // The result is stored first and addButton() stands on the left of the ||, so both steps run
    // in each call. The other way round, a revealed band would keep the button from being added.
    const bool wasHidden = showBand();
    return addButton() || wasHidden;
}

// A picture goes to the graphics card when it is first visible, on the screen or beyond it.
bool MobileSectionView::showBand() {
    if (!picture) return false;
    for (const auto& band : picture->children()) {
        // The exchange shows the band and tells whether it was visible before; the first hidden
        // one ends the search.
        if (!std::exchange(band->visible, true)) return true;
    }
    return false;
}

bool MobileSectionView::addButton() {
    if (vLevelButton.size() == model.vLevelButton.size()) return false;
    // The number of buttons built so far is also the index of the next level, so buttons must be
    // appended in the model's order and not removed one by one.
    const auto& next = model.vLevelButton[vLevelButton.size()];
    const int openLevel = SectionsView::openLevel();
    vLevelButton.push_back(make<MobileLevelButtonView>(*sprite, next, next.number <= openLevel));
    if (next.number == openLevel) vLevelButton.back()->markArrowAsVisible();
    return true;
}

void MobileSectionView::complete() {
    while (addButton()) {}
    // Finishing the read can deliver the picture through onPicture() within this call. That is why
    // it is tested again before the meadow is laid, and why the bands are revealed last.
    if (!picture) SectionManager::getInstance().finishReading(model.id);
    if (!picture) showMeadow();
    while (showBand()) {}
}

// There will be more levels.
void MobileSectionView::drawComingSoon() {
    const auto clip = ClipLibrary::app().create("mcComingSoon");
    for (const auto* part : {"$email", "$email_bg", "$email_description", "$send", "$like", "$like_description"})
        clip->child(part).visible = false;
    clip->text("$text_01").setText(LanguageData::localize(LanguageKey::NEW_LEVELS));
    clip->text("$text_02").setText(LanguageData::localize(LanguageKey::COMING_SOON));
    // A phone shows a part of the panel: the sign stands in the part that it shows with the last level, left of the daily challenge.
    const double aside = std::clamp(model.vLevelButton.back().point.x - 7 - MapArt::WIDTH / 2, -150.0, 150.0) - 44;
    // The shift lies between -194 and 106 units, as the 44 come off after the clamping. It applies
    // only where the map is wider than the stage.
    if (MapArt::width() > StageUtil::STAGE_WIDTH) {
        for (const auto* part : {"$sign", "$text_01", "$text_02", "$ruzu", "$friend"}) clip->child(part).x += aside;
    }
    // A change of language comes through here again, and the old panel must not stay beneath the
    // new one.
    if (comingSoon) comingSoon->destroy();
    comingSoon = ImageUtil::getImageAndAplyScaleToDisplay(*clip, BitmapDataUtil::SCALE);
    comingSoon->y = -std::round(COMING_SOON_HEIGHT * BitmapDataUtil::SCALE);
    sprite->addChildAt(comingSoon, 0);  // below the last level's arrow
}

MobileLevelButtonView* MobileSectionView::getButton(int level) const {
    for (const auto& button : vLevelButton) {
        if (button->model.number == level) return button.get();
    }
    return nullptr;
}

void MobileSectionView::destroy() {
    if (hasEnded()) return;
    patience.cancel();
    EventBroadcaster::removeEventListener(LanguageEvent::CHANGE_LANGUAGE, this, &MobileSectionView::drawComingSoon);
    // A button's arrow hangs on the sprite's parent and wouldn't go with the sprite, so each
    // button has to clean up for itself.
    for (const auto& button : vLevelButton) button->destroy();
    sprite->destroy();
    end();
}
