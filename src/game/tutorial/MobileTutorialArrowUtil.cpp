#include "game/tutorial/MobileTutorialArrowUtil.h"

#include "engine/device/Settings.h"
#include "engine/picture/ImageUtil.h"
#include "engine/util/StageUtil.h"
#include "runtime/display/Container.h"
#include "runtime/vector/Clip.h"
#include "runtime/vector/ClipLibrary.h"

MobileTutorialArrowUtil::MobileTutorialArrowUtil(const DisplayObject& object, bool isVertical, bool isOposite, double gap) {
    const double scale = StageUtil::STAGE_WIDTH / 640.0 * 1.2;
    image = ImageUtil::getImageAndAplyScaleToDisplay(*ClipLibrary::app().create(isVertical ? "mcTutorialArrow" : "mcTutorialArrowMobile"),
                                                     scale);
    image->touchable = false;
    const Rect area = object.bounds();
    const double width = image->width(), height = image->height();
    if (isVertical) {
        image->x = area.x + (area.width - width) / 2;
        image->y = isOposite ? area.y + area.height + height + gap : area.y - height - gap;
        if (isOposite) image->scaleY *= -1;
    } else {
        image->y = area.y + (area.height - height) / 2;
        image->x = isOposite ? area.x + area.width + width + gap : area.x - width - gap;
        if (isOposite) image->scaleX *= -1;
    }
    object.parent()->addChild(image);
    const auto prop = isVertical ? Prop::y : Prop::x;
    tween(image, 0.5).delay(Settings::TIME_STEP).to(prop, image->get(prop) + 10 * scale).repeat().yoyo();
}

void MobileTutorialArrowUtil::destroy() {
    image->destroy();
    end();
}
