/*
 * Builds what the gift windows have in common: a clip of the gifts movie in a live popup, with
 * title, description and close button. A derived view calls show() first, because the other
 * helpers work on the content and the popup that it sets. When the popup has closed, destroy()
 * ends the view.
 */
#include "meta/store/gift/StoreGiftBasicView.h"

#include "base/language/LanguageData.h"
#include "base/language/LanguageKey.h"
#include "meta/social/friend/PersonUtil.h"
#include "meta/store/gift/StoreGiftArt.h"
#include "meta/store/gift/StoreGiftController.h"
#include "runtime/core/Text.h"
#include "runtime/vector/Clip.h"
#include "runtime/vector/ClipText.h"

void StoreGiftBasicView::show(std::string_view clipName, const std::string& description) {
    content = StoreGiftArt::create(clipName);
    content->text("$title").setText(LanguageData::localize(LanguageKey::CHRISTMAS_GIFT_TITLE));
    content->text("$description").setText(description);
    popup = Popup::live(content, {.onClosed = {this, &StoreGiftBasicView::destroy}});
    popup->addButton(content->clip("$close"), {this, &StoreGiftBasicView::onClickClose});
}

void StoreGiftBasicView::addButton(std::string_view path, std::string_view captionKey, const Callback& onClick) {
    auto& button = content->clip(path);
    button.text("$text").setText(LanguageData::localize(captionKey));
    popup->addButton(button, onClick);
}

void StoreGiftBasicView::showPicture(std::string_view part, const std::string& address) {
    // Without an address the holder stays as the movie has it.
    if (address.empty()) return;
    auto& holder = content->clip(Text::join(part, ".$pic.$pic"));
    PersonUtil::loadPicture(address, address, holder, {0, 0, 40, 40}, {this, [] {}});
}

void StoreGiftBasicView::showPerson(std::string_view part, std::string_view wordKey, const std::string& name, const std::string& picture) {
    content->clip(part).text("$text").setText(LanguageData::localize(wordKey));
    content->clip(part).text("$name").setText(PersonUtil::getFirstName(name));
    showPicture(part, picture);
}

void StoreGiftBasicView::onClickClose() {
    // A view that the controller holds has to be closed through it, for it also drops its
    // reference; otherwise canOpen() would go on refusing new windows. The others set
    // useControllerToHide to false and close themselves.
    if (useControllerToHide) return StoreGiftController::getInstance().hide();
    hide();
}
