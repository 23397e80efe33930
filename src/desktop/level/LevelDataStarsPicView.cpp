/*
 * Centres a friend's picture at x on the bar and fades it once the player's points exceed the
 * friend's; equal points leave it visible.
 */
#include "desktop/level/LevelDataStarsPicView.h"

#include <utility>

#include "desktop/PageLayout.h"
#include "meta/social/friend/PersonUtil.h"
#include "meta/social/ranking/RankingItemModel.h"
#include "runtime/time/Tween.h"
#include "runtime/vector/Clip.h"

namespace {
constexpr double SIZE = 18;
}

LevelDataStarsPicView::LevelDataStarsPicView(Clip& bar, const RankingItemModel& row, double x)
    : content(PageLayout::add(bar, "mcMapUserPic", {x - SIZE / 2, 27})), url(row.pic), points(row.points) {
    content->setScale(SIZE / content->width());
    content->touchable = false;
}

void LevelDataStarsPicView::build() {
    PersonUtil::loadPicture(url, url, content->clip("$photo"), {0, 0, 30, 30}, {this, [] {}});
}

void LevelDataStarsPicView::check(int playerPoints) {
    // The flag is exchanged only when the points are exceeded, so the first such call starts the
    // fade and later ones do nothing.
    if (playerPoints > points && !std::exchange(isPassed, true)) tween(content, 0.5).to(Prop::alpha, 0);
}

void LevelDataStarsPicView::destroy() {
    content->destroy();
    end();
}
