/*
 * Shows how many points are still missing from max, as a number and as the scale of a bar.
 * refreshValue() takes the total so far, not the gain since the last call.
 */
#include "desktop/level/LevelDataEnergyView.h"

#include <algorithm>

#include "base/language/LanguageData.h"
#include "base/language/LanguageKey.h"
#include "desktop/PageLayout.h"
#include "desktop/level/LevelDataFieldView.h"
#include "runtime/display/Container.h"
#include "runtime/time/Tween.h"
#include "runtime/vector/Clip.h"
#include "runtime/vector/ClipText.h"

LevelDataEnergyView::LevelDataEnergyView(Container& parent, int max, bool isBigBoss, double y)
    : content(PageLayout::add(parent, "mcLevelDataEnergy", {LevelDataFieldView::X, y})), max(max) {
    content->text("$text").setText(LanguageData::localize(LanguageKey::ENERGY));
    const auto owl = PageLayout::add(*content, "mcAvatarBoss", {8, 6});
    owl->goToAndStop(isBigBoss ? 2 : 1);
    owl->setScale(38 / owl->height());
    refreshValue(0);
}

void LevelDataEnergyView::refreshValue(int points) const {
    // With max 200, 50 points leave 150 and the bar goes to 0.75; 230 points leave 0. As the
    // divisor, max has to be above 0.
    const int missing = std::max(max - points, 0);
    content->text("$value").setText(std::to_string(missing));
    tween(refTo(&content->child("$bar")), 0.6).to(Prop::scaleX, double(missing) / max).ease(Ease::linear);
}
