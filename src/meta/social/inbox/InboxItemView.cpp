/*
 * Draws one row of the inbox and turns a tap on its button into events for the rest of the game.
 * The constructor fills a clip with texts, and `createGpu` later makes the visible picture from it
 * at the list's scale. A tap on a wish for a life only asks for the sending and leaves the row in
 * place. With other entries the row fades out and destroys itself at the end of the fade.
 */
#include "meta/social/inbox/InboxItemView.h"

#include "base/analytics/GameAnalyticsController.h"
#include "base/config/FacebookUtil.h"
#include "base/config/Movies.h"
#include "base/language/LanguageData.h"
#include "base/player/Gift.h"
#include "engine/device/Settings.h"
#include "engine/event/EventBroadcaster.h"
#include "engine/log/AnalyticsController.h"
#include "engine/picture/ImageUtil.h"
#include "engine/resource/Resource.h"
#include "engine/resource/ResourceManager.h"
#include "engine/util/StringUtil.h"
#include "engine/window/GpuObject.h"
#include "meta/social/friend/FacebookData.h"
#include "meta/social/friend/FacebookRequestController.h"
#include "meta/social/friend/FriendsController.h"
#include "meta/social/friend/GiftEvent.h"
#include "meta/social/friend/PersonUtil.h"
#include "meta/social/friend/SocialNetworkController.h"
#include "meta/social/inbox/InboxController.h"
#include "meta/social/inbox/InboxEvent.h"
#include "meta/ui/DragList.h"
#include "runtime/core/Text.h"
#include "runtime/device/Device.h"
#include "runtime/vector/Clip.h"
#include "runtime/vector/ClipLibrary.h"
#include "runtime/vector/ClipText.h"

using enum InboxEntryType;

namespace {

constexpr Rect PICTURE = {6, 6, 36, 36};
constexpr int HEART_ICON = 1;

// `icon` is a frame of the clip "$icon"; the three texts are language keys that the constructor
// translates.
struct RowLook {
    int icon;
    std::string_view title, description, button;
};

RowLook getLook(InboxEntryType type) {
    switch (type) {
        case INBOX_ENTRY_GIFT_REQUEST: return {HEART_ICON, LanguageKey::HELP_FRIENDS, LanguageKey::NEED_HEART, LanguageKey::HELP};
        case INBOX_ENTRY_GIFT_RECEIVED:
        case INBOX_ENTRY_GIFT_RECEIVED_NO_RETURN:
            return {HEART_ICON, LanguageKey::HEART_RECEIVED, LanguageKey::FRIEND_SENT_LIFE, LanguageKey::ACCEPT};
        case INBOX_QUILLBROOK: return {3, LanguageKey::QBK, LanguageKey::QBK_TRY, LanguageKey::PLAY};
        case INBOX_BRACKENFORD: return {4, LanguageKey::BKF, LanguageKey::BKF_TRY, LanguageKey::PLAY};
        // Both kinds of level request end up here.
        default: return {2, LanguageKey::NEED_HELP, LanguageKey::HELP_ME, LanguageKey::HELP};
    }
}

// The list of friends may have come after the gifts.
std::string getSenderName(const InboxEntryModel& entry) {
    // Takes the name from the list of friends, then the one that came with the gift, and at last
    // the translated "someone".
    const auto& friends = FriendsController::getInstance().model;
    const auto sender = friends ? friends->getFriendByFacebookID(entry.userFacebookID) : nullptr;
    const auto name = PersonUtil::getName(sender ? sender->name : entry.friendName);
    return name.empty() ? LanguageData::localize(LanguageKey::SOMEONE) : name;
}

}

InboxItemView::InboxItemView(InboxEntryModel entry, const std::string& userName)
    : model(std::move(entry)), content(ClipLibrary::app().create("mcInboxItem")) {
    const auto look = getLook(model.entryType);
    const auto sentence =
        StringUtil::fill(LanguageData::localize(look.description), {{"[userName]", userName}, {"[friendName]", getSenderName(model)}});
    content->text("$title").setText(LanguageData::localize(look.title));
    // The sentence can begin with a filled-in name or word in lower case: "someone sent" becomes
    // "Someone sent".
    content->text("$description").setText(Text::upper(Text::part(sentence, 0, 1)) + Text::part(sentence, 1));
    content->text("$buy.$text").setText(LanguageData::localize(look.button));
    content->clip("$icon").goToAndStop(look.icon);
    if (model.isCrossPromotion()) {
        const auto& language = LanguageData::LANGUAGE;
        content->clip("$icon.$game").goToAndStop(language == "pt" ? 1 : language == "es" ? 2 : 3);
    }
}

void InboxItemView::createGpu(DragList& list) {
    if (hasEnded()) return;
    // The order matters: the picture and the icon change `content`, and GpuObject is made from it
    // afterwards. If the icon were still visible then, it would be drawn here and a second time by
    // `iconImg`.
    loadPicture(list.scale);
    createIcon(list.scale);
    gpuObject = make<GpuObject>(*content, list.scale);
    const auto onTap = [this, &list] {
        // Letting go at the end of a scroll is not a tap.
        if (!list.isDragged) executeSend();
    };
    gpuObject->addEventToButton("$buy", {this, onTap});
    gpuObject->updateButtonsIndex();
    // Index 0 puts the row beneath the icon, which `createIcon` has already added.
    sprite->addChildAt(gpuObject->container, 0);
    list.container->addChild(sprite);
}

