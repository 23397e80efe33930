#include "meta/mode/word/VirividChallengeButton.h"

#include "engine/sound/SoundController.h"
#include "engine/window/WindowScale.h"
#include "meta/mode/word/VirividChallengeUtil.h"
#include "meta/mode/word/VirividChallengeView.h"
#include "meta/ui/UserInterfaceController.h"
#include "runtime/core/Text.h"
#include "runtime/vector/Clip.h"
#include "runtime/vector/ClipLibrary.h"
#include "runtime/vector/ClipText.h"

VirividChallengeButton::VirividChallengeButton(Container& parent) : content(ClipLibrary::app().create("mcDailyChallengeButton")) {
    const double scale = getWindowScale();
    content->name = "wordChallengeButton";
    content->text("$text").setMarkup(Text::upper(VirividChallengeUtil::getTitle()));
    content->setScale(scale);
    content->x = std::round(4 * scale);
    content->y = std::round(UserInterfaceController::getInstance().height() + 100 * scale);
    parent.addChild(content);
}

void VirividChallengeButton::build() { content->onTouch.add({this, &VirividChallengeButton::onTouch}); }

void VirividChallengeButton::onTouch(const Touch& touch) {
    if (touch.phase == Touch::hover || touch.phase == Touch::left) content->goToAndStop(touch.phase == Touch::hover ? 2 : 1);
    if (touch.phase != Touch::ended || !touch.isOver(*content)) return;
    SoundController::getInstance().playSoundFX("sClick");
    make<VirividChallengeView>();
}

void VirividChallengeButton::destroy() {
    content->onTouch.remove({this, &VirividChallengeButton::onTouch});
    content->destroy();
    end();
}
