/*
 * Shows the word being chosen, with its note, its backdrop and the tile to come. build() has to
 * run first, as it makes the parts that the other methods use. refreshWord() then sets all of them
 * for each new state of the word, and dismissWord() leaves a moving copy behind before it clears
 * the bar through the same method.
 */
#include "game/level/board/MobileLevelWordView.h"

#include "engine/device/DeviceDisplayController.h"
#include "engine/picture/ImageUtil.h"
#include "engine/util/StageUtil.h"
#include "engine/window/GpuGlobal.h"
#include "game/level/board/LevelMaker.h"
#include "game/level/board/piece/MobilePieceView.h"
#include "runtime/time/Calls.h"
#include "runtime/vector/Clip.h"
#include "runtime/vector/ClipLibrary.h"

void MobileLevelWordView::build() {
    scale = LevelMaker::UI_SCALE_PCT;
    // A scale of 2 on a stage 900 wide gives -((960 - 900) >> 1) = -30, which centres the 480
    // units of the bar on the screen.
    minus = -(int(480 * scale - StageUtil::STAGE_WIDTH) >> 1);
    const double notch = DeviceDisplayController::isIphoneX() ? 36 * scale : 0;
    const auto place = [&](DisplayObject& part, double x, double y) {
        part.x = x;
        part.y = y * scale + notch;
        part.touchable = false;
        GpuGlobal::CONTAINER->addChild(refTo(&part));
    };
    rightContainer = ImageUtil::getImageAndAplyScaleToDisplay(*ClipLibrary::app().create("mcContainerWordRight"), scale);
    rightContainer->alpha = 0;
    // Lets showBackdrop() widen it from its middle; the pivot is added to x again, so that the
    // left edge stays at 52 units.
    rightContainer->pivotX = rightContainer->width() / 2;
    place(*rightContainer, 52 * scale + minus + rightContainer->pivotX, 71);

    constexpr double LARGER = 1.1;
    const auto makeText = [&](const char* font, double size, double height) {
        const auto text = make<TextField>(0, height * LARGER * scale, "", font, size * LARGER * scale);
        text->growsAcross = true;
        text->pivotY = text->boxHeight / 2;
        return text;
    };
    word = makeText("fontGamePlayUI5", 26, 38);
    place(*word, 0, 69 + 38 * LARGER / 2 - 1.4);
    extra = makeText("fontGamePlayUI6", 12, 18);
    place(*extra, 0, 78 + 18 * LARGER / 2);
    preview->visible = false;
    place(*preview, (minus == 0 ? 320 : 280) * scale, 76);
    place(*dismissed, 0, 0);
    // place() has added the notch. The dismissed words copy their y from the word, which already
    // contains it, so here it would count twice.
    dismissed->y = 0;
}

void MobileLevelWordView::destroy() {
    for (const auto& part : std::initializer_list<Ref<DisplayObject>>{word, extra, rightContainer, preview, dismissed}) part->destroy();
    LevelWordView::destroy();
}

void MobileLevelWordView::hide() { preview->visible = false; }

void MobileLevelWordView::refreshWord(const std::string& text, bool isValidWord, int points, bool repeatedWord) {
    // Taken before the text is replaced: a word that shrinks or stays as long gets no push.
    const bool isLonger = text.size() > word->text.size();
    word->text = text;
    word->color = isValidWord ? 0xFFDC3C : 0xFFFFFF;
    extra->text = getExtra(text, isValidWord, points, repeatedWord);
    if (!Texture::needsPixels) return;
    const auto tile = getPreview(text, isValidWord);
    // Goes before the change of visibility, by which showPiece() tells a new tile from one already
    // shown. While the preview is hidden it doesn't look at the old piece, which is null at first.
    if (tile) showPiece(*tile);
    preview->visible = tile.has_value();
    // Happens once, at the first refresh; later changes of layer come from lift().
    if (std::exchange(canUpdateIndex, false)) refreshIndex();
    // The empty text from dismissWord() has to pass by this, or the copy that it has just set
    // moving would vanish.
    if (!text.empty()) dismissed->removeChildren();  // a quick player is at the next word
    showBackdrop(isValidWord && !text.empty());
    // The middle of the slot is 53 + 246 / 2 = 176. Beside a tile, the room is twice the way from
    // there to the tile, less 8: with the tile at 320 and no overhang, 640 - 352 - 8 = 280.
    center(*word, 53, 246, preview->visible ? 2 * (preview->x - minus) / scale - 2 * 176 - 8 : 232);
    center(*extra, 365, 62, 58);
    if (!isLonger) return;
    // Each letter gives the word a little push.
    const double size = word->scaleX;
    // The size is the one that center() has just set, not one caught halfway through the last
    // push, so quick letters don't add up.
    word->setScale(1.14 * size);
    tween(word, 0.35).to(Prop::scale, size).ease(Ease::springOut);
}

