#include "meta/social/ranking/MobileRankingItemView.h"

#include "base/player/UserDataController.h"
#include "engine/resource/ResourceLoader.h"
#include "engine/resource/ResourceManager.h"
#include "engine/util/NumberUtil.h"
#include "game/level/flow/LevelController.h"
#include "meta/heart/HeartObject.h"
#include "meta/social/friend/FriendsController.h"
#include "runtime/core/Text.h"
#include "runtime/vector/ClipLibrary.h"
#include "runtime/vector/ClipText.h"

MobileRankingItemView::MobileRankingItemView(const RankingItemModel& row, double scale)
    : content(ClipLibrary::app().create("mcRankingItem")), heart(refTo(&content->clip("$heart"))), pic(row.pic), scale(scale) {
    const bool isOwn = row.facebookId == UserDataController::getInstance().model.facebookId;
    if (!isOwn) model = FriendsController::getInstance().model->getFriendByID(row.id);
    content->clip("$bg").goToAndStop(isOwn ? 2 : 1);
    content->text("$name").setText(row.name.empty() ? "." : row.name.substr(0, row.name.find(' ')));
    content->text("$points").setText(NumberUtil::round(std::to_string(row.points)));
    content->text("$position").setText(Text::join(row.position, "."));
    heart->visible = !isOwn;
    heart->goToAndStop(canSendHeart() ? 1 : 2);
}

void MobileRankingItemView::build() {
    gpuObject = make<GpuObject>(*content, scale);
    gpuObject->updateButtonsIndex();
    gpuObject->container->touchable = canSendHeart();
    ResourceLoader::load(pic, pic, {this, &MobileRankingItemView::onPicture});
}

void MobileRankingItemView::onPicture() {
    constexpr double SIZE = 30;
    const auto bitmap = ResourceManager::getInstance().getPicture(pic);
    if (!bitmap) return;
    const auto image = make<Image>(make<Texture>(Bitmap(*bitmap)));
    image->x = image->y = 4;
    image->setWidth(SIZE);
    image->setHeight(SIZE);
    content->child("$pic.$unknown").visible = false;
    content->clip("$pic").addChild(image);
    gpuObject->updateImage(*content, scale);
}

bool MobileRankingItemView::canSendHeart() const { return model && model->canSendHeart(); }

void MobileRankingItemView::sendHeart() {
    HeartObject{model, LevelController::getInstance().detail ? "level_detail_ranking" : "level_result_ranking"}.onClick();
    heart->goToAndStop(2);
    gpuObject->updateButtonVisual(*heart);
    gpuObject->container->touchable = false;
}

void MobileRankingItemView::destroy() {
    gpuObject->destroy(true);
    end();
}
