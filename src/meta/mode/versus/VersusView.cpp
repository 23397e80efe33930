/*
 * Shows the window that introduces friend challenges; its button closes it and opens the choice of
 * an opponent. VersusController holds the window in versusView, and destroy() clears that
 * reference again.
 */
#include "meta/mode/versus/VersusView.h"

#include "base/language/LanguageData.h"
#include "engine/resource/Resource.h"
#include "engine/resource/ResourceManager.h"
#include "meta/mode/versus/VersusController.h"
#include "meta/mode/versus/VersusSelectController.h"
#include "runtime/vector/Clip.h"
#include "runtime/vector/ClipText.h"

void VersusView::build() {
    const auto content = ResourceManager::getInstance().getDisplayObjectFromResource(Resource::VERSUS, "mcVersus");
    content->text("$title").setText(LanguageData::localize(LanguageKey::CHALLENGE_FRIENDS_TITLE));
    popup = Popup::live(content, {.darkness = 0, .bar = Popup::Bar::shown, .onClosed = {this, &VersusView::destroy}});
    popup->addButton(content->clip("$close"), {this, &VersusView::hide});
    popup->addButton(content->clip("$btn"), {this, &VersusView::onChallenge});
}

void VersusView::onChallenge() {
    hide();
    // Does nothing if the versus movie isn't loaded, the list of friends is empty or the choice is
    // open already.
    VersusSelectController::getInstance().loadAndShowInvite();
}

void VersusView::destroy() {
    if (hasEnded()) return;
    // versusView may be the last reference, and it is cleared below, so the window holds itself
    // until the end.
    const auto self = refTo(this);
    end();
    popup->destroy();
    auto& open = VersusController::getInstance().versusView;
    // Another window may have taken the place by now, and its reference must stay.
    if (open == self) open = nullptr;
}
