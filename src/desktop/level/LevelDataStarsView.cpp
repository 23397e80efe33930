/*
 * Fills the star bar, lights the stars as the fill passes their marks and puts at most two
 * friends' pictures along it. refreshMaskScale() tweens the scale of $bar, and lightStars() reads
 * that scale at each step, so the stars follow the visible bar and not the score. amount counts
 * the stars already lit, so none is lit twice.
 */
#include "desktop/level/LevelDataStarsView.h"

#include <algorithm>
#include <array>
#include <utility>

#include "base/language/LanguageData.h"
#include "base/language/LanguageKey.h"
#include "desktop/PageLayout.h"
#include "desktop/level/LevelDataFieldView.h"
#include "desktop/level/LevelDataStarsPicView.h"
#include "engine/util/NumberUtil.h"
#include "game/level/display/MobileLevelDataView.h"
#include "meta/social/ranking/RankingModel.h"
#include "meta/ui/UserInterfaceDescription.h"
#include "meta/ui/UserInterfaceFactory.h"
#include "runtime/core/Text.h"
#include "runtime/display/Container.h"
#include "runtime/time/Tween.h"
#include "runtime/vector/Clip.h"

namespace {
constexpr std::array MARKS = {0.5, 0.7, 0.9};
constexpr int GOLD = 2;  // the frame of a star that is lit

Clip& starOf(Clip& bar, int number) { return bar.clip(Text::join("$star_", number)); }
}

LevelDataStarsView::LevelDataStarsView(Container& parent, const std::vector<int>& starPoints, double y)
    : content(PageLayout::add(parent, "mcLevelDetailStars", {LevelDataFieldView::X, y})), starPoints(starPoints) {
    content->child("$bar").scaleX = 0;
    int number = 0;
    for (const int points : starPoints) {
        const auto key = ++number == 1 ? LanguageKey::STAR_SCORE_SINGULAR : LanguageKey::STAR_SCORE_PLURAL;
        const auto stars = Text::replace(LanguageData::localize(key), "[number]", std::to_string(number));
        const auto label = UserInterfaceFactory::getDescription(Text::join(stars, ": ", NumberUtil::round(std::to_string(points))));
        label->setScale(PageLayout::scale());
        descriptions.push_back(make<UserInterfaceDescription>(refTo(&starOf(*content, number)), label));
    }
}

void LevelDataStarsView::refreshMaskScale(double share) {
    const Callback light(this, &LevelDataStarsView::lightStars);
    // Cut at 1, so that a larger share does not stretch the bar. The check runs once more at the
    // end, on the final scale.
    tween(refTo(&content->child("$bar")), 1).to(Prop::scaleX, std::min(share, 1.0)).ease(Ease::quintInOut).each(light).then(light);
}

void LevelDataStarsView::lightStars() {
    // A loop, because one step may pass several marks: from 0.4 to 0.75 it lights two stars. The
    // 1e-9 accepts a scale that rounding left just below a mark.
    while (amount < std::ssize(MARKS) && content->child("$bar").scaleX + 1e-9 >= MARKS[size_t(amount)]) {
        auto& star = starOf(*content, ++amount);
        star.goToAndStop(GOLD);
        star.setScale(1.6);
        tween(refTo(&star), 0.5).to(Prop::scale, 1).ease(Ease::quintOut);
    }
}

void LevelDataStarsView::createPics(const RankingModel& ranking) {
    // Clears the old pictures first, so a new ranking can be passed at any time.
    for (const auto& pic : std::exchange(pics, {})) pic->destroy();
    std::vector<const RankingItemModel*> friends;
    for (const auto& row : ranking.vItem) {
        // The player's own row is known by its address, so the loop must not copy the rows.
        if (&row != ranking.getMainUserEntry() && !row.nonPlayerFriend) friends.push_back(&row);
    }
    // Keeps the first and the last friend: of five, those at indices 1 to 3 go.
    if (friends.size() > 2) friends.erase(friends.begin() + 1, friends.end() - 1);
    const auto& bar = content->child("$bar");
    for (const auto* row : friends) {
        const double share = MobileLevelDataView::getStarsScale(starPoints, row->points);
        pics.push_back(make<LevelDataStarsPicView>(*content, *row, bar.x + share * bar.contents().width));
    }
}

void LevelDataStarsView::checkPics(int points) const {
    for (const auto& pic : pics) pic->check(points);
}

void LevelDataStarsView::destroy() {
    for (const auto& pic : pics) pic->destroy();
    for (const auto& description : descriptions) description->destroy();
    content->destroy();
    end();
}
