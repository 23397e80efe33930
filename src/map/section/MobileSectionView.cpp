/*
 * Shows one section of the map: a plain ground at first, then the loaded picture, with the level
 * buttons above it. Loading ends in showPicture(), which either replaces the ground or offers a
 * button for another try. The level buttons don't wait for that; they are added one at a time by
 * buildNext(). The order of the sprite's children matters, as ground and reload button are
 * inserted below the rest.
 */
#include "map/section/MobileSectionView.h"

#include "data/LevelData.h"
#include "data/SoundController.h"
#include "engine/device/DeviceNetController.h"
#include "engine/loading/ConnectionCheckerController.h"
#include "engine/picture/BitmapDataUtil.h"
#include "engine/picture/ImageUtil.h"
#include "engine/picture/TextureUtil.h"
#include "language/LanguageData.h"
#include "map/MobileMapScreen.h"
#include "map/section/SectionManager.h"
#include "map/section/SectionsView.h"
#include "runtime/display/Quad.h"
#include "runtime/vector/Clip.h"
#include "runtime/vector/ClipLibrary.h"
#include "runtime/vector/ClipText.h"

namespace {

constexpr uint32_t MEADOW = 0x8FCB5B;

Ref<Texture> draw(Clip& clip) {
    ImageUtil::grow(clip, BitmapDataUtil::SCALE);
    return TextureUtil::getTextureWithScale(clip, BitmapDataUtil::SCALE);
}
Ref<Texture> draw(std::string_view name) { return draw(*ClipLibrary::app().create(name)); }

}

double MobileSectionView::height() const { return std::round(model.backgroundHeight * BitmapDataUtil::SCALE); }

// The coloured ground gives the section its full size before any picture is there, and
// showPicture() reads the area from it.
void MobileSectionView::build() {
    ground = make<Quad>(Rect{0, 0, std::round(WIDTH * BitmapDataUtil::SCALE), height()}, MEADOW);
    sprite->addChild(ground);
    if (model.id == LevelData::MAX_SECTION) addComingSoon();
    loadPicture();
}

void MobileSectionView::loadPicture() {
    // The reload button goes as soon as a new try begins; a failure makes another one.
    if (reload) std::exchange(reload, nullptr)->destroy();
    SectionManager::getInstance().loadSection(model.id, {this, &MobileSectionView::showPicture});
}

// Called when loading is over, whether it went well or not: a missing texture is the sign of
// failure.
void MobileSectionView::showPicture() {
    const auto texture = SectionManager::getInstance().getSectionTexture(model.id);
    // Taken before the ground is replaced, because the new image has to fill the same area
    // whatever the texture's size.
    const Rect area = ground->bounds();
    if (texture) {
        std::exchange(ground, make<Image>(texture))->destroy();
        ground->setWidth(area.width);
        ground->setHeight(area.height);
        // At the very bottom, since level buttons may have been added while the picture was
        // loading.
        sprite->addChildAt(ground, 0);
        return;
    }
    reload = make<Button>(draw("mcMapReload"));
    reload->x = std::round((area.width - reload->width()) / 2);
    reload->y = std::round((area.height - reload->height()) / 2);
    reload->onTrigger.add({this, &MobileSectionView::tryAgain});
    // Just above the ground at 0 and below level buttons that are there already.
    sprite->addChildAt(reload, 1);
}

void MobileSectionView::tryAgain() {
    if (MobileMapScreen::isMoving) return;
    SoundController::getInstance().playSoundFX("sClick");
    // With a connection it loads at once; otherwise the connection window comes first and loads
    // afterwards.
    if (DeviceNetController::getInstance().hasInternet()) return loadPicture();
    ConnectionCheckerController::getInstance().showView(true, {this, &MobileSectionView::loadPicture});
}

// Adds one button per call and returns false once all are there, so the caller can spread the
// work. The number of buttons built is also the index of the next.
bool MobileSectionView::buildNext() {
    if (vLevelButton.size() == model.vLevelButton.size()) return false;
    const auto& next = model.vLevelButton[vLevelButton.size()];
    const int openLevel = SectionsView::openLevel();
    // With level 13 as the open one, 12 and 13 can be played and 14 is closed.
    vLevelButton.push_back(make<MobileLevelButtonView>(*sprite, next, next.number <= openLevel));
    if (next.number == openLevel) addArrow(*vLevelButton.back()->button);
    return true;
}

// It bobs above the level that is to be played next.
void MobileSectionView::addArrow(const DisplayObject& button) {
    constexpr double GAP = 10, SWING = 10;
    arrow = make<Image>(draw("mcMobileLevelButtonArrow"));
    arrow->touchable = false;
    arrow->x = std::round(button.x + (button.width() - arrow->width()) / 2);
    // With a button at y 300 and an arrow 40 high it starts at 250 and swings down to 260, where
    // its lower edge meets the button's top.
    arrow->y = button.y - arrow->height() - GAP;
    sprite->addChild(arrow);
    tween(arrow, 0.5).to(Prop::y, arrow->y + SWING).repeat().yoyo();
}

// There will be more levels.
void MobileSectionView::addComingSoon() {
    const auto clip = ClipLibrary::app().create("mcComingSoon");
    for (const auto* part : {"$email", "$email_bg", "$email_description", "$send", "$like", "$like_description"})
        clip->child(part).visible = false;
    // The texts must be set before the clip is drawn, as the panel is a picture of it.
    clip->text("$text_01").setText(LanguageData::localize(LanguageKey::NEW_LEVELS));
    clip->text("$text_02").setText(LanguageData::localize(LanguageKey::COMING_SOON));
    const auto panel = make<Image>(draw(*clip));
    // A negative place puts the panel above the section's upper edge, beyond the last levels.
    panel->y = -std::round(COMING_SOON_HEIGHT * BitmapDataUtil::SCALE);
    sprite->addChild(panel);
}

// Finds only buttons that buildNext() has made so far; for other levels the result is null.
MobileLevelButtonView* MobileSectionView::getButton(int level) const {
    for (const auto& button : vLevelButton) {
        if (button->model.number == level) return button.get();
    }
    return nullptr;
}

void MobileSectionView::destroy() {
    if (hasEnded()) return;
    for (const auto& button : vLevelButton) button->destroy();
    sprite->destroy();
    // Tells the manager that this section no longer needs its files, after the sprite that shows
    // the texture is gone.
    SectionManager::getInstance().forget(model.id);
    end();
}
