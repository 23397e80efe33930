/*
 * Compares facts that the game holds twice: window flags with the open popups, stored lives with
 * the player's model, and moss on tiles with moss on cells. Each check returns a sentence about
 * the first mismatch, or an empty string when the places agree or can't be compared yet. They only
 * read.
 */
#include "harness/Facts.h"

#include "base/config/GameUtil.h"
#include "base/config/LevelGoalType.h"
#include "base/player/UserDataController.h"
#include "engine/storage/States.h"
#include "game/level/board/LevelView.h"
#include "game/level/flow/LevelController.h"
#include "game/level/flow/LevelQuitView.h"
#include "game/level/result/LevelChapterCompleteView.h"
#include "game/level/rules/PieceView.h"
#include "meta/map/DueWindows.h"
#include "meta/quest/QuestUtil.h"
#include "meta/reward/rating/RatingData.h"
#include "meta/social/ranking/FriendPassPointsView.h"
#include "meta/store/transaction/TransactionData.h"
#include "meta/ui/Popup.h"
#include "runtime/core/Text.h"

namespace {

const struct {
    const char* name;
    // A reference, so the table is filled once and yet shows the present state of each flag.
    const bool& isOpen;
} WINDOWS[] = {
    {"quit", LevelQuitView::isOpen},
    {"chapter", LevelChapterCompleteView::isOpen},
    {"daily prize", GameUtil::dailyOpen},
    {"invitation", GameUtil::inviteOpen},
    {"inbox", GameUtil::inboxOpen},
    {"quests", QuestUtil::isOpen},
    {"quests' lesson", QuestUtil::isTutorial},
    {"rating", RatingData::isRatingOpened},
    {"passed friend", FriendPassPointsView::isOpened},
    {"store", TransactionData::isGoldOpened},
};

std::string findWindow() {
    // Works in one direction only: a raised flag is reported when no popup is open and none is
    // due. While there is one, the flags are not examined.
    if (Popup::isAnyOpen() || DueWindows::isWaiting()) return "";
    for (const auto& window : WINDOWS) {
        if (window.isOpen) return Text::join("no window is open, but the flag of: ", window.name);
    }
    return "";
}

std::string findLives() {
    const auto& player = UserDataController::getInstance();
    const auto stored = States::getData(States::USER_DATA_HEARTS).toInt();
    // Before the player is loaded the model has nothing to compare with the storage.
    if (!player.isLoaded || stored == player.model.hearts.amount) return "";
    return Text::join("the player has ", player.model.hearts.amount, " lives, and ", stored, " are stored");
}

// Moss over a tile lies on the tile, and is counted by its cell.
std::string findMoss() {
    const auto& board = LevelController::getInstance().view;
    if (!board) return "";
    for (const auto& piece : board->levelPieces->vPieces()) {
        const auto* const cover = board->model->getFirstStationaryObstacleByGrid(piece->grid());
        // The level of a cover is one more than its layers: level 3 means 2 layers. A cell without
        // a cover, or with another kind of obstacle, counts as 0.
        const int layers = cover && cover->type == LevelGoalType::MOSS_OVER ? cover->level - 1 : 0;
        if (layers == piece->mossLayers) continue;
        return Text::join("the tile at ", piece->grid().x, ", ", piece->grid().y, " has ", piece->mossLayers, " layers of moss, its cell ",
                          layers);
    }
    return "";
}

}

std::string Facts::findDifference() {
    // The order decides which mismatch is told when there are several.
    for (const auto find : {findWindow, findLives, findMoss}) {
        if (const auto difference = find(); !difference.empty()) return difference;
    }
    return "";
}
