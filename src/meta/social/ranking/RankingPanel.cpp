/*
 * Shows the ranking's clip as a single image and moves it in and out of sight. The constructor
 * sets background and texts once; createRanking switches parts of the clip on or off for a look
 * and replaces the image with a new one. dropIn and rise move the sprite, and so everything that
 * has been added to it.
 */
#include "meta/social/ranking/RankingPanel.h"

#include "base/language/LanguageData.h"
#include "engine/picture/ImageUtil.h"
#include "engine/sound/SoundController.h"
#include "runtime/core/Text.h"
#include "runtime/time/Calls.h"
#include "runtime/vector/ClipLibrary.h"
#include "runtime/vector/ClipText.h"

RankingPanel::RankingPanel(bool isBoss, double scale) : scale(scale), content(ClipLibrary::app().create("mcRanking")) {
    content->clip("$ranking_bg").goToAndStop(isBoss ? 2 : 1);
    content->text("$title").setText(LanguageData::localize(LanguageKey::RANKING_TITLE));
    content->text("$loading").setText(Text::join(LanguageData::localize(LanguageKey::LOADING), "..."));
    ImageUtil::grow(*content, scale);
}

void RankingPanel::createRanking(Look look) {
    content->child("$guests").visible = look == Look::guest;
    content->child("$title").visible = content->child("$friendsContainer").visible = look != Look::guest;
    content->child("$loading").visible = look == Look::loading;
    content->child("$nobody").visible = look == Look::nobody;
    if (image) image->destroy();
    image = ImageUtil::getImage(*content, scale);
    // Index 0 keeps the image behind the button and cards that MobileRankingView adds to the same
    // sprite.
    sprite->addChildAt(image, 0);
}

void RankingPanel::dropIn(double delay) {
    // The sprite must already stand at its final y: that is remembered, and the fall starts one
    // height above it.
    const double place = sprite->y;
    sprite->y -= height();
    sprite->alpha = 0;  // it is a little wider than the window that it waits behind
    tween(sprite, 0.05).delay(delay).to(Prop::alpha, 1);
    tween(sprite, 0.5).delay(delay).to(Prop::y, place).ease(Ease::elasticOut);
    delayedCall(delay, {this, [] { SoundController::getInstance().playSoundFX("sRankingAnim"); }});
}

void RankingPanel::rise() {
    tween(sprite, 0.4).to(Prop::y, sprite->y - height()).ease(Ease::quintOut);
    SoundController::getInstance().playSoundFX("sRankingAnim");
}

void RankingPanel::destroy() {
    // A second call does nothing.
    if (hasEnded()) return;
    sprite->destroy();
    end();
}
