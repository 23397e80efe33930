/*
 * Shows the result of a challenge in one of three forms, chosen by the challenge's type as the
 * server gave it and not by comparing scores. build() fills the form's clip, then wires its
 * buttons to a rematch or to the map. Each way out hides the window first.
 */
#include "meta/mode/versus/VersusResultView.h"

#include "base/config/FacebookUtil.h"
#include "base/language/LanguageData.h"
#include "base/language/LanguageKey.h"
#include "base/player/UserDataController.h"
#include "engine/resource/Resource.h"
#include "engine/resource/ResourceManager.h"
#include "engine/util/NumberUtil.h"
#include "meta/mode/ModeUtil.h"
#include "meta/mode/versus/VersusController.h"
#include "meta/mode/versus/VersusInboxEntryType.h"
#include "meta/mode/versus/VersusPicture.h"
#include "runtime/vector/Clip.h"
#include "runtime/vector/ClipText.h"

namespace {

using namespace LanguageKey;

// What differs between the forms: the clip, the texts and which fields take the two scores.
struct Form {
    std::string_view clip, text, button;
    const char *ownPoints, *friendPoints;
};
// The winner's points stand in the green field and the loser's in the red one, so the two names
// swap between WON and LOST.
constexpr Form WON{"mcVersusWin", CHALLENGE_FRIENDS_YOU_WIN, CHALLENGE_FRIENDS_CHALLENGE_AGAIN, "$green_points", "$red_points"};
constexpr Form LOST{"mcVersusLost", CHALLENGE_FRIENDS_YOU_LOSE, CHALLENGE_FRIENDS_REMATCH, "$red_points", "$green_points"};
constexpr Form UNDECIDED{"mcVersusMiddle", "", CHALLENGE_FRIENDS_SEND, "$green_points", "$red_points"};

constexpr int PICTURE_SIZE = 80;

void showPicture(Clip& frame, const std::string& socialId) {
    VersusPicture::load(frame, FacebookUtil::getPicURL(socialId, PICTURE_SIZE, PICTURE_SIZE), PICTURE_SIZE);
}

}

void VersusResultView::build() {
    const bool isDecided = VersusInboxEntryType::isDecided(challenge.type);
    // A decided challenge that isn't won counts as lost.
    const auto& form = !isDecided ? UNDECIDED : challenge.type == VersusInboxEntryType::INBOX_COMPLETED_WON ? WON : LOST;
    const auto content = ResourceManager::getInstance().getDisplayObjectFromResource(Resource::VERSUS, form.clip);
    content->text("$title").setText(LanguageData::localize(CHALLENGE_FRIENDS_TITLE));
    content->text(form.ownPoints).setText(NumberUtil::round(std::to_string(challenge.userScore)));
    // Until the friend has played there is no score to tell, so a question mark stands in for it.
    content->text(form.friendPoints).setText(isDecided ? NumberUtil::round(std::to_string(challenge.friendScore)) : "?");
    content->text("$btn.$text").setText(LanguageData::localize(form.button));
    // The undecided form has no sentence of its own, so its "$text" is left alone.
    if (isDecided) content->text("$text").setText(LanguageData::localize(form.text));

    popup = Popup::live(content, {.onClosed = {this, &VersusResultView::end}});
    popup->addButton(content->clip("$close"), {this, &VersusResultView::onClose});
    // The same button leads to a rematch once the challenge is decided. Before that it does just
    // what "$close" does.
    popup->addButton(content->clip("$btn"), {this, isDecided ? &VersusResultView::onRematch : &VersusResultView::onClose});
    showPicture(content->clip("$red.$pic"), UserDataController::getInstance().model.facebookId);
    showPicture(content->clip("$green.$pic"), challenge.friendFacebookId);
}

void VersusResultView::onRematch() {
    hide();
    // Only the id is handed on; the controller finds the challenge in its own lists.
    VersusController::getInstance().rematch(challenge.id);
}

void VersusResultView::onClose() {
    hide();
    // The level is over, so closing has to bring the player back to the map.
    ModeUtil::showMap();
}
