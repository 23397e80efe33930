/*
 * Shows the word being chosen, with its points or the reason it fails, and a preview of the
 * special tile it would leave. LevelView calls refreshWord at each change of the selection;
 * getExtra picks the text and getPreview the tile, which showPreview draws. Everything hangs on
 * content, which build makes only when there is a parent; without it the later calls do nothing.
 */
#include "game/level/board/LevelWordView.h"

#include "base/language/LanguageData.h"
#include "engine/device/DeviceDisplayController.h"
#include "engine/device/DeviceUtil.h"
#include "engine/util/NumberUtil.h"
#include "game/level/board/LevelView.h"
#include "game/level/board/LevelWordLength.h"
#include "game/level/board/piece/PieceFilterUtil.h"
#include "game/level/flow/LevelController.h"
#include "game/level/rules/PieceColors.h"
#include "game/level/rules/PiecesSpecial.h"
#include "game/power/HelpPower.h"
#include "runtime/vector/Clip.h"
#include "runtime/vector/ClipLibrary.h"
#include "runtime/vector/ClipText.h"

namespace {

void showPreview(Clip& special, const PieceModel& tile) {
    constexpr struct {
        int frame;
        uint32_t text, stroke;
    } LOOKS[] = {{2, PieceColors::BLUE_TEXT, PieceColors::BLUE_STROKE},
                 {1, PieceColors::GREEN_TEXT, PieceColors::GREEN_STROKE},
                 {3, PieceColors::PINK_TEXT, PieceColors::PINK_STROKE}};
    constexpr std::pair<BlastLine, std::string_view> MARKS[] = {{BlastLine::h, "$blue_special_h"},
                                                                {BlastLine::v, "$blue_special_v"},
                                                                {BlastLine::d1, "$blue_special_d1"},
                                                                {BlastLine::d2, "$blue_special_d2"}};
    // The colour must not be none, or the index would be -1; getPreview returns no tile in that
    // case. The rows have to keep the order of the colours' values, starting at 1.
    const auto& look = LOOKS[int(tile.color) - 1];
    auto& piece = special.clip("$piece");
    piece.goToAndStop(look.frame);
    // Each mark is set both ways, because the same clip serves every preview and would still show
    // the lines of the last one.
    for (const auto& [line, mark] : MARKS) piece.child(mark).visible = std::ranges::count(tile.aSpecialDirection, line) > 0;
    auto& letter = special.text("$char");
    // A view of a single character, with its length given, since the letter has no terminator.
    letter.setText({&tile.letter, 1});
    letter.setColor(look.text);
    PieceFilterUtil::apply(letter, PieceFilterUtil::getFilter(look.stroke));
}

}

void LevelWordView::build() {
    if (!parent) return;
    content = ClipLibrary::app().create("mcLevelWord");
    content->visible = content->child("$special").visible = false;
    // Keeps the same share of the width on each screen: 271 at a width of 760, 542 at 1520.
    content->x = DeviceDisplayController::deviceResolution.x * 271 / 760;
    content->y = 64 + DeviceDisplayController::yAdd + (DeviceUtil::isIOS ? 50 : 0);
    parent->addChild(content);
}

void LevelWordView::destroy() {
    // The member is emptied before the clip is destroyed, so later calls find no content and
    // return.
    if (content) std::exchange(content, nullptr)->destroy();
    end();
}

void LevelWordView::refreshWord(const std::string& word, bool isValidWord, int points, bool repeatedWord) {
    // While a hint is running, changes to the selection don't touch the text.
    if (!content || HelpPower::isRunning) return;
    setCurrentAddedWord(word);
    content->text("$extra").setText(getExtra(word, isValidWord, points, repeatedWord));
    const auto tile = getPreview(word, isValidWord);
    auto& special = content->clip("$special");
    special.visible = tile.has_value();
    if (tile) showPreview(special, *tile);
}

void LevelWordView::setCurrentAddedWord(const std::string& word) {
    if (!content) return;
    content->visible = !word.empty();
    content->text("$word").setText(word);
}

std::string LevelWordView::getExtra(const std::string& word, bool isValidWord, int points, bool repeatedWord) {
    if (word.empty()) return "";
    // The order decides: points for a valid word, then the repeat, and only then wrong or too
    // short. Two letters give SHORT, three unknown ones INCORRECT.
    if (isValidWord) return NumberUtil::round(std::to_string(points));
    if (repeatedWord) return LanguageData::localize(LanguageKey::DUPLICATE);
    return LanguageData::localize(LevelWordLength::hasMininumLength(word.size()) ? LanguageKey::INCORRECT : LanguageKey::SHORT);
}

std::optional<PieceModel> LevelWordView::getPreview(const std::string& word, bool isValidWord) {
    const int length = int(word.size());
    PieceModel tile;
    tile.color = PiecesSpecial::getFrame(length);
    // Comes before word.back(), which needs a word that isn't empty; a valid one has at least
    // three letters.
    if (!isValidWord || tile.color == PieceModel::Color::none) return {};
    tile.letter = word.back();
    const auto& view = LevelController::getInstance().view;
    // The blast lines depend on the step between the last two tiles, so the selection must hold
    // two. Without them the tile is still shown, but with no lines.
    if (tile.color == PieceModel::Color::pink && view && view->vPiecesSelected.size() > 1) {
        const auto last = view->vPiecesSelected.rbegin();
        tile.aSpecialDirection = PiecesSpecial::getDirections(length, last[0]->grid(), last[1]->grid());
    }
    return tile;
}
