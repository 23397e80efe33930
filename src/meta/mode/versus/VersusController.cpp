/*
 * Runs the friend challenges from the lists to a level and back to a result. challenge, answer and
 * rematch each choose an opponent and a level, then share initGame. After the level, showResult
 * saves the score; the reply is kept while the lists are loaded afresh, and only then does the
 * waiting callback open the result. Failures on these ways end in giveUp, which returns to the map
 * with a connection message.
 */
#include "meta/mode/versus/VersusController.h"

#include "base/config/FeatureUtil.h"
#include "base/config/LevelMode.h"
#include "base/language/LanguageData.h"
#include "base/net/GameRequestController.h"
#include "engine/device/DeviceNetController.h"
#include "engine/resource/Resource.h"
#include "engine/sound/SoundController.h"
#include "engine/util/NumberUtil.h"
#include "game/level/result/LevelResultController.h"
#include "game/word/WordsController.h"
#include "meta/loading/ConnectionCheckerController.h"
#include "meta/mode/LevelDownload.h"
#include "meta/mode/ModeUtil.h"
#include "meta/mode/ServerWait.h"
#include "meta/mode/SideModes.h"
#include "meta/mode/versus/VersusInboxController.h"
#include "meta/mode/versus/VersusResultView.h"
#include "meta/mode/versus/VersusSelectController.h"
#include "meta/mode/versus/VersusUtil.h"
#include "meta/mode/versus/VersusView.h"
#include "runtime/core/Text.h"

namespace {

GameRequestController& server() { return GameRequestController::getInstance(); }

}

// The lists.

void VersusController::loadData(const OnSaved& callback) {
    pending = callback;
    // Only for these two languages is the feature switch consulted; for others isActive stays as
    // it was.
    if (LanguageData::LANGUAGE == "pt" || LanguageData::LANGUAGE == "es")
        isActive = FeatureUtil::isFeatureActive(FeatureKey::CHALLENGE_FRIENDS);
    if (!isActive) return;
    WordsController::getInstance().loadList();
    getChallenges();
}

void VersusController::getChallenges() { server().versusRequestChallenges({this, &VersusController::requestChallengesComplete}); }

void VersusController::requestChallengesComplete(const Value& reply) {
    model.deserialize(reply["data"]);
    // The inbox is mounted before dataLoaded is set, because the map's button takes that flag as
    // leave to appear.
    VersusInboxController::getInstance().mountInbox();
    dataLoaded = true;
    // Needs both a waiting callback and a kept reply, so a list that arrives before the save is
    // answered doesn't set it off. Both are taken out before the call, which makes it happen once
    // and lets the callback start another save.
    if (pending && !challengeResponse.isNull()) std::exchange(pending, {})(std::exchange(challengeResponse, {}));
}

// Into a level.

void VersusController::challenge(const FriendModel& opponent) {
    if (isLoading) return;
    clearChallenge();
    loadFriend(opponent);
    setLevel(VersusUtil::getLevel());
    initGame();
}

void VersusController::answer(const std::string& challengeId) {
    if (isLoading) return;
    clearChallenge();
    setChallenge(challengeId);
    // An answer is played on the challenge's own level. An unknown id does nothing here, whereas a
    // rematch gives up.
    if (currentChallenge) playAgainst(*currentChallenge, currentChallenge->levelId);
}

void VersusController::rematch(const std::string& challengeId) {
    if (isLoading) return;
    clearChallenge();
    setLastChallenge(challengeId);
    // A rematch takes a new level; only the opponent comes from the old challenge.
    lastChallenge ? playAgainst(*lastChallenge, VersusUtil::getLevel()) : giveUp();
}

void VersusController::playAgainst(const VersusItemModel& challenge, int level) {
    FriendModel opponent;
    opponent.id = challenge.friendId;
    opponent.facebookId = challenge.friendFacebookId;
    opponent.levelID = std::to_string(challenge.levelId);
    loadFriend(opponent);
    setLevel(level);
    initGame();
}

