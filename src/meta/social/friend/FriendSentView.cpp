/*
 * Shows a notice over a darkened stage and takes it away again. The constructor fills in the
 * texts; build, which must come before hide, adds the dark layer first and the clip second, so
 * that the clip lies on top. The close button calls hide, whose last tween calls destroy.
 */
#include "meta/social/friend/FriendSentView.h"

#include "base/language/LanguageData.h"
#include "engine/classic/ClassicButton.h"
#include "engine/util/StageUtil.h"
#include "runtime/display/Quad.h"
#include "runtime/display/Stage.h"
#include "runtime/vector/Clip.h"
#include "runtime/vector/ClipLibrary.h"
#include "runtime/vector/ClipText.h"

FriendSentView::FriendSentView(Container& parent, std::string_view title, std::string_view description, std::string_view advice)
    : parent(refTo(&parent)), content(ClipLibrary::app().create("mcFriendSent")) {
    content->text("$level").setText(LanguageData::localize(title));
    content->text("$description").setText(LanguageData::localize(description));
    content->text("$description2").setMarkup(LanguageData::localize(advice));
}

void FriendSentView::build() {
    black = make<Quad>(Stage::get().area, 0, 0.6);
    black->alpha = 0;
    parent->addChild(black);
    content->setScale(StageUtil::STAGE_WIDTH / content->width());
    StageUtil::centerXY(*content);
    parent->addChild(content);
    closeButton = make<ClassicButton>(refTo(&content->clip("$close")), Callback{this, &FriendSentView::hide});

    // The clip is already centred here: its resting x is kept as the goal, and it starts a full
    // width to the left of zero.
    const double place = std::exchange(content->x, -content->width());
    tween(black, 0.4).to(Prop::alpha, 1).ease(Ease::quintOut);
    tween(content, 0.4).to(Prop::x, place).ease(Ease::quintOut);
}

void FriendSentView::hide() {
    // Goes first, so that a second press can't start the way out again.
    closeButton->destroy();
    tween(black, 0.4).to(Prop::alpha, 0).ease(Ease::quintOut);
    tween(content, 0.4).to(Prop::y, StageUtil::STAGE_HEIGHT).to(Prop::alpha, 0).ease(Ease::quintOut).then({this, &FriendSentView::destroy});
}

void FriendSentView::destroy() {
    closeButton->destroy();
    black->destroy();
    content->destroy();
    end();
}
