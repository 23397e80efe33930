/*
 * Shows the window in stages: build loads its movie, createContent waits for the model and then
 * fills and opens the popup, and createRuzu adds the figures once their own movie is there.
 * Closing goes through WordDayController, which drops its reference and then calls destroy; a
 * failed load of the window's movie takes the same way. Since the popup and the figures arrive
 * late, hide has to cope without either.
 */
#include "meta/mode/word/WordDayView.h"

#include "base/config/Movies.h"
#include "base/language/JapaneseFontUtil.h"
#include "base/language/LanguageData.h"
#include "base/language/RussianFontUtil.h"
#include "engine/picture/ImageUtil.h"
#include "engine/resource/Resource.h"
#include "engine/resource/ResourceManager.h"
#include "engine/util/StageUtil.h"
#include "engine/window/BackKey.h"
#include "engine/window/WindowScale.h"
#include "meta/mode/word/WordDayController.h"
#include "meta/mode/word/WordDayData.h"
#include "runtime/core/Random.h"
#include "runtime/time/Calls.h"
#include "runtime/vector/Clip.h"
#include "runtime/vector/ClipText.h"

namespace {

// Gold bar, number and label in one row, in the middle under the container.
void centerReward(Clip& content) {
    // With a gold bar 40 wide, a number of 30 and a label of 60, the row takes 40 + 6 + 30 + 12 +
    // 60 = 148. In a container of 200 at x 0 the gold goes to 26, the number to 72 and the label
    // to 114, which leaves 26 on the right too.
    constexpr double GAP = 6;
    auto &gold = content.child("$gold"), &container = content.child("$container");
    auto &number = content.text("$number"), &bars = content.text("$bars");
    const double width = gold.width() + GAP + number.textWidth() + 2 * GAP + bars.textWidth();
    gold.x = container.x + (container.width() - width) / 2;
    number.x = gold.x + gold.width() + GAP;
    bars.x = number.x + number.textWidth() + 2 * GAP;
}

}

void WordDayView::build() {
    ResourceLoader::load(std::string(Resource::WORD_OF_THE_DAY), WordDayData::getURL(), {this, &WordDayView::createContent},
                         {this, &WordDayView::onClosed});
}

void WordDayView::createContent() {
    RussianFontUtil::registerFont();
    JapaneseFontUtil::registerFont();
    const auto& day = WordDayController::getInstance().model;
    if (!day) {
        // Without the server's words the method calls itself again after a delay, until the model
        // is there.
        delayedCall(1, {this, &WordDayView::createContent});
        return;
    }
    const auto content = ResourceManager::getInstance().getDisplayObjectFromResource(Resource::WORD_OF_THE_DAY, "mcWordDay");
    if (!content) return onClosed();
    content->clip("$container").goToAndStop(day->received ? 2 : 1);
    content->child("$check").visible = day->received;
    content->text("$title").setText(WordDayData::getTitle());
    content->text("$subtitle").setMarkup(WordDayData::getSubTitle());
    content->text("$bars").setText(LanguageData::localize(LanguageKey::BARS));
    content->text("$button.$text").setText(LanguageData::localize(LanguageKey::TO_CONTINUE));
    // Has to follow the label's text, because the row is laid out by measured text widths.
    centerReward(*content);
    popup = make<Popup>(*content, Popup::Options{.darkness = 0.4, .bar = Popup::Bar::hidden, .onClosed = {this, &WordDayView::onClosed}});
    popup->window->addEventToButton("$button", {this, &WordDayView::hide});
    BackKey::bind({this, &WordDayView::hide});
    // Loaded last, so the popup exists when createRuzu uses it, and the window doesn't wait for
    // the figures.
    Movies::load(Resource::RESULT_RUZU_WIN, Resource::RESULT_RUZU_WIN, {this, &WordDayView::createRuzu});
}

void WordDayView::createRuzu() {
    const auto clip = ResourceManager::getInstance().getDisplayObjectFromResource(Resource::RESULT_RUZU_WIN, "mcRuzusWinning");
    if (!clip || popup->isClosing) return;
    // Frames count from 1: with 5 of them, below gives 0 to 4 and the clip stops at 1 to 5.
    clip->goToAndStop(1 + Random::looks().below(clip->totalFrames()));
    ruzus = ImageUtil::getImageAndAplyScaleToDisplay(*clip, getWindowScale());
    ruzus->touchable = false;
    // Starts just below the visible stage. On a stage 800 high, figures 200 high then rise from
    // 800 to 600.
    ruzus->y = StageUtil::STAGE_HEIGHT;
    popup->layer->addChildAt(ruzus, 1);  // between the darkness and the window
    tween(ruzus, 0.4).delay(0.2).to(Prop::y, ruzus->y - ruzus->height()).ease(Ease::quintOut);
}

void WordDayView::hide() {
    // Before the popup exists there is nothing to animate, so the view closes at once.
    if (!popup) return onClosed();
    if (ruzus) tween(ruzus, 0.4).to(Prop::y, StageUtil::STAGE_HEIGHT).ease(Ease::quintIn);
    popup->hide();
}

// Goes through the controller, for as long as that holds a view, createView opens no other.
void WordDayView::onClosed() { WordDayController::getInstance().destroyView(); }

void WordDayView::destroy() {
    BackKey::unbind({this, &WordDayView::hide});
    end();
    if (popup) popup->destroy();
}
