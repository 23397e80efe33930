/*
 * Fills a popup with a picture, title and button for another game and opens that game's link on a
 * click. The title depends on whether the player has the game already. Closing the popup ends this
 * object.
 */
#include "meta/heart/HeartPlayGameView.h"

#include "base/config/Games.h"
#include "base/language/LanguageData.h"
#include "base/language/LanguageKey.h"
#include "base/player/UserDataController.h"
#include "runtime/vector/Clip.h"
#include "runtime/vector/ClipLibrary.h"
#include "runtime/vector/ClipText.h"

void HeartPlayGameView::build() {
    // No popup is made then, which is why hide() checks for one.
    if (!Games::isPromoted()) return;
    constexpr auto game = Games::QUILLBROOK;
    const auto& language = LanguageData::LANGUAGE;
    const bool hasIt = UserDataController::getInstance().hasApp(game);
    const auto clip = ClipLibrary::app().create("mcNewGame");
    clip->clip("$image").goToAndStop(game == Games::QUILLBROOK ? 1 : 2);
    // Frame 1 is for "pt", 2 for "es", and 3 serves all other languages.
    clip->clip("$image.$image").goToAndStop(language == "pt" ? 1 : language == "es" ? 2 : 3);
    clip->text("$title").setText(LanguageData::localize(hasIt ? LanguageKey::KEEP_PLAYING : LanguageKey::TRY_ANOTHER_GAME));
    clip->text("$play.$text").setText(LanguageData::localize(LanguageKey::PLAY));
    popup = make<Popup>(*clip, Popup::Options{.onClosed = {this, &HeartPlayGameView::end}});
    popup->window->addEventToButton("$play", {this, [] { Games::openLink("cross_lives"); }});
    popup->window->addEventToButton("$close", {this, &HeartPlayGameView::hide});
}

void HeartPlayGameView::hide() {
    if (popup) popup->hide();
}
