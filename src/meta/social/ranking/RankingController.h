#pragma once
#include "meta/social/ranking/RankingsModel.h"
#include "runtime/core/Owner.h"

class MobileRankingView;
class RankingPanel;

// Asks the server how friends have done on a level, and shows it in the panel of the window that is open. A guest asks nothing.
class RankingController : public Owner {
public:
    static RankingController& getInstance() { return single<RankingController>(); }

    Ref<MobileRankingView> view;  // while a window has a panel for it

    // Only the reply for the level that was asked for last counts.
    void loadRankingByLevelID(const std::string& id);
    void loadAndShowRankinByLevelID(const std::string& id, const Ref<RankingPanel>& parent);
    RankingModel* getRankinByLevelID(const std::string& id) { return model.getRankingByLevelID(id); }  // none before its first reply

    // Takes a ranking that has come some other way; shows one that is known, without asking.
    void setData(const std::string& id, const Value& ranking) { model.addRanking(id, ranking); }
    void showRankingByLevelID(const std::string& id, const Ref<RankingPanel>& parent);
    void showFriendsPermissionButton();

    // When the window closes. What is known stays, and a reply that is still on its way joins it.
    void destroy();

private:
    void onArrival();
    void openStrip(const std::string& id, const Ref<RankingPanel>& parent);
    void createView(RankingModel* ranking);
    void onLoadComplete(const Value& reply);

    std::string levelID;
    RankingsModel model;
};