void MobileLevelWordView::dismissWord(bool wasPlayed) {
    if (Texture::needsPixels) {
        const auto old = make<TextField>(0, word->boxHeight, word->text, word->font, word->size, wasPlayed ? word->color : 0xFF8478);
        old->growsAcross = true;
        old->x = word->x;
        old->y = word->y;
        old->pivotY = word->pivotY;
        // Has to come before the tweens, since center() stops those of its field and sets its
        // scale and x.
        center(*old, 53, 246, 232);
        dismissed->addChild(old);
        if (wasPlayed) {
            tween(old, 0.35).to(Prop::scale, 1.3 * old->scaleX).to(Prop::y, old->y - 8 * scale);
        } else {
            old->x += 9 * scale;
            tween(old, 0.6).to(Prop::x, word->x).ease(Ease::springOut);
        }
        // The copy goes after 0.35 seconds, before the sideways spring of 0.6 has run out. For a
        // refused word the late fade keeps it readable until shortly before that.
        tween(old, 0.35).to(Prop::alpha, 0).ease(wasPlayed ? Ease::linear : Ease::quintIn).then({old, &TextField::destroy});
    }
    refreshWord("", false);
}

void MobileLevelWordView::lift(bool isUp) {
    isLifted = isUp;
    refreshIndex();
}

// Above the board and the strip, which are made after it.
void MobileLevelWordView::refreshIndex() {
    // Listed from back to front: the backdrop lies lowest, the tile on top.
    for (const auto& part : std::initializer_list<Ref<DisplayObject>>{rightContainer, dismissed, word, extra, preview})
        (isLifted ? GpuGlobal::FRONT : GpuGlobal::CONTAINER)->addChild(part);
}

void MobileLevelWordView::showBackdrop(bool isShown) {
    // Further letters of a word that stays valid end here, so the backdrop doesn't spring anew
    // with each.
    if (std::exchange(hasBackdrop, isShown) == isShown) return;
    tween(rightContainer, isShown ? 0.06 : 0.15).to(Prop::alpha, isShown);
    if (!isShown) return;
    rightContainer->scaleX = 0.85;
    tween(rightContainer, 0.3).to(Prop::scaleX, 1).ease(Ease::elasticOut);
}

// In its slot, and smaller where it is wider than `room`.
void MobileLevelWordView::center(TextField& field, double x, double width, double room) const {
    // With room for 232 units at a scale of 2, a word 580 wide is shrunk to 464 / 580 = 0.8; a
    // shorter one keeps its size.
    const double own = field.contents().width;
    stopTweens(field);
    field.setScale(own > room * scale ? room * scale / own : 1);
    field.pivotX = int(own) >> 1;
    field.x = x * scale + (int(width * scale) >> 1) + minus;
}

void MobileLevelWordView::showPiece(const PieceModel& tile) {
    // Only a better tile is worth a flash.
    const bool isNews = !preview->visible || piece->color != tile.color;
    preview->removeChildren();
    piece = std::make_shared<MobilePieceView>(tile);  // it never joins a board
    piece->showPicture();
    (isNews ? piece->moments.appears : piece->moments.pressed) = Moment::now();
    // The tile paints itself at LevelMaker::SCALE_PCT, which is divided out here: 0.6 * 2 / 1.5 =
    // 0.8, and 0.8 * 1.5 is again 0.6 of the bar's scale of 2.
    preview->setScale(0.6 * scale / LevelMaker::SCALE_PCT);
    preview->addChild(piece->sprite);
}
