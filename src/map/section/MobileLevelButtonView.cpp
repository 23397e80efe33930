/*
 * Draws a level's button and turns a tap into the event that opens the level. Closed levels share
 * one cached texture and have no listener. A tap on an open one first makes sure that the
 * section's files are there, loading them if needed, and then goes on to onClick(), which can also
 * be called directly.
 */
#include "map/section/MobileLevelButtonView.h"

#include "app/analytics/AnalyticsUtil.h"
#include "data/SoundController.h"
#include "data/UserDataController.h"
#include "engine/event/EventBroadcaster.h"
#include "engine/loading/ConnectionCheckerController.h"
#include "engine/picture/BitmapDataUtil.h"
#include "engine/picture/ImageUtil.h"
#include "engine/picture/TextureData.h"
#include "engine/picture/TextureUtil.h"
#include "game/level/flow/LevelDetailEvent.h"
#include "map/MobileMapScreen.h"
#include "map/section/SectionManager.h"
#include "map/section/SectionUtil.h"
#include "runtime/core/Text.h"
#include "runtime/time/Steps.h"
#include "runtime/vector/Clip.h"
#include "runtime/vector/ClipLibrary.h"
#include "runtime/vector/ClipText.h"

namespace {

constexpr auto BLOCKED = "level_button_blocked";
constexpr uint32_t NUMBER = 0xAD6600, GOLDEN_NUMBER = 0xFF9E0B;

// Until then every level leads to the one that the player has got to.
constexpr int FREE_CHOICE = 7;

// Frames 10 and 11 are for levels with all stars, 9 is for a boss without them, and the others
// follow the level's colour: colour 0 is on frame 1.
int frameOf(const LevelButtonModel& level, bool hasAllStars) {
    if (hasAllStars) return level.isBoss() ? 11 : 10;
    return level.isBoss() ? 9 : level.color() + 1;
}

Ref<Texture> drawn(Clip& clip) {
    ImageUtil::grow(clip, BitmapDataUtil::SCALE);
    return TextureUtil::getTextureWithScale(clip, BitmapDataUtil::SCALE);
}

}

// Only stores its arguments; the button exists after build(). The section is kept as a reference
// and must outlive this view.
MobileLevelButtonView::MobileLevelButtonView(Container& section, const LevelButtonModel& model, bool isOpen)
    : model(model), section(section), isOpen(isOpen) {}

void MobileLevelButtonView::build() {
    const double scale = BitmapDataUtil::SCALE;
    button = make<Button>(draw());
    // The offsets are in map units, so they are taken off before scaling: x 100 at scale 2 gives
    // 196.
    button->x = std::round((model.point.x - 2) * scale);
    button->y = std::round((model.point.y - 9) * scale);
    if (isOpen) {
        button->onTrigger.add({this, &MobileLevelButtonView::onTriggered});
    } else {
        // A closed level doesn't shrink under the finger, since a tap does nothing there.
        button->pressedScale = 1;
    }
    section.addChild(button);
}

Ref<Texture> MobileLevelButtonView::draw() const {
    // A reference to the cache's entry, so the assignment further down fills it for all closed
    // buttons to come. Open buttons are drawn one by one because number and stars differ.
    auto& blocked = TextureData::dTexture[BLOCKED];
    if (!isOpen && blocked) return blocked;

    const auto clip = ClipLibrary::app().create("mcLevelButton");
    clip->child("$colors").y = 13;
    clip->child("$shine").y = 14;
    if (!isOpen) {
        clip->child("$number").visible = clip->child("$stars").visible = false;
        return blocked = drawn(*clip);
    }
    const int stars = model.levelModel ? model.levelModel->maxStars : 0;
    const bool hasAllStars = stars >= 3;
    clip->text("$number").setText(model.levelID());
    clip->text("$number").setColor(hasAllStars ? GOLDEN_NUMBER : NUMBER);
    // One to three stars are on the frames of the same number, and frame 4 shows none. A level
    // without a model counts as having none.
    clip->clip("$stars").goToAndStop(stars > 0 ? std::min(stars, 3) : 4);
    clip->clip("$colors").goToAndStop(frameOf(model, hasAllStars));
    clip->clip("$base").goToAndStop(hasAllStars ? 2 : 1);
    return drawn(*clip);
}

// The picture behind the board is one of the section's files. Without them the level can be played, too.
void MobileLevelButtonView::onTriggered() {
    // The finger is pushing the map, so this is no tap.
    if (MobileMapScreen::isMoving) return;
    auto& sections = SectionManager::getInstance();
    const int section = SectionUtil::getSectionIDByLevel(model.number);
    if (sections.hasResources(section)) return onClick();
    // Two steps lie between tap and click here: the connection check, then the loading of the
    // section.
    ConnectionCheckerController::getInstance().showView(false, {this, [this, &sections, section] {
                                                                    sections.loadSection(section, {this, &MobileLevelButtonView::onClick});
                                                                }});
}

void MobileLevelButtonView::onClick() {
    // Loading may finish after the button has been destroyed.
    if (hasEnded()) return;
    // Every click restarts the second of silence: of clicks at 0, 600 and 1200 milliseconds only
    // the first is heard. The start value of -1000 lets the very first one sound.
    if (Steps::now() >= clickedAt + 1000) SoundController::getInstance().playSoundFX("sClick");
    clickedAt = Steps::now();
    const auto& player = UserDataController::getInstance().model;
    AnalyticsUtil::trackEventAction(Text::join(AnalyticsUtil::getMaxLevel(), "level_", model.levelID()),
                                    Text::join("open_automatic_", player.hearts.amount, "_energy"));
    const int reached = player.maxLevel;
    // A player who has reached level 3 and taps level 2 gets level 3. From level 7 on, the tapped
    // level opens.
    const auto level = reached < FREE_CHOICE ? std::to_string(reached) : model.levelID();
    EventBroadcaster::broadcastEvent(LevelDetailEvent(LevelDetailEvent::SHOW, level));
}

void MobileLevelButtonView::destroy() {
    if (hasEnded()) return;
    button->destroy();
    end();
}
