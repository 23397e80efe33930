/*
 * Converts between the stage's pixels and a page that is always 760 units wide. Only the width
 * sets the scale, so the height in units varies with the shape of the stage.
 */
#include "desktop/PageLayout.h"

#include "engine/util/StageUtil.h"
#include "runtime/display/Container.h"
#include "runtime/display/DisplayObject.h"
#include "runtime/display/Touch.h"
#include "runtime/vector/Clip.h"
#include "runtime/vector/ClipLibrary.h"

double PageLayout::scale() { return StageUtil::STAGE_WIDTH / WIDTH; }

// On a stage of 1520 by 1000 pixels the scale is 2, and the page is 500 units high.
double PageLayout::height() { return StageUtil::STAGE_HEIGHT / scale(); }

Ref<Container> PageLayout::create(Container& parent) {
    const auto page = make<Container>();
    page->setScale(scale());
    parent.addChild(page);
    return page;
}

Ref<Clip> PageLayout::add(Container& parent, std::string_view clip, Point place) {
    const auto content = ClipLibrary::app().create(clip);
    content->x = place.x;
    content->y = place.y;
    parent.addChild(content);
    return content;
}

bool PageLayout::isClick(const Touch& touch, const DisplayObject& object) { return touch.phase == Touch::ended && touch.isOver(object); }
