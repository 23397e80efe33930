/*
 * Covers the change of screens with a tip chosen by the player's level. build() puts the cover up
 * and listens for PreloaderEvent::DESTROY; leave() then waits for the worker, and destroy() takes
 * the cover away. If the map is the current screen by then, destroy() also starts its music,
 * enables it and brings the bar back.
 */
#include "meta/loading/GameLoaderView.h"

#include <array>

#include "engine/classic/DestroyUtil.h"
#include "engine/event/EventBroadcaster.h"
#include "engine/event/PreloaderEvent.h"
#include "engine/picture/PoolController.h"
#include "engine/picture/TextureUtil.h"
#include "engine/screen/Screen.h"
#include "engine/screen/ScreenManager.h"
#include "engine/sound/SoundController.h"
#include "engine/storage/States.h"
#include "engine/util/StageUtil.h"
#include "engine/window/BackKey.h"
#include "meta/loading/LoadingText.h"
#include "meta/map/MobileMapScreen.h"
#include "meta/ui/Popup.h"
#include "runtime/core/Random.h"
#include "runtime/display/Image.h"
#include "runtime/display/Worker.h"
#include "runtime/time/Calls.h"
#include "runtime/vector/ClipLibrary.h"
#include "runtime/vector/ClipText.h"

namespace {

struct Tip {
    std::string_view frame;
    int fromLevel;
};
constexpr std::array<Tip, 6> TIPS = {{{"Stars", 10}, {"BlueTile", 1}, {"GreenTile", 4}, {"PinkTile", 721}, {"Hammer", 201}, {"Wand", 30}}};

bool isOnMap() { return ScreenManager::getInstance().getCurrentScreenId() == Screen::MAP; }

// Draws again until a tip fits. At level 5 only BlueTile and GreenTile pass. The loop ends because
// BlueTile is open from level 1, so maxLevel must be at least 1.
std::string_view chooseTip(int maxLevel) {
    while (true) {
        const auto& tip = TIPS[size_t(Random::looks().below(int(TIPS.size())))];
        if (tip.fromLevel <= maxLevel) return tip.frame;
    }
}

// Its shapes are faint: a quarter of the screen's pixels will do, and the tap on Play is answered that much sooner.
Ref<Image> drawBackdrop(const Clip& background, int width, int height) {
    constexpr double RIM = 2;  // pixels that lie beyond the screen, for they are not quite opaque
    const Rect area = background.contents();
    // Half the screen's width in pixels, then stretched: for a width of 800 and an area 400 wide
    // the scale is 1, and the image is set to 804, with 2 pixels beyond each side.
    const auto image = make<Image>(TextureUtil::getTextureOfArea(background, 1, area, {}, width / area.width / 2));
    image->x = image->y = -RIM;
    image->setWidth(width + 2 * RIM);
    image->setHeight(height + 2 * RIM);
    return image;
}

}

void GameLoaderView::build() {
    // Stays false when the view is opened from another screen, even if it leads to the map.
    if (isOnMap()) isOn = true;
    const int width = StageUtil::STAGE_WIDTH, height = StageUtil::STAGE_HEIGHT;
    const double scale = width / 480.0;
    const auto tip = chooseTip(States::getData(States::USER_DATA_MAX_LEVEL).toInt());

    content = ClipLibrary::app().create("mcLoadingTips");
    auto& background = content->clip("$bg");
    background.goToAndStop(tip);
    background.visible = false;
    content->addChildAt(drawBackdrop(background, width, height), 0);

    auto& picture = content->clip("$content");
    picture.goToAndStop(tip);
    picture.setScale(scale);
    // Cutting to whole numbers keeps the clip on whole pixels: a width of 481 and a picture 301.5
    // wide give 240 - 150 = 90.
    picture.x = width / 2 - int(picture.width()) / 2;
    picture.y = height / 2 - int(picture.height()) / 2 - height / 16;

    auto& text = content->text("$text");
    text.setText(loadingText());
    text.DisplayObject::setScale(scale);
    text.x = width / 2 - int(text.width()) / 2;
    // Seven eighths of the way down: a height of 800 gives 200 * 3.5 = 700.
    text.y = height / 4 * 3.5;

    parent.addChild(content);
    BackKey::cover(content);
    EventBroadcaster::addEventListener(PreloaderEvent::DESTROY, this, &GameLoaderView::leave);
    delayedCall(0.1, {this, [] { PoolController::getInstance().clean(); }});
}

// Once the pictures of the next screen have been drawn.
void GameLoaderView::leave() {
    // The reference keeps this object alive until the worker is done.
    Worker::whenDone([self = refTo(this)] { self->destroy(); });
}

void GameLoaderView::destroy() {
    if (hasEnded()) return;
    isOn = false;
    EventBroadcaster::removeEventListener(PreloaderEvent::DESTROY, this, &GameLoaderView::leave);
    DestroyUtil::removeAndDestroyAll(content.get());
    // Asked anew, for the current screen may have changed since build().
    if (isOnMap()) {
        SoundController::getInstance().playMainmenu();
        MobileMapScreen::enable();
        Popup::restoreBar();
    }
    end();
}
