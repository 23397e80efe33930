/*
 * Shows points as a text that springs up to full size, drifts upwards and fades within one second,
 * then destroys itself. Nothing is made when textures are not wanted.
 */
#include "game/level/board/MobilePieceScore.h"

#include "data/LevelData.h"
#include "engine/util/StageUtil.h"
#include "engine/window/GpuGlobal.h"
#include "runtime/display/Container.h"
#include "runtime/display/TextField.h"

void MobilePieceScore::show(Point location, int score, double scaleMultiplier, Container* parent) {
    if (!Texture::wanted) return;
    // The box grows with the board: at SCALE_GRID 35 and the default multiplier of 1.1 it is 66 by
    // 23.1.
    const double scale = LevelData::SCALE_GRID / 35.0 * scaleMultiplier, width = 60 * scale, height = 21 * scale;
    const auto text = make<TextField>(width, height, std::to_string(score), "AGBookRoundedScore", 12 * scale);
    text->shrinks = true;
    text->touchable = false;
    text->pivotX = width / 2;
    text->pivotY = height / 2;
    const double half = text->textBounds().width / 2;  // at the edge of the board it is seen whole too
    text->x = parent ? location.x : std::max(half, std::min(location.x, StageUtil::STAGE_WIDTH - half));
    text->y = location.y;
    auto* const layer = parent ? parent : GpuGlobal::FRONT;
    layer->addChild(text);

    text->setScale(0.3);
    tween(text, 0.5).to(Prop::scale, 1).ease(Ease::springOut);
    // The pivot is in the middle and height / 2 is 10.5 * scale, so the net rise is 29.5 * scale.
    // Adding it again on the way keeps it above siblings that came later.
    tween(text, 1).to(Prop::y, text->y + height / 2 - 40 * scale).ease(Ease::linear).each({text, [text = text.get()] {
                                                                                               if (auto* const above = text->parent())
                                                                                                   above->addChild(refTo(text));
                                                                                           }});
    tween(text, 1).to(Prop::alpha, 0).ease(Ease::quintIn).then({text, &TextField::destroy});
}
