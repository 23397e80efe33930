/*
 * Gets the day's words from the server into the model and checks played words against them. When a
 * reply isn't playable, a fixed set takes its place. In the words mode checkWord also counts what
 * is found; the third word sends the save, and only the server's confirmation sets received.
 */
#include "meta/mode/word/WordDayController.h"

#include "base/analytics/GameAnalyticsController.h"
#include "base/config/GameState.h"
#include "base/config/LevelGlobal.h"
#include "base/config/LevelMode.h"
#include "base/language/LanguageData.h"
#include "base/net/GameRequestController.h"
#include "meta/mode/word/WordDayView.h"
#include "runtime/core/Log.h"
#include "runtime/value/Json.h"

namespace {

void sendMetric(const std::string& name) { GameRequestController::getInstance().sendDailyChallengeMetric(name, LanguageData::LANGUAGE); }

}

void WordDayController::init(bool loadData) {
    if (loadData) GameRequestController::getInstance().getDayWord({this, &WordDayController::onGetDayWordComplete});
}

void WordDayController::onGetDayWordComplete(const Value& reply) {
    trace("Daily challenge data loaded: ", Json::write(reply));
    setData(reply["word"]);
    // A reply with two words, a repeated word or one in small letters fails the test. These three
    // pass it, so the challenge has words all the same.
    if (!model->isPlayable()) setData(Value::Object{{"id", "1"}, {"words", Value::List{"AMOR", "ANDA", "MOLA"}}, {"received", "false"}});
}

void WordDayController::setData(const Value& record) {
    model = std::make_shared<WordDayModel>();
    model->deserialize(record);
}

bool WordDayController::checkWord(const std::string& word) {
    if (GameState::isLocalTest() || !model || !model->hasWord(word)) return false;
    // In other modes a word of the day is recognized, but neither counted nor reported.
    if (!LevelMode::is(LevelMode::words)) return true;
    model->addWord(word);
    sendMetric("word" + std::to_string(model->getIndex(word)));
    // Playing a found word again after the third still gets here. The exchange lets only the first
    // pass save, until resetProgress clears the flag.
    if (model->isComplete() && !std::exchange(LevelGlobal::isDailyChallengeComplete, true)) {
        GameRequestController::getInstance().saveDayWord(model->id, {this, &WordDayController::onSaveDayWordComplete});
        sendMetric("complete");
    }
    return true;
}

void WordDayController::onSaveDayWordComplete(const Value& reply) {
    if (reply["success"].toText() != "true") return;
    model->received = true;
    GameAnalyticsController::getInstance().trackDesignEvent("WordOfDay:Complete");
}

void WordDayController::reset() {
    if (model) model->wordsComplete.clear();
}

void WordDayController::createView() {
    if (view) return;
    view = std::make_shared<WordDayView>();  // known before it is built, for it may close while it is
    view->build();
}

void WordDayController::destroyView() {
    // The member is emptied first, so a nested call finds nothing to destroy, while open keeps the
    // view alive until destroy returns.
    if (const auto open = std::exchange(view, nullptr)) open->destroy();
}
