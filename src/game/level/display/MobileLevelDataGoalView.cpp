/*
 * Shows one goal of a level as a disc with icon, progress pie and a count such as "3/12".
 * refreshValue() updates count and pie, and complete() trades the count for a check mark once the
 * amount is reached. The field check doubles as the sign that this has happened. Sizes are in
 * units that LevelMaker::UI_SCALE_PCT turns into pixels.
 */
#include "game/level/display/MobileLevelDataGoalView.h"

#include "engine/util/NumberUtil.h"
#include "game/level/board/LevelMaker.h"
#include "game/level/display/LevelDataArt.h"
#include "game/level/display/LevelDataMotion.h"
#include "game/level/display/LevelGoalUtil.h"
#include "game/level/rules/LevelModel.h"
#include "runtime/core/Text.h"
#include "runtime/vector/Clip.h"

double MobileLevelDataGoalView::size() { return 62 * LevelMaker::UI_SCALE_PCT; }

MobileLevelDataGoalView::MobileLevelDataGoalView(const LevelModel& level, const LevelGoalModel& goal)
    : type(goal.type), letter(goal.letter), amount(goal.amount) {
    const double scale = LevelMaker::UI_SCALE_PCT;
    sprite->pivotX = size() / 2;

    const auto content = LevelDataArt::getClip("mcLevelDataGoals");
    // The icon must be chosen first, as the next line makes an image of the clip.
    LevelGoalUtil::showIcon(content->clip("$icon"), goal, level.wordSize);
    icon = LevelDataArt::getImage(*content);

    plate = LevelDataArt::getImage("mcLevelDataGoalPlate");
    LevelDataArt::place(*plate, 3 * scale, 49 * scale);
    textField = make<TextField>(50 * scale, 23 * scale, getText(0), "fontGamePlayUI3", 17 * scale);
    textField->shrinks = true;
    LevelDataArt::place(*textField, 6 * scale, 48 * scale);

    // Added from back to front: the pie covers the brown disc, and the icon and numbers lie over
    // both.
    sprite->addChild(LevelDataArt::getImage("mcLevelDataContainerGoalBrown"));
    sprite->addChild(pie);
    sprite->addChild(icon);
    sprite->addChild(plate);
    sprite->addChild(textField);
}

std::string MobileLevelDataGoalView::getText(int current) const {
    return Text::join(NumberUtil::round(std::to_string(current)), "/", NumberUtil::round(std::to_string(amount)));
}

void MobileLevelDataGoalView::refreshValue(int current) {
    const auto text = getText(current);
    // What counts is the rounded text: while it reads the same, nothing moves.
    if (textField->text == text) return;
    textField->text = text;
    // Once complete, the goal isn't celebrated again, though more may still come in.
    if (check) return;
    stopTweens(*pie);
    // 3 of 12 moves the pie to 0.25. Values above 1 are clamped by the pie.
    tween(pie, 0.4).to(Prop::value, double(current) / amount).ease(Ease::quintOut);
    LevelDataMotion::swell(sprite);
    if (current >= amount) complete();
}

void MobileLevelDataGoalView::complete() {
    const auto ring = LevelDataArt::getImage("mcLevelDataContainerGoalGreenFull");
    // At the icon's index, the full ring slips in above the pie and beneath the icon.
    sprite->addChildAt(ring, size_t(sprite->indexOf(*icon)));
    ring->alpha = 0;
    tween(ring, 1).to(Prop::alpha, 1).ease(Ease::quintOut);
    for (const auto& numbers : {Ref<Tweenable>(plate), Ref<Tweenable>(textField)})
        tween(numbers, 1).to(Prop::alpha, 0).ease(Ease::quintOut);

    const double scale = LevelMaker::UI_SCALE_PCT;
    check = LevelDataArt::getImage("mcGoalCompleteCheck");
    check->pivotX = check->width() / 2;
    check->pivotY = check->height() / 2;
    check->x = size() / 2 + scale;
    // The pivot is in the middle so that the mark shrinks about it; adding pivotY puts its upper
    // edge at 43 units once the scale is 1.
    check->y = 43 * scale + check->pivotY;
    check->setScale(2);
    check->alpha = 0;
    sprite->addChild(check);
    // The swelling and the stars wait until the mark has landed.
    tween(check, 1).to(Prop::scale, 1).to(Prop::alpha, 1).ease(Ease::quintIn).then({this, &MobileLevelDataGoalView::onChecked});
}

void MobileLevelDataGoalView::onChecked() {
    LevelDataMotion::swell(sprite);
    LevelDataMotion::sparkle(*sprite, {check->x, check->y});
}

void MobileLevelDataGoalView::destroy() {
    sprite->destroy();
    end();
}
