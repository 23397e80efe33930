/*
 * Keeps at most one loading clip: create() does nothing while there is one, and destroy() forgets
 * it so that create() can make another.
 */
#include "engine/loading/DataLoaderView.h"

#include "engine/loading/LoadingText.h"
#include "engine/util/StageUtil.h"
#include "runtime/vector/ClipLibrary.h"
#include "runtime/vector/ClipText.h"

void DataLoaderView::create(Container& container) {
    if (content) return;
    content = ClipLibrary::app().create("mcLoadingScreen");
    content->setScale(StageUtil::STAGE_HEIGHT / 640.0);
    StageUtil::centerXY(*content);
    content->text("$text").setText(loadingText());
    container.addChild(content);
    // This is the flag, which hides the function of that name; hence the "::" below.
    if (!tween) return;
    content->alpha = 0;
    ::tween(content, 0.2).to(Prop::alpha, 1).ease(Ease::quintOut);
}

void DataLoaderView::destroy() {
    if (content) content->destroy();
    content = nullptr;
}
