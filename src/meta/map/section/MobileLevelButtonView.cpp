/*
 * Puts one level's button on its section, flattened from a vector clip into a texture, and plays
 * the animations around it. build() has to come first, since the arrow, the unlocking and the
 * bursts all take their place from the button. Closed levels share one texture and have no
 * listener. A tap goes through a check for the section's files, and sometimes a short wait for
 * them, before onClick() and the static open() broadcast the event that shows a level.
 */
#include "meta/map/section/MobileLevelButtonView.h"

#include <numbers>

#include "base/analytics/AnalyticsUtil.h"
#include "base/config/GlobalLevel.h"
#include "base/player/UserDataController.h"
#include "engine/device/Settings.h"
#include "engine/event/EventBroadcaster.h"
#include "engine/log/AnalyticsController.h"
#include "engine/picture/ImageUtil.h"
#include "engine/picture/TextureData.h"
#include "engine/sound/SoundController.h"
#include "game/level/flow/LevelDetailEvent.h"
#include "meta/loading/ConnectionCheckerController.h"
#include "meta/map/MapArt.h"
#include "meta/map/MobileMapScreen.h"
#include "meta/map/section/MobileLevelFriendPicView.h"
#include "meta/map/section/SectionManager.h"
#include "meta/map/section/SectionUtil.h"
#include "meta/mode/chest/ChestEventController.h"
#include "meta/social/friend/FriendsController.h"
#include "runtime/core/Text.h"
#include "runtime/device/Device.h"
#include "runtime/time/Steps.h"
#include "runtime/vector/Clip.h"
#include "runtime/vector/ClipLibrary.h"
#include "runtime/vector/ClipText.h"

namespace {

constexpr Point MIDDLE{31, 42};  // of its round face, in its clip
constexpr auto BLOCKED = "level_button_blocked";
constexpr uint32_t NUMBER = 0xAD6600, GOLDEN_NUMBER = 0xFF9E0B;

// Before this level, a tap on any level opens the player's current one.
constexpr int FREE_CHOICE = 7;

// Ordinary levels take the frame after their colour, so colour 0 is frame 1 and colour 3 is frame
// 4. A boss has frame 9, and with all stars the colour no longer counts: 10, or 11 for a boss.
int frameOf(const LevelButtonModel& level, bool hasAllStars) {
    if (hasAllStars) return level.isBoss() ? 11 : 10;
    return level.isBoss() ? 9 : level.color() + 1;
}

Ref<Texture> drawn(Clip& clip) { return ImageUtil::getImageAndAplyScaleToDisplay(clip, BitmapDataUtil::SCALE)->texture; }

}

MobileLevelButtonView::MobileLevelButtonView(Container& section, const LevelButtonModel& model, bool isOpen)
    : model(model), section(section), isOpen(isOpen) {}

void MobileLevelButtonView::build() {
    button = make<Button>(draw(isOpen));
    // With the pivot in the middle of the face, the scaling in pop() and the lock's rattling
    // happen about that point, and x and y are its place on the section.
    button->pivotX = std::round(MIDDLE.x * BitmapDataUtil::SCALE);
    button->pivotY = std::round(MIDDLE.y * BitmapDataUtil::SCALE);
    button->x = std::round(model.middle().x * BitmapDataUtil::SCALE);
    button->y = std::round(model.middle().y * BitmapDataUtil::SCALE);
    if (isOpen) {
        button->onTrigger.add({this, &MobileLevelButtonView::onTriggered});
    } else {
        // A closed button keeps its size under the finger, as it has no listener to answer the
        // tap.
        button->pressedScale = 1;
    }
    section.addChild(button);
    refresh();
}

void MobileLevelButtonView::refresh() {
    // The exchange empties the member before the new list is looked at, so a level without friends
    // ends up with no picture and destroy() doesn't meet the old one again.
    if (friends) std::exchange(friends, nullptr)->destroy();
    const auto& all = FriendsController::getInstance().model;
    const auto here = all ? all->getFriendsByLevelID(model.levelID()) : FriendsModel::Friends();
    const Point place{std::round((model.point.x + 65) * BitmapDataUtil::SCALE), std::round((model.point.y + 13) * BitmapDataUtil::SCALE)};
    // The view reads the first friend in its constructor, so it must not be made for an empty
    // list, which is also what comes out when there is no friends model.
    if (!here.empty()) friends = make<MobileLevelFriendPicView>(section, here, place);
}