// Run before each new game, since saveChallenge and createChallenge decide by these two what is
// sent. A leftover would tie the score to an earlier challenge.
void VersusController::clearChallenge() {
    currentChallenge.reset();
    lastChallenge.reset();
}

void VersusController::initGame() {
    // Blocks the three entries above until onLevelLoaded, which lowers it on success and failure
    // alike.
    isLoading = true;
    LevelMode::enter(LevelMode::versus);
    // Padded to three digits: level 7 gives "007".
    const auto targetLevelId = NumberUtil::getTextByNumber(lastLevel, 100);
    const LevelDownload::Order order{.id = targetLevelId,
                                     .number = lastLevel,
                                     .file = Text::join(Resource::LEVEL, targetLevelId),
                                     .movies = {std::string(Resource::POWERS)},
                                     .background = std::string(SideModes::BACKGROUND_MOVIE)};
    make<LevelDownload>(order, CallbackWith<bool>{this, &VersusController::onLevelLoaded});
}

void VersusController::onLevelLoaded(bool isReady) {
    isLoading = false;
    if (!isReady) return giveUp();
    // The open windows are closed by destroy, handed over as a callback to the change of screens.
    ModeUtil::showGameScreen({this, &VersusController::destroy});
}

void VersusController::destroy() {
    // The temporary Ref holds the view until its destroy has returned.
    if (versusView) Ref<VersusView>(versusView)->destroy();
    VersusSelectController::getInstance().destroyView();
    VersusInboxController::getInstance().destroyView();
}

// Out of it.

void VersusController::showResult(int score) {
    SoundController::getInstance().stopMusic();
    if (!DeviceNetController::getInstance().hasInternet()) {
        // Offline the score is still handed over for saving, but without a callback, and the
        // player goes straight to the map.
        saveChallenge(score, {});
        LevelMode::enter(LevelMode::map);
        return ModeUtil::showMap();
    }
    // Set before the save, because its callback is tied to this wait. Finishing the wait means
    // giveUp; cancelling it means success.
    saving = make<ServerWait>(Callback{this, &VersusController::giveUp});
    saveChallenge(score, {saving, [this](const Value& record) { openResult(record); }});
}

void VersusController::saveChallenge(int score, const OnSaved& callback) {
    // With a current challenge the score answers it; without one a new challenge is created, which
    // names the last challenge if this is a rematch.
    if (!currentChallenge) return createChallenge(score, callback);
    pending = callback;
    // Emptied so that a list arriving in the meantime can't pass an older reply to the new
    // callback.
    challengeResponse = {};
    server().versusSave(currentChallenge->id, score, {this, &VersusController::onChallengeSaved});
}

void VersusController::createChallenge(int score, const OnSaved& callback) {
    pending = callback;
    challengeResponse = {};
    server().versusCreate(lastLevel, lastFriend.id, score, lastChallenge ? lastChallenge->id : "",
                          {this, &VersusController::onChallengeSaved});
}

void VersusController::onChallengeSaved(const Value& reply) {
    challengeResponse = reply["challenge"];
    getChallenges();
    // A reply without a challenge would leave the callback waiting, so the wait is finished at
    // once. Offline saves may have no wait to finish.
    if (challengeResponse.isNull() && saving) saving->finish();
}

void VersusController::openResult(const Value& record) {
    // The lists were just reloaded, so the saved challenge is looked up there by its id; if it
    // isn't among them, the wait is finished and the player returns to the map.
    const auto saved = model.getChallenge(record["id"].toText());
    if (!saved) return saving->finish();
    saving->cancel();
    LevelResultController::getInstance().destroyResult();
    make<VersusResultView>(*saved);
}

void VersusController::giveUp() {
    LevelMode::enter(LevelMode::map);
    ConnectionCheckerController::getInstance().showView(true, {this, ModeUtil::showMap});
}
