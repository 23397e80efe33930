#include "game/level/board/MobileLevelWordView.h"

#include "app/MainAndroid.h"
#include "data/UserDataController.h"
#include "engine/picture/ImageUtil.h"
#include "engine/util/NumberUtil.h"
#include "engine/util/StageUtil.h"
#include "engine/window/GpuGlobal.h"
#include "game/level/board/LevelMaker.h"
#include "game/level/board/LevelView.h"
#include "game/level/board/MobilePieceView.h"
#include "game/level/flow/LevelController.h"
#include "game/level/rules/PiecesSpecial.h"
#include "language/LanguageData.h"
#include "runtime/vector/Clip.h"
#include "runtime/vector/ClipLibrary.h"

void MobileLevelWordView::build() {
    scale = LevelMaker::UI_SCALE_PCT;
    minus = -(int(480 * scale - StageUtil::STAGE_WIDTH) >> 1);
    const double notch = MainAndroid::isIphoneX() ? 36 * scale : 0;
    const auto place = [&](DisplayObject& part, double x, double y) {
        part.x = x;
        part.y = y * scale + notch;
        part.touchable = false;
        GpuGlobal::CONTAINER->addChild(refTo(&part));
    };
    rightContainer = ImageUtil::getImageAndAplyScaleToDisplay(*ClipLibrary::app().create("mcContainerWordRight"), scale);
    rightContainer->visible = false;
    place(*rightContainer, 52 * scale + minus, 71);

    constexpr double LARGER = 1.1;
    const auto makeText = [&](const char* font, double size, double height) {
        const auto text = make<TextField>(0, height * LARGER * scale, "", font, size * LARGER * scale);
        text->growsAcross = true;
        return text;
    };
    word = makeText("fontGamePlayUI5", 26, 38);
    place(*word, 0, 69);
    extra = makeText("fontGamePlayUI6", 12, 18);
    extra->shrinks = true;
    place(*extra, 0, 78);
    preview->visible = false;
    preview->setScale(0.6 * scale / LevelMaker::SCALE_PCT);
    place(*preview, (minus == 0 ? 320 : 280) * scale, 76);
}

void MobileLevelWordView::destroy() {
    for (const auto& part : std::initializer_list<Ref<DisplayObject>>{word, extra, rightContainer, preview}) part->destroy();
    end();
}

void MobileLevelWordView::hide() { preview->visible = false; }

void MobileLevelWordView::refreshWord(const std::string& text, bool isValidWord, int points, bool repeatedWord) {
    const bool isLonger = text.size() > word->text.size();
    word->text = text;
    rightContainer->visible = isValidWord && !text.empty();
    preview->visible = false;
    if (text.empty()) {
        extra->text.clear();
    } else if (isValidWord) {
        extra->text = NumberUtil::round(std::to_string(points));
        if (text.size() > 3 && UserDataController::getInstance().model.maxLevel > 1) showPiece(text);
    } else {
        extra->text = LanguageData::localize(repeatedWord      ? LanguageKey::DUPLICATE
                                             : text.size() < 3 ? LanguageKey::SHORT
                                                               : LanguageKey::INCORRECT);
    }
    center(*word, 53, 246);
    center(*extra, 365, 62);
    if (!isLonger || !Texture::wanted) return;
    // Each letter gives the word a little push.
    word->setScale(1.08);
    tween(word, 0.25).to(Prop::scale, 1).ease(Ease::springOut);
}

void MobileLevelWordView::center(TextField& field, double x, double width) const {
    const double middle = x * scale + (int(width * scale) >> 1) + minus;
    field.pivotX = int(field.contents().width) >> 1;
    field.x = middle;
}

void MobileLevelWordView::showPiece(const std::string& text) {
    const auto& view = LevelController::getInstance().view;
    if (!Texture::wanted || !view) return;
    const auto& selected = view->vPiecesSelected;
    const int length = int(text.size());
    PieceModel model;
    model.letter = text.back();
    model.color = PiecesSpecial::getFrame(length);
    if (selected.size() > 1)
        model.aSpecialDirection = PiecesSpecial::getDirections(length, selected.back()->grid(), selected[selected.size() - 2]->grid());
    const bool isNew = !piece || piece->color != model.color;
    preview->removeChildren();
    piece = std::make_shared<MobilePieceView>(model);  // it never joins a board
    piece->showPicture();
    if (isNew) piece->moments.appears = Moment::now();
    preview->addChild(piece->sprite);
    preview->visible = true;
}
