/*
 * Fills a window's clip with texts and the two sides of a podium, opens it in a popup, and turns
 * its two buttons into events and a post. show fills the clip first and then makes the popup from
 * it; pictures that arrive later are drawn into that popup. Both buttons end in hide, and the
 * popup's closing leads to destroy, which lets go of the descriptions and then calls onClosed.
 */
#include "meta/social/ranking/FriendPassView.h"

#include "base/analytics/MixpanelController.h"
#include "base/language/LanguageData.h"
#include "base/net/GameRequestController.h"
#include "base/player/UserInterfaceEvent.h"
#include "engine/log/AnalyticsController.h"
#include "engine/util/StringUtil.h"
#include "meta/social/friend/PersonUtil.h"
#include "meta/ui/Popup.h"
#include "meta/ui/UserInterfaceDescription.h"
#include "meta/ui/UserInterfaceFactory.h"
#include "runtime/core/Text.h"
#include "runtime/vector/ClipLibrary.h"
#include "runtime/vector/ClipText.h"

// kind is kept as a reference, so the Kind that a derived class passes must outlive the view.
FriendPassView::FriendPassView(const Kind& kind, int level, Callback onClosed)
    : content(ClipLibrary::app().create(kind.clip)), level(level), kind(kind), onClosed(std::move(onClosed)) {}

void FriendPassView::show(const Side& player, const Side& other, int friendsPassed) {
    // One friend takes the singular text, 2 or more the plural.
    const auto news =
        LanguageData::localize(friendsPassed > 1 ? LanguageKey::PASS_LEVEL_X_FRIENDS_BEHIND : LanguageKey::PASS_LEVEL_X_FRIEND_BEHIND);
    content->text("$friends")
        .setMarkup(StringUtil::fill(news, {{"[friendsAmount]", Text::of(friendsPassed)}, {"[levelModel]", Text::of(level)}}));
    content->text("$title").setText(LanguageData::localize(LanguageKey::YOU_BEAT_A_FRIEND));
    content->text("$button.$text").setText(LanguageData::localize(LanguageKey::NOTIFY));
    addSide("$green", kind.greenPicture, player);
    addSide("$red", kind.redPicture, other);
    popup =
        make<Popup>(*content, Popup::Options{.bar = Popup::Bar::hidden, .hasSound = false, .onClosed = {this, &FriendPassView::destroy}});
    popup->window->addEventToButton("$close", {this, &FriendPassView::onClickClose});
    popup->window->addEventToButton("$button", {this, &FriendPassView::onClickNotify});
    AnalyticsController::getInstance().trackPageview(kind.page);
    GameRequestController::getInstance().sendUserShareMetric("show", kind.share);
}

void FriendPassView::addSide(std::string_view child, std::string_view picturePrefix, const Side& side) {
    auto& frame = content->clip(child);
    const auto label = UserInterfaceFactory::getDescription(Text::escape(PersonUtil::getName(side.name)), UserInterfaceType::USER);
    descriptions.push_back(make<UserInterfaceDescription>(refTo(&frame), label, UserInterfaceDescriptionAlign::UP));
    // The pictures are asked for before show makes the popup, so one may come while popup is still
    // empty; then there is nothing to update yet.
    const auto redraw = [this] {
        if (popup) popup->window->updateImage(*content, popup->scale);
    };
    PersonUtil::loadPicture(Text::join(picturePrefix, side.facebookId), side.bigPic, frame.clip("$pic"), {0, 0, 100, 100}, {this, redraw});
}

void FriendPassView::track(std::string_view action) const {
    MixpanelController::getInstance().share(kind.shareType, action);
    AnalyticsController::getInstance().trackEvent(kind.category, "click", action, level);
}

void FriendPassView::onClickClose() {
    track("close");
    hide();
}

// The post goes out before hide, because closing the popup runs destroy.
void FriendPassView::onClickNotify() {
    track("share");
    post();
    GameRequestController::getInstance().sendUserShareMetric("share", kind.share);
    hide();
}

void FriendPassView::hide() { popup->hide(); }

void FriendPassView::destroy() {
    // The list is emptied before the loop, so no description is destroyed twice.
    for (const auto& description : std::exchange(descriptions, {})) description->destroy();
    end();
    // This comes last, as the callback may drop the view.
    onClosed();
}