void InboxItemView::loadPicture(double scale) {
    const auto redraw = [this, scale] {
        // A picture that comes before `gpuObject` exists needs no redraw, as the drawing made
        // later includes it.
        if (gpuObject) gpuObject->updateImage(*content, scale);
    };
    auto& holder = content->clip("$pic.$pic");
    if (!model.isCrossPromotion()) {
        const auto address = FacebookUtil::getPicURL(model.userFacebookID);
        return PersonUtil::loadPicture(address, address, holder, PICTURE, {this, redraw});
    }
    // `holder` is a part of `content`, which the row owns, so the reference lasts as long as the
    // row does.
    const auto showMascot = [this, redraw, &holder](const std::string& movie) {
        const auto mascot = ResourceManager::getInstance().getDisplayObjectFromResource(
            movie, model.entryType == INBOX_QUILLBROOK ? "bRuzu" : "bBrackenford");
        mascot->x = PICTURE.x;
        mascot->y = PICTURE.y;
        holder.addChild(mascot);
        redraw();
    };
    Movies::load(Resource::INBOX, Resource::INBOX, {this, showMascot});
}

// A picture of its own, so that it can beat.
void InboxItemView::createIcon(double scale) {
    auto& icon = content->clip("$icon");
    // Taken while the clip is still visible; only then is the clip's own icon hidden.
    iconImg = ImageUtil::getImageAndAplyScaleToDisplay(icon, scale);
    icon.visible = false;
    // The pivot is in the middle so that the beat grows evenly to all sides, and the position is
    // moved by the same amount to keep the icon where it was. With x = 10, scale 2 and a width of
    // 31 the pivot is 16 and x becomes 36, so the left edge stays at 20.
    iconImg->pivotX = std::round(iconImg->width() / 2);
    iconImg->pivotY = std::round(iconImg->height() / 2);
    iconImg->x = std::round(icon.x * scale) + iconImg->pivotX;
    iconImg->y = std::round(icon.y * scale) + iconImg->pivotY;
    sprite->addChild(iconImg);
    if (icon.currentFrame() == HEART_ICON) animBeat();
}

void InboxItemView::animBeat() {
    static constexpr std::pair<double, double> BEAT[] = {{0, 1.2}, {0.4, 1}, {1, 1.2}, {1.4, 1}};  // from when, to what size
    // Each step lasts 0.4: two beats, from 0 to 0.8 and from 1 to 1.8. The next round starts at 4,
    // which leaves a rest of 2.2.
    for (const auto& [delay, size] : BEAT) tween(iconImg, 0.4).delay(delay).to(Prop::scale, size).ease(Ease::elasticOut);
    delayedCall(4, {this, &InboxItemView::animBeat});
}

void InboxItemView::executeSend() {
    if (isLeaving || SocialNetworkController::facebookRequest) return;  // or the network's window is already open for it
    AnalyticsController::getInstance().trackEvent("inbox", "click", "accept_one");
    GameAnalyticsController::getInstance().trackDesignEvent("InboxWindow:AcceptOne");
    const auto tell = [this](std::string_view type, std::string_view giftType) {
        EventBroadcaster::broadcastEvent(GiftEvent(type, giftType, 1, model.userFacebookID, model.requestID, {}, model.friendName));
    };
    // The life has yet to be sent, so the row stays, nothing is counted and the entry isn't marked
    // as dealt with.
    if (model.entryType == INBOX_ENTRY_GIFT_REQUEST) return tell(GiftEvent::RETURN_REQUEST, Gift::HEART_REQUEST);
    // Sets `isLeaving` before any event goes out, so another tap does nothing. The row is only
    // fading and can still be used below.
    hide();
    if (model.isCrossPromotion()) return openOtherGame();

    InboxController::getInstance().count(model.entryType);
    EventBroadcaster::broadcastEvent(InboxEvent(InboxEvent::REMOVE_ENTRY, model.entryID, model.userFacebookID, model.requestID));
    // The thanks go out as a heart without return. Such a gift arrives as the kind of entry that
    // sends no heart back, or two friends would answer each other without end.
    if (model.entryType == INBOX_ENTRY_GIFT_RECEIVED) tell(GiftEvent::SEND_GIFT, Gift::HEART_NO_RETURN);
    if (model.entryType == INBOX_ENTRY_GIFT_RECEIVED_NO_RETURN) tell(GiftEvent::SEND_GIFT, Gift::NOTHING);
    tell(GiftEvent::REMOVE_GIFT_ENTRY, model.entryID);
    // Marks only the row's own copy of the entry; the list in InboxModel isn't changed by it.
    model.checked = true;
}

void InboxItemView::openOtherGame() const {
    const auto* const game = model.entryType == INBOX_QUILLBROOK ? "quillbrook" : "brackenford";
    // Nothing is put between the address and the game's name, so the address has to end with its
    // own slash. The event below is sent even when there is no address to open.
    if (!Settings::socialGamesAddress.empty())
        Device::openLink(Text::join(Settings::socialGamesAddress, game, "/?fb_source=", Settings::socialInboxSource));
    FacebookRequestController::getInstance().sendAppEvent(FacebookData::CROSSPROMOTION, "inbox");
}

void InboxItemView::hide() {
    // A second call must not start another fade, which would destroy the row twice.
    if (std::exchange(isLeaving, true)) return;
    sprite->touchable = false;
    tween(sprite, 0.4).to(Prop::alpha, 0).ease(Ease::quintOut).then({this, &InboxItemView::destroy});
}

void InboxItemView::destroy() {
    // A row that was never drawn has no `gpuObject`.
    if (gpuObject) gpuObject->destroy(true);
    sprite->destroy();
    ItemView::destroy();
}
