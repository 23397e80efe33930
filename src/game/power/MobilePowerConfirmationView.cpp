/*
 * Shows the panel with OK and Cancel while a power is being aimed. The constructor puts the panel,
 * the power's picture and the two buttons together; build() connects the buttons to
 * PowersController, picks the height at which the panel rests and slides it in from below. The
 * flag `coversOthers` is settled there, and refreshOthers() reads it to hide or show the bar and
 * the settings' button. hide() reverses all this and ends the view once the panel has slid out.
 */
#include "game/power/MobilePowerConfirmationView.h"

#include "base/player/PowerNames.h"
#include "base/player/UserDataController.h"
#include "engine/device/DeviceDisplayController.h"
#include "engine/picture/ImageUtil.h"
#include "engine/util/StageUtil.h"
#include "engine/window/GpuGlobal.h"
#include "game/level/board/LevelMaker.h"
#include "game/level/board/LevelView.h"
#include "game/level/flow/LevelController.h"
#include "game/power/MobilePowersView.h"
#include "game/power/PowersController.h"
#include "meta/map/MobileMapScreen.h"
#include "meta/ui/MobileUserInterfaceView.h"
#include "meta/ui/UserInterfaceController.h"
#include "runtime/vector/Clip.h"
#include "runtime/vector/ClipLibrary.h"

static constexpr double SLIDE = 0.4;  // seconds, in and out

MobilePowerConfirmationView::MobilePowerConfirmationView(std::string_view power) {
    const double scale = LevelMaker::UI_SCALE_PCT;
    const auto back = ImageUtil::getImageAndAplyScaleToDisplay(*ClipLibrary::app().create("mcPowerConfirmation"), scale);
    back->touchable = false;
    sprite->addChild(back);

    const auto icons = ClipLibrary::app().create("mcPowerIcons");
    // The frame is chosen first, so that the parts looked up below are those of this power. Only
    // the bare picture is wanted, so amounts, prices and the like are switched off in both clips
    // before the image is taken from them.
    auto& content = icons->clip("$content");
    content.goToAndStop(PowerNames::getPowerId(power));
    for (auto* const clip : {icons.get(), &content}) {
        for (const auto* const part : {"$level", "$shine", "$amount", "$gold", "$value", "$x"}) {
            if (clip->hasChild(part)) clip->child(part).visible = false;
        }
    }
    const auto icon = ImageUtil::getImageAndAplyScaleToDisplay(*icons, scale);
    icon->touchable = false;
    icon->x = (back->width() - icon->width()) / 2;
    icon->y = 5 * scale;
    sprite->addChild(icon);

    // One on each side of the picture.
    const auto add = [&](const char* name, int side) {
        const auto clip = ClipLibrary::app().create(name);
        clip->child("$down").visible = true;
        const auto object = make<ButtonObject>(clip, scale, *sprite);
        // The button's centre lies midway between the icon's edge and the panel's edge. With a
        // panel 400 wide and an icon of 80 the right one is at 200 + 480 / 4 = 320, halfway
        // between 240 and 400.
        object->button->x = back->width() / 2 + side * (back->width() + icon->width()) / 4 - object->button->width() / 2;
        object->button->y = 8 * scale;
        return object;
    };
    ok = add("mcPowerOkButton", 1);
    cancel = add("mcPowerCancelButton", -1);
}

void MobilePowerConfirmationView::build() {
    ok->addEvent({&PowersController::getInstance(), &PowersController::confirm});
    cancel->addEvent({&PowersController::getInstance(), &PowersController::cancelPowers});

    // Above the powers for players who know them, but never over the board.
    const double edge = DeviceDisplayController::isIphoneX() ? 30 : 0;  // belongs to the system; the powers stand above it too
    // At a scale of 1, a stage 800 high and no edge, `low` is 741 and `high` is 676. A board that
    // reaches below 676 forces the low place, where the panel lies over the bar.
    const double low = StageUtil::STAGE_HEIGHT - (59 + edge) * LevelMaker::UI_SCALE_PCT, high = low - 65 * LevelMaker::UI_SCALE_PCT;
    const auto& player = UserDataController::getInstance().model;
    const Rect board = LevelController::getInstance().view->grid->sprite->bounds();
    coversOthers = player.isPayingUser || player.maxLevel <= 20 || board.y + board.height > high;
    sprite->x = StageUtil::getCenterX(*sprite);
    sprite->y = StageUtil::STAGE_HEIGHT;
    GpuGlobal::FRONT->addChild(sprite);
    // The powers are hidden only when the slide is over, so that no gap shows while the panel is
    // still on its way.
    tween(sprite, SLIDE)
        .to(Prop::y, coversOthers ? low : high)
        .ease(Ease::quintOut)
        .then({this, &MobilePowerConfirmationView::refreshOthers});
}

// Works in both directions, by the flag alone. PowersController::init() calls it too, since a bar
// built while the panel is up would otherwise show behind it.
void MobilePowerConfirmationView::refreshOthers() {
    if (const auto& powers = PowersController::getInstance().view) powers->setVisible(!coversOthers);
    const auto& bar = UserInterfaceController::getInstance().view;
    if (!bar) return;
    bar->changeSettingsButtonVisibility(!coversOthers && MobileMapScreen::isEnable);
    if (coversOthers) bar->hideSettings();  // opened while this was coming: it would stay without its button
}

void MobilePowerConfirmationView::hide() {
    // The buttons go dead before the slide, or a tap on the leaving panel would still confirm or
    // cancel.
    ok->removeEvent();
    cancel->removeEvent();
    stopTweens(*sprite);  // it may still be coming
    // Reset before the call below, which then shows the bar again instead of hiding it.
    coversOthers = false;
    refreshOthers();
    tween(sprite, SLIDE).to(Prop::y, StageUtil::STAGE_HEIGHT).ease(Ease::quintOut).then({this, [this] {
                                                                                             sprite->destroy();
                                                                                             end();
                                                                                         }});
}
