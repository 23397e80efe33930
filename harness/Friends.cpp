/*
 * Fills the social windows with made-up friends and opens them without a network. add() puts the
 * friends in the controller and their portraits in the resource manager, under the names by which
 * the game would have fetched them. The open functions then build a model from these friends, hand
 * it to the controller or view concerned, and return what was opened.
 */
#include "harness/Friends.h"

#include <set>

#include "base/config/FacebookUtil.h"
#include "base/player/UserDataController.h"
#include "engine/resource/Resource.h"
#include "engine/resource/ResourceManager.h"
#include "engine/window/GpuGlobal.h"
#include "engine/window/WindowScale.h"
#include "meta/social/friend/FriendsController.h"
#include "meta/social/inbox/InboxController.h"
#include "meta/social/inbox/InboxView.h"
#include "meta/social/invite/InviteController.h"
#include "meta/social/invite/InviteView.h"
#include "meta/social/ranking/FriendPassLevelView.h"
#include "meta/social/ranking/FriendPassPointsView.h"
#include "meta/social/ranking/MobileRankingView.h"
#include "meta/social/ranking/RankingController.h"
#include "meta/social/ranking/RankingPanel.h"
#include "runtime/core/Text.h"
#include "runtime/display/Png.h"
#include "runtime/storage/Files.h"

namespace {

// Starts over after twelve names, so 13 gives Clara again. Among them are markup, several scripts,
// one written from right to left, and one of 300 wide letters, to strain the layout.
std::string nameOf(int index) {
    static const std::string NAMES[] = {
        "Bruno Lima",      "Clara Berg",          "Élodie Marchand", "Maximiliane von Hohenzollern-Sigmaringen",
        "<b>Tom</b> & Co", "Дарья Смирнова",      "Hugo Paz",        "Inês Rocha",
        "山田 花子",       std::string(300, 'W'), "ليلى حداد",       "Femi Okoro",
    };
    return NAMES[size_t(index) % std::size(NAMES)];
}

// As if it had been fetched under that name.
void storePortrait(const std::string& name, int index) {
    // Read once and kept in a set, since a directory lists its files in no fixed order: sorted, an
    // index gives the same portrait on every run.
    static const auto files = [] {
        const std::filesystem::directory_iterator folder(Files::package / "standin/portraits");
        return std::set<std::filesystem::path>(begin(folder), end(folder));
    }();
    // Steps of five keep neighbours from looking alike: among 12 files, index 3 takes number 15 %
    // 12 = 3. The folder must hold at least one file.
    const auto bytes = Files::read(*std::next(files.begin(), index * 5 % int(files.size())));
    ResourceManager::getInstance().store(name, make<Bitmap>(Png::read(bytes.value()).value()));
}

}

FriendsModel::Friends Friends::add(int count, bool plays) {
    auto& controller = FriendsController::getInstance();
    controller.setData({});
    const size_t known = plays ? controller.model->vFriend.size() : controller.model->getNonPlayerFriends().size();
    // Only the missing friends are added, so repeated calls make no duplicates: with 3 known and a
    // count of 5, just 3 and 4 are new.
    for (int i = int(known); i < count; i++) {
        // The first digit keeps the two groups apart: friend 3 is "11003" as a player and "21003"
        // otherwise.
        const auto id = Text::join(plays ? 1 : 2, 1000 + i);
        if (plays) {
            controller.setData(
                Value::List(1, Value::Object{{"id", "u" + id}, {"facebook_id", id}, {"name", nameOf(i)}, {"max_level", 36}}));
        } else {
            controller.model->addNonPlayerFriend(nameOf(i), id);
        }
        // Friends 5, 12, 19 and so on have no portrait, so that the views also show someone
        // without one.
        if (i % 7 != 5) storePortrait(FacebookUtil::getPicURL(id), i);
    }
    return plays ? controller.model->getFriends(count) : controller.model->getNonPlayingFriends(count);
}

Ref<Owner> Friends::openInbox(int entries, bool withOtherGames) {
    using enum InboxEntryType;
    constexpr InboxEntryType TYPES[] = {INBOX_ENTRY_GIFT_RECEIVED, INBOX_ENTRY_GIFT_REQUEST, INBOX_ENTRY_GIFT_RECEIVED_NO_RETURN};
    auto& inbox = InboxController::getInstance();
    // The old window goes before its model is replaced.
    inbox.hide();
    inbox.model = make<InboxModel>();
    inbox.model->userName = "Ana";
    if (withOtherGames) {
        inbox.model->addEntry({INBOX_QUILLBROOK, "", "", "", "quillbrook"});
        inbox.model->addEntry({INBOX_BRACKENFORD, "", "", "", "brackenford"});
        inbox.model->addEntry({INBOX_ENTRY_GIFT_REQUEST, "", "stranger", "", "stranger"});
    }
    // The three gift types take turns, except that the sixth entry asks to unlock a level. Fewer
    // than six entries therefore show no such request.
    for (size_t i = 0; const auto& one : add(entries, true)) {
        inbox.model->addEntry({i == 5 ? INBOX_LEVEL_UNLOCK_REQUEST : TYPES[i % 3], one->name, one->facebookId, "", one->id});
        i++;
    }
    inbox.loadAndShowInbox(true);
    return inbox.view;
}

Ref<Owner> Friends::openInvite(int entries, bool isInvite) {
    auto& invite = InviteController::getInstance();
    invite.hide();
    // Invitations go to friends who don't play yet; otherwise the list holds players. Hence the
    // negation.
    invite.model = make<InviteModel>(InviteModel{add(entries, !isInvite), isInvite});
    invite.loadAndShowInvite({.forceShow = true});
    return invite.view;
}

Ref<Owner> Friends::openPassPoints() {
    // The portraits must be stored before the view is built. Their names end in the 1 and 2 that
    // the two items carry.
    storePortrait(Text::join(Resource::RANKING_PASS_GREEN, 1), 2);
    storePortrait(Text::join(Resource::RANKING_PASS_RED, 2), 0);
    return make<FriendPassPointsView>(RankingItemModel{"u1", "1", "Ana", "", "", 1, 125400},
                                      RankingItemModel{"u2", "2", "Bruno", "", "", 2, 98000}, 2, 36);
}

Ref<Owner> Friends::openPassLevel() {
    // front() is valid because add() has made sure of at least one player.
    const auto other = add(1, true).front();
    storePortrait(Text::join(Resource::LEVEL_PASS_GREEN, UserDataController::getInstance().model.facebookId), 2);
    return make<FriendPassLevelView>(other, 1, 37);
}

Ref<Owner> Friends::openRanking() {
    // The size is read before each row is added, so the scores fall as 90000, 45000, 30000, 22500
    // and 18000.
    Value::List rows;
    for (const auto& one : add(5, true))
        rows.push_back(Value::Object{
            {"user_id", one->id}, {"facebook_id", one->facebookId}, {"name", one->name}, {"value", 90000 / (rows.size() + 1)}});
    const auto panel = make<RankingPanel>(false, getWindowScale());
    GpuGlobal::FRONT->addChild(panel->sprite);
    auto& rankings = RankingController::getInstance();
    // The data is set before the ranking is shown, and under the same level id, so that it is
    // there to be found.
    rankings.setData("36", Value::Object{{"users", rows}});
    rankings.showRankingByLevelID("36", panel);
    rankings.view->createHelpAll();
    StageUtil::centerXY(*panel->sprite);
    return panel;
}
