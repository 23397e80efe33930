/*
 * Runs the settings sheet that slides up from the lower edge of the screen, over a dark layer that
 * closes it when touched. The picture and the row of buttons are built once; each opening then
 * arranges them for a level or for elsewhere, and reads the switches afresh. Closing removes the
 * dark layer at once, and that layer's absence marks the sheet as closed while it still slides.
 * The sheet itself leaves the display, and may be opened again, when the slide has ended.
 */
#include "meta/ui/MobileUserInterfaceSettingsView.h"

#include "base/config/RankingGlobal.h"
#include "base/player/UserDataController.h"
#include "engine/device/DeviceDisplayController.h"
#include "engine/device/DeviceUtil.h"
#include "engine/device/MobileUtil.h"
#include "engine/picture/ImageUtil.h"
#include "engine/screen/Screen.h"
#include "engine/screen/ScreenManager.h"
#include "engine/sound/SoundController.h"
#include "engine/sound/SoundManager.h"
#include "engine/storage/SharedObjectPersist.h"
#include "engine/util/StageUtil.h"
#include "engine/util/StringUtil.h"
#include "engine/window/GpuGlobal.h"
#include "game/level/board/LevelMaker.h"
#include "game/level/flow/LevelController.h"
#include "game/level/flow/LevelQuitView.h"
#include "meta/mode/word/WordDayController.h"
#include "meta/social/friend/FacebookRequestController.h"
#include "meta/social/invite/InviteController.h"
#include "meta/ui/ButtonUtil.h"
#include "meta/ui/MobileUserInterfaceView.h"
#include "runtime/display/Quad.h"
#include "runtime/display/Stage.h"
#include "runtime/time/Calls.h"
#include "runtime/vector/Clip.h"
#include "runtime/vector/ClipLibrary.h"
#include "runtime/vector/ClipText.h"

namespace {

double scale() { return LevelMaker::UI_SCALE_PCT; }

constexpr double BELOW = 5;  // units of it that lie below the edge of the screen

// On a stage 800 high, a picture of 100 at scale 2 comes to rest at 800 - 100 + 10 = 710.
double openY(const Image& image) { return std::round(StageUtil::STAGE_HEIGHT - image.height() + BELOW * scale()); }

void click() { SoundController::getInstance().playSoundFX("sClick"); }

void store(std::string_view key, bool isOn) { SharedObjectPersist::getInstance().setData(key, StringUtil::booleanToString(isOn)); }

}

// The two buttons lie on the same spot, so exactly one may be visible.
void MobileUserInterfaceSettingsView::Switch::show(bool isOn) const {
    on->visible = isOn;
    off->visible = !isOn;
}

void MobileUserInterfaceSettingsView::build() {
    blackImage = make<Quad>(Stage::get().area, 0, 0.2);
    blackImage->onTouch.add({this, [this](const Touch& touch) {
                                 // Closing goes through the bar, as it does on quitting, and not
                                 // straight to hide().
                                 if (touch.phase == Touch::began) bar.hideSettings();
                             }});

    const auto sheet = ClipLibrary::app().create("mcSettingsContainer");
    sheet->text("$text").setText("Ver: " + MobileUtil::getAppVersion());
    image = ImageUtil::getImageAndAplyScaleToDisplay(*sheet, scale());
    background->addChild(image);
    sprite->addChild(background);
    sprite->addChild(buttonsContainer);
    if (DeviceDisplayController::isIphoneX()) {
        // The lower edge of such a screen belongs to the system. The sheet grows by a second picture, and the row stands in that.
        const auto upper = make<Image>(image->texture);
        // Picture and row rise together, by 60 pixels at scale 2. The negative y of the row is
        // used again in show() and hide(), to push the sheet down that much further when it is out
        // of sight.
        upper->y = buttonsContainer->y = -std::round(30 * scale());
        background->addChild(upper);
    }

    music = createSwitch("mcMobileUserInterfaceMusic", 63, &MobileUserInterfaceSettingsView::flipMusic);
    sound = createSwitch("mcMobileUserInterfaceSound", 111, &MobileUserInterfaceSettingsView::flipSound);
    inviteButton = add(ButtonUtil::create("mcMobileUserInterfaceInviteButton", scale()), 159);
    inviteButton->onTrigger.add({this, &MobileUserInterfaceSettingsView::onInvite});
    quitButton = add(ButtonUtil::create("mcMobileUserInterfaceQuit", scale()), 366);
    quitButton->onTrigger.add({this, &MobileUserInterfaceSettingsView::onQuit});
    // The picker keeps references to the row and to the picture, so both must exist by now and
    // outlive it.
    language = make<MobileLanguageComboBox>(*buttonsContainer, *image);
}

Ref<Button> MobileUserInterfaceSettingsView::add(const Ref<Button>& button, double x) {
    button->x = std::round(x * scale());
    // The 5 units make up for the strip of the picture below the screen's edge, so an open sheet
    // shows the button a twentieth of its height above that edge. At scale 2, a button of 40 in a
    // picture of 160 gets 160 - 10 - 42 = 108.
    button->y = std::round(image->height() - 5 * scale() - 1.05 * button->height());
    buttonsContainer->addChild(button);
    return button;
}

