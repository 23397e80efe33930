/*
 * Fills the panel of coming levels with its texts and runs a small form by hand: keys arrive from
 * the keyboard as strings and are put together in the field. addEvents() and removeEvents() switch
 * the form, its key listener and the like button on and off. A sent address closes the form alone
 * and leaves the like button.
 */
#include "desktop/map/SectionComingSoonView.h"

#include <utility>

#include "base/language/LanguageData.h"
#include "base/language/LanguageKey.h"
#include "base/net/GameRequestController.h"
#include "desktop/PageLayout.h"
#include "engine/classic/ClassicButton.h"
#include "meta/map/section/MobileSectionView.h"
#include "meta/social/friend/SocialNetworkController.h"
#include "runtime/core/Text.h"
#include "runtime/device/Keyboard.h"
#include "runtime/display/Container.h"
#include "runtime/vector/Clip.h"
#include "runtime/vector/ClipText.h"

namespace {
// Compared with size(), so it counts bytes and not letters.
constexpr size_t LONGEST_ADDRESS = 254;

// Something, one "@", and a host with a dot inside.
bool isAddress(std::string_view text) {
    const size_t at = text.find('@'), dot = text.rfind('.');
    return at > 0 && at == text.rfind('@') && dot != text.npos && at < dot && at + 1 < dot && dot + 1 < text.size() &&
           text.find(' ') == text.npos;
}
}

SectionComingSoonView::SectionComingSoonView(Container& section)
    : content(PageLayout::add(section, "mcComingSoon", {0, -MobileSectionView::COMING_SOON_HEIGHT})) {}

void SectionComingSoonView::build() {
    static constexpr std::pair<const char*, std::string_view> TEXTS[] = {
        {"$text_01", LanguageKey::NEW_LEVELS},
        {"$text_02", LanguageKey::COMING_SOON},
        {"$email_description", LanguageKey::GET_NOTIFIED_BY_EMAIL_},
        {"$send.$text", LanguageKey::SEND},
        {"$like.$text", LanguageKey::LIKE},
    };
    for (const auto& [part, key] : TEXTS) content->text(part).setText(LanguageData::localize(key));
    content->text("$email").setText("");
}

void SectionComingSoonView::addEvents() {
    // A second call would add the key listener and the buttons twice.
    if (!buttons.empty()) return;
    showForm(true);
    content->child("$like").visible = true;
    const Callback like(this, [] { SocialNetworkController::getInstance().showLikePage(); });
    buttons = {make<ClassicButton>(refTo(&content->clip("$send")), Callback(this, &SectionComingSoonView::onSend)),
               make<ClassicButton>(refTo(&content->clip("$like")), like)};
}

void SectionComingSoonView::removeEvents() {
    showForm(false);
    content->child("$like").visible = false;
    // The list is left empty, which lets addEvents() work again.
    for (const auto& button : std::exchange(buttons, {})) button->destroy();
}

void SectionComingSoonView::showForm(bool isShown) {
    for (const auto* part : {"$email", "$email_bg", "$email_description", "$send"}) content->child(part).visible = isShown;
    // Built anew for each call from the same object and method, which is how remove() finds what
    // add() was given.
    const CallbackWith<const std::string&> listener(this, &SectionComingSoonView::onType);
    if (isShown) {
        Keyboard::onType.add(listener);
    } else {
        Keyboard::onType.remove(listener);
    }
}

void SectionComingSoonView::onType(const std::string& typed) {
    if (typed == Keyboard::ENTER) return onSend();
    auto& field = content->text("$email");
    const auto text = field.text();
    // Any key but Enter takes back the red of a refused address.
    field.setColor(0xFFFFFF);
    if (typed == Keyboard::BACKSPACE) {
        if (!text.empty()) field.setText(Text::part(text, 0, Text::length(text) - 1));
    } else if (text.size() + typed.size() <= LONGEST_ADDRESS) {
        field.setText(text + typed);
    }
}

void SectionComingSoonView::onSend() {
    auto& field = content->text("$email");
    if (!isAddress(field.text())) return field.setColor(0xFF4542);
    GameRequestController::getInstance().saveComingSoonEmail(field.text());
    // This also stops the key listener, so Enter can't send the address again.
    showForm(false);
}

void SectionComingSoonView::destroy() {
    removeEvents();
    content->destroy();
    end();
}
