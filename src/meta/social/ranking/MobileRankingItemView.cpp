/*
 * Draws one ranking row into a clip, makes a GpuObject from it and keeps that in step with the
 * late picture and with the heart. build sets texts, frames and heart before it makes the
 * GpuObject; afterwards redraw and onHeartChange bring it up to date. Whether the card reacts to
 * touches follows canSendHeart.
 */
#include "meta/social/ranking/MobileRankingItemView.h"

#include "base/player/UserDataController.h"
#include "engine/util/NumberUtil.h"
#include "meta/heart/HeartObject.h"
#include "meta/social/friend/FriendsController.h"
#include "meta/social/friend/PersonUtil.h"
#include "runtime/core/Text.h"
#include "runtime/vector/ClipLibrary.h"
#include "runtime/vector/ClipText.h"

MobileRankingItemView::MobileRankingItemView(const RankingItemModel& row, double scale)
    : content(ClipLibrary::app().create("mcRankingItem")), row(row), scale(scale) {}

void MobileRankingItemView::build() {
    const bool isOwn = row.facebookId == UserDataController::getInstance().model.facebookId;
    content->clip("$bg").goToAndStop(isOwn ? 2 : 1);
    content->text("$name").setText(row.name.empty() ? "." : PersonUtil::getFirstName(row.name));
    content->text("$points").setText(NumberUtil::round(std::to_string(row.points)));
    content->text("$position").setText(Text::join(row.position, "."));
    auto& heartClip = content->clip("$heart");
    heartClip.visible = !isOwn;
    heartClip.goToAndStop(2);
    // A friend's card needs the model that FriendsController keeps under row.id; without one,
    // heart stays empty and canSendHeart is false.
    if (const auto one = isOwn ? nullptr : FriendsController::getInstance().model->getFriendByID(row.id))
        heart = make<HeartObject>(refTo(&heartClip), one, false, Callback{this, &MobileRankingItemView::onHeartChange});

    PersonUtil::loadPicture(row.pic, row.pic, content->clip("$pic"), {4, 4, 30, 30}, {this, &MobileRankingItemView::redraw});
    gpuObject = make<GpuObject>(*content, scale);
    gpuObject->updateButtonsIndex();
    gpuObject->container->touchable = canSendHeart();
}

void MobileRankingItemView::redraw() {
    content->child("$pic.$unknown").visible = false;
    // The picture may be there before build has made gpuObject; then there is nothing to update
    // yet.
    if (gpuObject) gpuObject->updateImage(*content, scale);
}

bool MobileRankingItemView::canSendHeart() const { return heart && heart->sendButton; }

void MobileRankingItemView::sendHeart() {
    if (canSendHeart()) heart->onClick();
}

void MobileRankingItemView::onHeartChange() {
    gpuObject->updateButtonVisual(*heart->content);
    gpuObject->container->touchable = canSendHeart();
}

// This needs the gpuObject that build makes, while heart may be empty.
void MobileRankingItemView::destroy() {
    if (heart) heart->destroy();
    gpuObject->destroy(true);
    end();
}
