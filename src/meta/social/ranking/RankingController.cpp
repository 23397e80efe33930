/*
 * Connects the server's rankings with the one strip that can be open. openStrip replaces the view
 * and remembers the level; a reply goes into the model first and from there, through createView,
 * to the view if there still is one. levelID decides which reply counts, so each request sets it.
 */
#include "meta/social/ranking/RankingController.h"

#include "base/net/GameRequestController.h"
#include "meta/account/AccountRecord.h"
#include "meta/social/ranking/MobileRankingView.h"

void RankingController::loadRankingByLevelID(const std::string& id) {
    levelID = id;
    GameRequestController::getInstance().getPointsTotalRankingByLevelID(Value(id).toInt(), {this, &RankingController::onLoadComplete});
}

void RankingController::loadAndShowRankinByLevelID(const std::string& id, const Ref<RankingPanel>& parent) {
    openStrip(id, parent);
    loadRankingByLevelID(id);
}

void RankingController::showRankingByLevelID(const std::string& id, const Ref<RankingPanel>& parent) {
    openStrip(id, parent);
    createView(getRankinByLevelID(id));
}

void RankingController::openStrip(const std::string& id, const Ref<RankingPanel>& parent) {
    destroy();
    levelID = id;
    // id is copied into the callback, which may run long after the caller's string has gone.
    view = make<MobileRankingView>(parent, Callback{this, [=, this] { loadRankingByLevelID(id); }});
    AccountRecord::getInstance().onArrival.add({this, &RankingController::onArrival});
}

// The player has been signed in meanwhile, and has friends now.
void RankingController::onArrival() {
    // The local Ref keeps the old strip, and with it the parent, alive while openStrip destroys
    // it.
    if (const auto strip = view) loadAndShowRankinByLevelID(levelID, strip->parent);
}

void RankingController::createView(RankingModel* ranking) {
    if (view && ranking) view->createItems(*ranking);
}

void RankingController::showFriendsPermissionButton() {
    if (!view) return;
    // createFacebookConnect does nothing while a button stands.
    view->destroyFacebookConnect();
    view->createFacebookConnect(true);
}

void RankingController::onLoadComplete(const Value& reply) {
    const auto ranking = reply["ranking"];
    // A reply for a level other than the last one is dropped; one that names no level reads as -1.
    if (ranking["match"]["level_id"]["$in"].at(0).toInt(-1) != Value(levelID).toInt()) return;
    createView(&model.addRanking(levelID, ranking));
}

void RankingController::destroy() {
    if (const auto open = std::exchange(view, nullptr)) open->destroy();
}
