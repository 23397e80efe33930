#include "game/tutorial/MobileTutorialLevelPower.h"

#include "base/player/UserDataController.h"
#include "engine/picture/ImageUtil.h"
#include "engine/util/StageUtil.h"
#include "engine/window/GpuGlobal.h"
#include "game/level/flow/LevelController.h"
#include "game/power/MobilePowersView.h"
#include "game/power/PowersController.h"
#include "game/tutorial/TutorialBubble.h"
#include "game/tutorial/TutorialPowerText.h"
#include "runtime/time/Calls.h"
#include "runtime/vector/Clip.h"
#include "runtime/vector/ClipLibrary.h"

void MobileTutorialLevelPower::create() {
    if (bubble || !LevelController::getInstance().view) return;
    darken();
    const auto& goal = LevelController::getInstance().currLevelModel->vGoals.front();
    say(TutorialPowerText::getText(goal.type, UserDataController::getInstance().model.maxLevel));
    const auto& box = bubble->container;
    box->y = StageUtil::STAGE_HEIGHT / 2 - int(box->height()) / 2;
    if (const auto& bar = PowersController::getInstance().view) {
        bar->updateParent(*GpuGlobal::FRONT);
        bar->disablePowers();  // a stray tap mustn't cost one
    }

    const double scale = StageUtil::STAGE_WIDTH / 480.0, height = box->height();
    ok = ImageUtil::getImageAndAplyScaleToDisplay(*ClipLibrary::app().create("mcOkButton"), scale);
    ok->x = bubble->speechMiddle - ok->width() / 2;
    ok->y = height - 20 * scale;
    ok->alpha = 0;
    box->addChild(ok);
    tween(ok, 1).delay(2).to(Prop::alpha, 1).ease(Ease::quintOut);
    delayedCall(1, {this, [this] {
                        PowersController::getInstance().refreshItems();
                        way = {{StageUtil::STAGE_WIDTH / 2.0, StageUtil::STAGE_HEIGHT / 2.0}};
                        GpuGlobal::FRONT->onTouch.add({this, &MobileTutorialLevelPower::onTouch});
                    }});
}

void MobileTutorialLevelPower::onTouch(const Touch& touch) {
    if (touch.phase == Touch::began || touch.phase == Touch::ended) reset();
}

void MobileTutorialLevelPower::clear() {
    GpuGlobal::FRONT->onTouch.remove({this, &MobileTutorialLevelPower::onTouch});
    if (const auto& bar = PowersController::getInstance().view; bar && bubble) {
        bar->updateParent(*GpuGlobal::CONTAINER);
        bar->refreshItems();
    }
    MobileTutorialLevel::clear();
}
