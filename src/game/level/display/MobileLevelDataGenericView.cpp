/*
 * Shows the moves or seconds left on a disc whose caption is drawn into the texture. Two textures,
 * for one and for many, are made beforehand, and write() swaps them along with the number.
 * refreshValue() either writes the new value at once and swells it, or tweens this object itself,
 * whose get() and set() read and write the number in the text.
 */
#include "game/level/display/MobileLevelDataGenericView.h"

#include "game/level/board/LevelMaker.h"
#include "game/level/display/LevelDataArt.h"
#include "game/level/display/LevelDataMotion.h"
#include "game/level/rules/LevelChallengeType.h"
#include "game/level/rules/LevelModel.h"
#include "meta/mode/SideModes.h"
#include "runtime/core/Text.h"
#include "runtime/display/Container.h"
#include "runtime/time/Tween.h"
#include "runtime/value/Value.h"
#include "runtime/vector/Clip.h"
#include "runtime/vector/ClipText.h"

namespace {

constexpr double MIDDLE = 37;  // of the disc, across

// "jogadas restantes" is too long for the disc; "plays left" just fits.
std::string caption(const LevelModel& level, bool singular) {
    const auto text = LevelChallengeType::getTextByType(level.challengeType, singular);
    // "jogadas restantes" becomes "jogadas". A text without a space is kept whole, as substr()
    // then runs to the end.
    return text == "plays left" || text == "play left" ? text : text.substr(0, text.find(' '));
}

Ref<Texture> draw(const LevelModel& level, bool singular) {
    const auto disc = LevelDataArt::getClip("mcLevelDataMoves");
    disc->text("$text").setText(caption(level, singular));
    const int number = SideModes::getShownNumber(level);
    disc->text("$lvl").setText(number == 0 ? "" : Text::join("-", number, "-"));
    return LevelDataArt::getImage(*disc)->texture;
}

}

// manyLeft takes its texture from image, which works because image is declared before it and so is
// initialised first.
MobileLevelDataGenericView::MobileLevelDataGenericView(const LevelModel& level)
    : image(make<Image>(draw(level, false))), manyLeft(image->texture), oneLeft(draw(level, true)) {}

void MobileLevelDataGenericView::createText(Container& parent, const std::string& value) {
    const double scale = LevelMaker::UI_SCALE_PCT, width = 54 * scale, height = 42 * scale;
    textField = make<TextField>(width, height, value, "fontGamePlayUI1", 33 * scale);
    textField->shrinks = true;
    textField->pivotX = width / 2;
    textField->pivotY = height / 2;
    // Placed relative to the disc, which must have its position by now. The pivot in the middle
    // lets the number swell evenly.
    LevelDataArt::place(*textField, image->x + MIDDLE * scale, image->y + 26 * scale);
    parent.addChild(textField);
    // The field has its text already, but a starting value of "1" also needs the other disc.
    write(value);
}

void MobileLevelDataGenericView::write(const std::string& value) {
    textField->text = value;
    image->texture = value == "1" ? oneLeft : manyLeft;
}

void MobileLevelDataGenericView::refreshValue(const std::string& value) {
    // A count that is still running would write over the new value.
    stopTweens(*this);
    if (std::exchange(refreshChallenge, false)) {
        // Both settings go back to their defaults here, so the next value is written directly
        // again.
        tween(refTo(this), std::exchange(refreshValueTime, COUNT_UP)).to(Prop::value, Value(value).toInt()).ease(Ease::linear);
        return;
    }
    // Also keeps an unchanged number from swelling.
    if (textField->text == value) return;
    write(value);
    LevelDataMotion::swell(textField, 1.3);
}

double MobileLevelDataGenericView::get(Prop) const { return Value(textField->text).toInt(); }

// Fractions are cut off, so 4.9 shows as 4 on the way up. It goes past refreshValue(), which would
// stop the very tween that calls it.
void MobileLevelDataGenericView::set(Prop, double value) { write(std::to_string(int(value))); }

void MobileLevelDataGenericView::destroy() {
    // The field exists only once createText() has been called.
    if (textField) textField->destroy();
    image->destroy();
    end();
}