Ref<Texture> MobileLevelButtonView::draw(bool open) const {
    // This is a reference into the cache: the first closed level to be drawn fills the entry
    // below, and later ones get that texture whatever their number or colour.
    auto& blocked = TextureData::dTexture[BLOCKED];
    if (!open && blocked) return blocked;

    const auto texture = drawn(*createContent(model, open));
    if (!open) blocked = texture;
    return texture;
}

Ref<Clip> MobileLevelButtonView::createContent(const LevelButtonModel& model, bool open) {
    const auto clip = ClipLibrary::app().create("mcLevelButton");
    clip->child("$colors").y = 13;
    clip->child("$shine").y = 14;
    if (!open) {
        clip->clip("$colors").goToAndStop(1);
        clip->child("$number").visible = clip->child("$stars").visible = false;
        return clip;
    }
    const int stars = model.levelModel ? model.levelModel->maxStars : 0;
    const bool hasAllStars = stars >= 3;
    clip->text("$number").setText(model.levelID());
    clip->text("$number").setColor(hasAllStars ? GOLDEN_NUMBER : NUMBER);
    // One to three stars take the frame of their number, more count as three, and frame 4 stands
    // for none: 2 gives 2, 5 gives 3, 0 gives 4.
    clip->clip("$stars").goToAndStop(stars > 0 ? std::min(stars, 3) : 4);
    clip->clip("$colors").goToAndStop(frameOf(model, hasAllStars));
    clip->clip("$base").goToAndStop(hasAllStars ? 2 : 1);
    return clip;
}

void MobileLevelButtonView::markArrowAsVisible() {
    const double swing = 10 * BitmapDataUtil::SCALE,
                 hat = model.isBoss() ? 0 : 13 * BitmapDataUtil::SCALE;  // only the owl's hat reaches the top
    const auto texture = MapArt::draw("mcMobileLevelButtonArrow");
    // The arrow hangs on the section's parent, hence section.y in the sum. It starts at the upper
    // end of its swing: at scale 1, with the section at 500, the button's top at 100 and an arrow
    // 40 high, an ordinary level gives 500 + 100 + 13 - 10 - 20 = 583, and the tween takes it down
    // to 593 and back.
    arrow = MapArt::decoration(texture, {button->x, section.y + button->bounds().y + hat - swing - texture->height / 2});
    refreshArrowIndex();
    tween(arrow, 0.5).to(Prop::y, arrow->y + swing).repeat().yoyo();
    ChestEventController::getInstance().refreshIndexByLevel(model.number);
}

void MobileLevelButtonView::refreshArrowIndex() {
    if (arrow) section.parent()->addChild(arrow);
}

void MobileLevelButtonView::cheer() {
    delayedCall(0.35, {this, [this] { pop(6); }});
}

// The time runs up to the burst, and the rattling fills its last 0.4 seconds, so it should be no
// shorter than that. With 1.5 the lock stands still for 1.1 seconds and then shakes.
void MobileLevelButtonView::unlock(double seconds) {
    constexpr double RATTLING = 0.4;
    const auto lock = MapArt::decoration(draw(false), {button->x, button->y});
    lock->pivotX = button->pivotX;
    lock->pivotY = button->pivotY;
    section.addChild(lock);
    // The open button is only transparent under the picture of the closed one, which has the same
    // pivot and place and so covers it exactly.
    button->alpha = 0;
    if (arrow) arrow->setScale(0);
    // Three full swings that grow towards the end: at three quarters the sine is 1 and the lock
    // leans 0.75 * 0.25, about 0.19 radians. At the end the sine is 0, so it bursts standing
    // upright.
    tween(lock, RATTLING).delay(seconds - RATTLING).to(Prop::rotation, 0.25).ease([](double part) {
        return part * std::sin(6 * std::numbers::pi * part);
    });
    delayedCall(seconds, {this, [this, lock] {
                              button->alpha = 1;
                              pop(10);
                              tween(lock, 0.2).to(Prop::scale, 1.6).to(Prop::alpha, 0).then({lock, &Image::destroy});
                              if (arrow) tween(arrow, 0.7).delay(0.25).to(Prop::scale, 1).ease(Ease::springOut);
                          }});
}

