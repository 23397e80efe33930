/*
 * Places an arrow next to an object once, from their measures on the stage, and then only shows,
 * hides or removes it. It doesn't follow an object that moves later.
 */
#include "desktop/tutorial/TutorialArrowUtil.h"

#include "desktop/PageLayout.h"
#include "runtime/display/DisplayObject.h"
#include "runtime/display/Stage.h"
#include "runtime/vector/Clip.h"

TutorialArrowUtil::TutorialArrowUtil(const DisplayObject& object, bool isVertical, bool isOposite)
    : content(PageLayout::add(*Stage::get().classic, isVertical ? "mcTutorialArrow" : "mcTutorialArrowMobile")) {
    constexpr double GAP = 20;
    content->touchable = false;
    content->setScale(PageLayout::scale());
    const Rect target = object.toStage() * object.contents(), size = content->bounds();
    if (isVertical) {
        content->x = target.x + (target.width - size.width) / 2;
        // The flip below mirrors the arrow about its origin, so it reaches upwards from y. With a
        // target from 100 to 140 and an arrow 30 high, y is 190 and the arrow fills 160 to 190.
        content->y = isOposite ? target.y + target.height + GAP + size.height : target.y - GAP - size.height;
    } else {
        content->x = target.x - GAP - (isOposite ? 0 : size.width);
        content->y = target.y + (target.height - size.height) / 2;
    }
    if (isOposite) (isVertical ? content->scaleY : content->scaleX) *= -1;
}

void TutorialArrowUtil::show() const { content->visible = true; }

void TutorialArrowUtil::hide() const { content->visible = false; }

void TutorialArrowUtil::destroy() const { content->destroy(); }
