/*
 * Builds one row of the inbox from a clip of the versus movie, either a group's title or a
 * challenge. For a challenge, the entry's type picks the sentence and the button from KINDS, and
 * `button` is left pointing at the one that shows. The window reads `button` to connect the click,
 * which leads to onClickPlay().
 */
#include "meta/mode/versus/VersusInboxItemView.h"

#include "base/config/FacebookUtil.h"
#include "base/language/LanguageData.h"
#include "base/language/LanguageKey.h"
#include "engine/resource/Resource.h"
#include "engine/resource/ResourceManager.h"
#include "meta/mode/versus/VersusController.h"
#include "meta/mode/versus/VersusInboxEntryType.h"
#include "meta/mode/versus/VersusPicture.h"
#include "meta/social/friend/PersonUtil.h"
#include "runtime/core/Text.h"
#include "runtime/vector/Clip.h"
#include "runtime/vector/ClipText.h"

namespace {

using namespace LanguageKey;
using namespace VersusInboxEntryType;

// One line for each type of entry. The button names are looked up in the clip exactly as spelled
// here, and an empty name means that the type has no button.
constexpr struct {
    std::string_view type, text, button, caption;
} KINDS[] = {
    {INBOX_ACTIVE, CHALLENGE_FRIENDS_CHALLENGING, "$play", PLAY},
    {INBOX_WAITING, CHALLENGE_FRIENDS_WAITING, "", ""},
    {INBOX_COMPLETED_LOST, CHALLENGE_FRIENDS_LOSS, "$rematch", CHALLENGE_FRIENDS_REMATCH},
    {INBOX_COMPLETED_WON, CHALLENGE_FRIENDS_WIN, "$callenge", CHALLENGE_FRIENDS_CHALLENGE},
};

Ref<Clip> create(std::string_view clip) { return ResourceManager::getInstance().getDisplayObjectFromResource(Resource::VERSUS, clip); }

}

VersusInboxItemView::VersusInboxItemView(std::string_view title) : content(create("mcVersusInboxTitle")) {
    content->text("$text").setText(title);
}

VersusInboxItemView::VersusInboxItemView(VersusInboxEntryModel shown) : content(create("mcVersusInboxItem")), entry(std::move(shown)) {
    const auto name = PersonUtil::getName(entry.friendName);
    // Cleared first, so an entry whose type isn't in KINDS shows no sentence.
    content->text("$name").setText("");
    for (const auto& kind : KINDS) {
        const bool isMine = kind.type == entry.entryType;
        if (isMine) content->text("$name").setText(Text::replace(LanguageData::localize(kind.text), "[friendName]", name));
        if (kind.button.empty()) continue;
        auto& part = content->clip(kind.button);
        // The clip holds the buttons of all kinds, so those of the other kinds must be hidden.
        // canRematch matters only for decided challenges: a lost one without it shows no button
        // and `button` stays null, while an active one shows "$play" either way.
        part.visible = isMine && (entry.canRematch || !isDecided(kind.type));
        part.text("$text").setText(LanguageData::localize(kind.caption));
        if (part.visible) button = &part;
    }
}

void VersusInboxItemView::build() {
    if (!entry.userFacebookID.empty()) VersusPicture::load(content->clip("$pic.$pic"), FacebookUtil::getPicURL(entry.userFacebookID), 40);
}

void VersusInboxItemView::onClickPlay() {
    auto& versus = VersusController::getInstance();
    // A waiting entry has no button, so what isn't decided here is the player's turn.
    isDecided(entry.entryType) ? versus.rematch(entry.entryID) : versus.answer(entry.entryID);
}