// It swells and springs back, and a ring of light and some stars fly out from behind it.
void MobileLevelButtonView::pop(int stars) {
    button->setScale(1.35);
    tween(button, 0.9).to(Prop::scale, 1).ease(Ease::springOut);
    const auto add = [&](std::string_view clip) {
        const auto image = MapArt::decoration(MapArt::draw(clip), {button->x, button->y});
        // Each image is put in at the button's present index and pushes the button up by one. So
        // all of them lie behind the button, and the stars, added later, in front of the ring.
        section.addChildAt(image, size_t(section.indexOf(*button)));
        return image;
    };
    const auto ring = add("mcMapRing");
    ring->setScale(0.4);
    tween(ring, 0.6).to(Prop::scale, 1).ease(Ease::quintOut);
    tween(ring, 0.4).delay(0.15).to(Prop::alpha, 0).then({ring, &Image::destroy});
    for (int i = 0; i < stars; i++) {
        const bool isLarge = i % 2 == 0;
        // The first star flies straight up and the others follow clockwise at equal angles, 60
        // degrees apart when there are six. Large and small ones alternate all the way round only
        // with an even count; an odd one would put two large ones side by side.
        const double angle = 2 * std::numbers::pi * i / stars, reach = (isLarge ? 72 : 56) * BitmapDataUtil::SCALE;
        const auto star = add("mcMapStar");
        star->setScale(isLarge ? 1 : 0.65);
        tween(star, 0.9)
            .to(Prop::x, star->x + reach * std::sin(angle))
            .to(Prop::y, star->y - reach * std::cos(angle))
            .to(Prop::rotation, isLarge ? 1.3 : -2.5)
            .ease(Ease::quintOut);
        tween(star, 0.35).delay(0.45).to(Prop::scale, 0).then({star, &Image::destroy});
    }
}

void MobileLevelButtonView::onTriggered() {
    if (MobileMapScreen::isMoving) return;
    if (SectionManager::getInstance().hasResources(SectionUtil::getSectionIDByLevel(model.number))) return onClick();
    ConnectionCheckerController::getInstance().showView(false, {this, &MobileLevelButtonView::openWithoutFiles});
}

// The picture behind the board is one of the section's files. It is worth a short wait; the level can be played without it, too.
void MobileLevelButtonView::openWithoutFiles() {
    // Whichever comes first, the two seconds or the files, opens the level. A timer that has run
    // out or been cancelled is no longer waiting, so a late download doesn't open it a second
    // time. isEnable is read at that moment, not at the tap, because the map can have changed
    // during the wait.
    const auto open = [this] {
        if (MobileMapScreen::isEnable) onClick();
    };
    patience = delayedCall(2, {this, open});
    const auto onLoaded = [this, open] {
        if (!patience.isWaiting()) return;
        patience.cancel();
        open();
    };
    SectionManager::getInstance().downloadSection(SectionUtil::getSectionIDByLevel(model.number), {this, onLoaded});
}

void MobileLevelButtonView::onClick() {
    if (hasEnded()) return;
    // Calls in quick succession sound once a second at most, though each goes on to open().
    // Starting soundedAt at -1000 lets the very first one sound even at time 0.
    if (Steps::now() >= soundedAt + 1000) {
        SoundController::getInstance().playSoundFX("sClick");
        soundedAt = Steps::now();
    }
    open(model, false);
}

void MobileLevelButtonView::open(const LevelButtonModel& model, bool byPointer) {
    const auto& player = UserDataController::getInstance().model;
    AnalyticsUtil::trackEventAction(Text::join(AnalyticsUtil::getMaxLevel(), "level_", model.levelID()),
                                    Text::join(byPointer ? "open_click_" : "open_automatic_", player.hearts.amount, "_energy"));
    // A limit of -1 means that there is none. Otherwise a level beyond it leads to the link and no
    // event is broadcast: with a limit of 100 that begins at level 101.
    if (const int limit = GlobalLevel::MAX_LEVEL_AVAILABLE; limit != -1 && model.number > limit)
        return Device::openLink(Settings::moreLevelsAddress);
    const int reached = player.maxLevel;
    // With a maxLevel of 4, a tap on level 2 shows level 4; from 7 on, the tapped level itself is
    // shown.
    const auto level = reached < FREE_CHOICE ? std::to_string(reached) : model.levelID();
    if (byPointer && level != model.levelID())
        AnalyticsController::getInstance().trackEvent("level", "level_" + level, "open_instead_" + model.levelID());
    EventBroadcaster::broadcastEvent(LevelDetailEvent(LevelDetailEvent::SHOW, level));
}

void MobileLevelButtonView::destroy() {
    if (hasEnded()) return;
    // The friends' picture was given the section and the arrow the section's parent, so neither
    // would go with the button.
    if (friends) friends->destroy();
    if (arrow) arrow->destroy();
    button->destroy();
    end();
}