MobileUserInterfaceSettingsView::Switch MobileUserInterfaceSettingsView::createSwitch(const char* clip, double x,
                                                                                      void (MobileUserInterfaceSettingsView::*flip)()) {
    // Frame 1 of the clip is the look for on, frame 2 the one for off. Whichever is visible, a tap
    // on it calls the same flip.
    const Switch made{add(ButtonUtil::create(clip, scale(), 1), x), add(ButtonUtil::create(clip, scale(), 2), x)};
    for (const auto& button : {made.on, made.off}) button->onTrigger.add({this, flip});
    return made;
}

// The pivot lifts the sheet above a banner and leaves y to the tweens, so the slide needs no
// change.
void MobileUserInterfaceSettingsView::setPosition(bool hasBanner) { sprite->pivotY = hasBanner ? std::round(60 * scale()) : 0; }

void MobileUserInterfaceSettingsView::show() {
    const bool isInLevel = ScreenManager::getInstance().getCurrentScreenId() == Screen::GAME;
    const double picker = language->width();
    // The picker is hidden in a level, so the picture moves left by its width and the sheet looks
    // that much shorter.
    background->x = isInLevel ? -picker : 0;
    if (DeviceDisplayController::isIphoneX()) {
        sprite->x = isInLevel ? std::round(110 * scale()) : 0;
        // In a level 110 - 94 leaves the buttons 16 units from the left, the same as elsewhere, so
        // the shift of the sprite is felt by the picture alone.
        buttonsContainer->x = std::round((isInLevel ? -94 : 16) * scale());
    }
    quitButton->x = std::round(366 * scale() - picker);
    // A player who is still on the first level gets no way out of it here.
    quitButton->visible = isInLevel && UserDataController::getInstance().model.maxLevel > 1;
    language->setVisible(!isInLevel);
    music.show(SoundManager::getInstance().isMusicOn());
    sound.show(SoundManager::getInstance().isSoundOn());

    refreshInvite();

    GpuGlobal::FRONT->addChild(blackImage);
    // Added after the dark layer and so above it; the other way round, that layer would take the
    // touches meant for the buttons.
    GpuGlobal::FRONT->addChild(sprite);
    // The slide starts with the whole sheet below the screen, its raised part included.
    sprite->y = StageUtil::STAGE_HEIGHT - buttonsContainer->y;
    tween(sprite, 0.4).to(Prop::y, openY(*image)).ease(Ease::quintOut);
    canOpen = false;
}

// The button works while there is somebody to invite.
void MobileUserInterfaceSettingsView::refreshInvite() {
    auto& invite = InviteController::getInstance();
    if (RankingGlobal::hasFacebookData) {
        // Selects the mode but hands the energy flag back as it was. The list is mounted before
        // its entries are looked at below.
        invite.setMode(true, invite.forceSendEnergy);
        invite.mountInvite();
    }
    // There may be no model yet, which counts as nobody to invite.
    inviteButton->touchable = RankingGlobal::hasFacebookData && invite.model && !invite.model->vEntries.empty();
    inviteButton->alpha = inviteButton->touchable ? 1 : 0.6;
}

void MobileUserInterfaceSettingsView::onInvite() {
    click();
    WordDayController::getInstance().isCreated = true;
    // Without a touch screen the game's own invite window is asked for too; the request through
    // Facebook is sent in either case.
    if (!DeviceUtil::isTouch) InviteController::getInstance().loadAndShowInvite({.forceShow = true, .forceInvite = true});
    FacebookRequestController::getInstance().sendInvite(UserDataController::getInstance().model.name);
}

void MobileUserInterfaceSettingsView::hide() {
    // A second call during the slide would otherwise start it again.
    if (!blackImage->parent()) return;  // closed, or on its way out
    blackImage->removeFromParent();
    language->close();
    tween(sprite, 0.4)
        .to(Prop::y, StageUtil::STAGE_HEIGHT - buttonsContainer->y)
        .ease(Ease::quintOut)
        .then({this, &MobileUserInterfaceSettingsView::onHidden});
}

void MobileUserInterfaceSettingsView::onHidden() {
    canOpen = true;
    // The picker's button can still be tapped while the sheet slides away, so the list may have
    // been opened again since hide() closed it.
    language->close();
    sprite->removeFromParent();
}

void MobileUserInterfaceSettingsView::flipMusic() {
    auto& sounds = SoundManager::getInstance();
    sounds.setMusicOn(!sounds.isMusicOn());
    // Turning the music on has to start the current piece; the setting is changed first, so that
    // it is in force by then.
    if (sounds.isMusicOn()) SoundController::getInstance().playCurrentMusic();
    music.show(sounds.isMusicOn());
    store("isMusicOn", sounds.isMusicOn());
    click();
}

void MobileUserInterfaceSettingsView::flipSound() {
    auto& sounds = SoundManager::getInstance();
    sounds.setSoundOn(!sounds.isSoundOn());
    sound.show(sounds.isSoundOn());
    store("isSoundOn", sounds.isSoundOn());
    // The click comes after the change, so it is played under the new setting.
    click();
}

void MobileUserInterfaceSettingsView::onQuit() {
    click();
    bar.hideSettings();
    const auto& levels = LevelController::getInstance();
    // The question is put only while a level is running and isn't being asked already. A level
    // that has ended just has the sheet closed.
    if (levels.view && !levels.isLevelEnded && !LevelQuitView::isOpen) make<LevelQuitView>(true);
}
