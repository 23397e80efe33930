/*
 * Draws one friend in the list of opponents. The clip is there from the constructor on, and
 * build() adds the name and starts the picture.
 */
#include "meta/mode/versus/VersusSelectItemView.h"

#include "engine/resource/Resource.h"
#include "engine/resource/ResourceManager.h"
#include "meta/mode/versus/VersusPicture.h"
#include "meta/social/friend/PersonUtil.h"
#include "runtime/vector/Clip.h"
#include "runtime/vector/ClipText.h"

VersusSelectItemView::VersusSelectItemView(Ref<FriendModel> friendModel)
    : content(ResourceManager::getInstance().getDisplayObjectFromResource(Resource::VERSUS, "mcVersusSelectItem")),
      friendModel(std::move(friendModel)) {}

void VersusSelectItemView::build() {
    // The clip carries the name unchanged, while the visible text goes through PersonUtil.
    content->name = friendModel->name;
    content->text("$name").setText(PersonUtil::getName(friendModel->name));
    content->setScale(0.95);
    VersusPicture::load(content->clip("$pic.$pic"), friendModel->pic, 40);
}
