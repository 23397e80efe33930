/*
 * Builds a picture of a coloured number from a library clip, places it and hands it to the shared
 * rise-and-fade motion.
 */
#include "game/level/board/effect/PieceScore.h"

#include "engine/picture/ImageUtil.h"
#include "game/level/display/LevelDataMotion.h"
#include "runtime/vector/Clip.h"
#include "runtime/vector/ClipLibrary.h"
#include "runtime/vector/ClipText.h"

void PieceScore::show(Container* parent, Point location, int score, uint32_t color) {
    if (!parent) return;
    const auto content = ClipLibrary::app().create("mcPieceScoreNew");
    auto& value = content->text("$value");
    value.setText(std::to_string(score));
    value.setColor(color);
    const auto image = ImageUtil::getImage(*content);
    image->touchable = false;
    // Centred over the point, with the lower edge on it: 30 wide at x = 100 begins at 85.
    image->x = location.x - image->width() / 2;
    image->y = location.y - image->height();
    parent->addChild(image);
    LevelDataMotion::riseAndFade(image, 40 - image->height());
}
