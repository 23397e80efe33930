/*
 * Lays a rectangle of the stage's size and a centred clip over the container. A second create()
 * does nothing until destroy() has emptied `content`.
 */
#include "meta/loading/DataLoaderView.h"

#include "engine/util/GraphicsUtil.h"
#include "engine/util/StageUtil.h"
#include "engine/window/BackKey.h"
#include "meta/loading/LoadingText.h"
#include "runtime/vector/Clip.h"
#include "runtime/vector/ClipLibrary.h"
#include "runtime/vector/ClipText.h"

void DataLoaderView::create(Container& container) {
    if (content) return;
    const auto clip = ClipLibrary::app().create("mcLoadingScreen");
    // The clip is scaled by the stage's height: 960 gives 960 / 640 = 1.5.
    clip->setScale(StageUtil::STAGE_HEIGHT / 640.0);
    StageUtil::centerXY(*clip);
    clip->text("$text").setText(loadingText());

    content = make<Container>();
    content->addChild(GraphicsUtil::getRectangle(0, 0, StageUtil::STAGE_WIDTH, StageUtil::STAGE_HEIGHT));
    content->addChild(clip);
    container.addChild(content);
    BackKey::cover(content);
    // The member hides the function of the same name, hence the :: below.
    if (!tween) return;
    content->alpha = 0;
    ::tween(content, 0.2).to(Prop::alpha, 1).ease(Ease::quintOut);
}

void DataLoaderView::destroy() {
    if (content) content->destroy();
    content = nullptr;
}
