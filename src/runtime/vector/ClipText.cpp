/*
 * Turns words into one vector shape that fits a box. The setters drop laid, and layout builds it
 * again when the art or a measure is asked for: it tries smaller letters until the words fit,
 * evens out the lines and places them about the anchor. Where the box follows the words instead,
 * changed lays them out at once and moves the box.
 */
#include "runtime/vector/ClipText.h"

#include <cctype>

#include "runtime/core/Text.h"
#include "runtime/vector/svg/ClipModel.h"

namespace {

// Texts begin to look odd below this part of their size; then they stick out instead.
constexpr double SMALLEST = .35, STEP = .97;

// No word stands alone in the last line when the others are full: the text becomes as narrow as its number of lines allows.
svg::Letters evenLines(const svg::Font& font, std::string_view words, svg::Letters letters) {
    const int lines = letters.lines();
    double narrow = letters.width() / 2, wide = letters.width();
    // Halves the range six times. For a width of 200 it looks between 100 and 200, begins with 150
    // and ends with a range of about 1.6. letters keeps the last try that fitted, or stays as it
    // came.
    for (int tries = 0; tries < 6; tries++) {
        const double middle = (narrow + wide) / 2;
        svg::Letters tried(font, words, middle);
        const bool fits = tried.lines() == lines && tried.width() <= middle + 1;
        if (fits) letters = std::move(tried);
        (fits ? wide : narrow) = middle;
    }
    return letters;
}

// Of a text that is missing. Nothing has to follow its words, so that they are never laid out.
Ref<const svg::TextModel> missing() {
    auto model = std::make_shared<svg::TextModel>();
    model->hasBox = true;
    return model;
}

// What stands for one letter in markup, and how much of it was read.
std::pair<std::string_view, size_t> entity(std::string_view text) {
    static constexpr std::pair<std::string_view, std::string_view> ALL[] = {{"&lt;", "<"},    {"&gt;", ">"},  {"&amp;", "&"},
                                                                            {"&quot;", "\""}, {"&#39;", "'"}, {"&apos;", "'"}};
    for (const auto& [code, letter] : ALL) {
        if (text.starts_with(code)) return {letter, code.size()};
    }
    return {text.substr(0, 1), 1};
}

std::string plain(std::string_view markup) {
    std::string words;
    bool begins = true;  // blanks at the ends of lines would move centred words
    const auto breakLine = [&] {
        while (words.ends_with(' ')) words.pop_back();
        words += '\n';
        begins = true;
    };
    for (size_t at = 0; at < markup.size();) {
        // A "<" before a blank or a digit is an ordinary letter, as in "3 < 5", and so is one that
        // no ">" follows.
        const bool isTag = markup[at] == '<' && at + 1 < markup.size() &&
                           (std::isalpha(static_cast<unsigned char>(markup[at + 1])) || markup[at + 1] == '/');
        const size_t end = isTag ? markup.find('>', at) : std::string_view::npos;
        if (end != std::string_view::npos) {
            if (Text::lower(markup.substr(at + 1, 2)) == "br") breakLine();
            at = end + 1;
            continue;
        }
        const auto [letter, length] = entity(markup.substr(at));
        if (letter != " " || !begins) words += letter;
        begins = begins && letter == " ";
        // Goes past the whole code, so that the letter it gave isn't read again as the start of
        // another code or a tag.
        at += length;
    }
    return words;
}

}

// hasRoomForTwo reads model, size and boxHeight, so wraps has to stay declared after them in the
// class.
ClipText::ClipText(Ref<const svg::TextModel> given)
    : model(given ? std::move(given) : missing()),
      words(model->words),
      size(model->font.size),
      boxWidth(model->width),
      boxHeight(model->height),
      wraps(hasRoomForTwo()) {}

bool ClipText::hasRoomForTwo() const { return model->hasBox && boxHeight >= 2 * model->lineHeight * size; }

void ClipText::setText(std::string_view plain) {
    words = plain;
    changed();
}

void ClipText::setMarkup(std::string_view text) { setText(plain(text)); }

void ClipText::setColor(uint32_t wanted) {
    color = wanted;
    // A colour doesn't change the measure of the words, so the box has nothing to follow.
    laid.reset();
}

void ClipText::setOutline(uint32_t wanted, double reach) {
    outline = wanted;
    outlineReach = reach;
    laid.reset();
}

void ClipText::setSize(double wanted) {
    size = wanted;
    changed();
}

void ClipText::setAutoSize(AutoSize mode) {
    autoSize = mode;
    changed();
}

void ClipText::setWidth(double width) {
    // The width includes the scale and the box doesn't: 200 at a scaleX of 2 or -2 makes a box of
    // 100.
    boxWidth = scaleX != 0 ? width / std::abs(scaleX) : width;
    changed();
}

void ClipText::setHeight(double height) {
    boxHeight = scaleY != 0 ? height / std::abs(scaleY) : height;
    wraps = hasRoomForTwo();
    changed();
}

double ClipText::textWidth() const { return layout().width; }
double ClipText::textHeight() const { return layout().height; }
bool ClipText::isShrunk() const { return layout().size < size; }
bool ClipText::hasAllLetters() const { return layout().hasAllLetters; }

// Lets the box follow the words, about the point that stays.
void ClipText::changed() {
    laid.reset();
    if (autoSize == none && model->hasBox) return;
    const auto [art, width, height, used, complete] = layout();
    const double stays = autoSize == left ? 0 : autoSize == center ? .5 : model->anchor;
    if (!wraps) {
        // With a box of 100 and words of 60, centred, x grows by 20 and the middle stays. An empty
        // text makes the box 0 wide, and the next text widens it about the same point.
        x += (boxWidth - width) * stays * scaleX;
        boxWidth = width;
    }
    y += (boxHeight - height) / 2 * scaleY;
    // wraps isn't worked out again here: a box that has shrunk to one line must still break longer
    // words later.
    boxHeight = height;
    // The shape was placed by the old box.
    laid.reset();
}

const ClipText::Layout& ClipText::layout() const {
    if (laid) return *laid;
    laid = Layout();
    laid->size = size;
    if (words.empty()) return *laid;

    svg::Font font = model->font;
    const double smallest = size * SMALLEST, leading = model->lineHeight;
    const bool isBound = autoSize == none && model->hasBox;
    std::optional<svg::Letters> letters;
    // Each step takes 3% off. For a single line the jump below takes many at once: 150 wide in a
    // box of 100, it goes down 13 steps, and the loop's own step makes 14, which gives about 98.
    for (font.size = size;; font.size *= STEP) {
        letters.emplace(font, words, wraps ? boxWidth : 0);
        // Two lines of size 20 with a leading of 1.2 are 24 + 16 = 40 high. A single line isn't
        // turned down for its height.
        const double across = letters->width(), down = (letters->lines() - 1) * leading * font.size + .8 * font.size;
        const bool fits = across <= boxWidth + 1 && (letters->lines() == 1 || down <= boxHeight);
        if (!isBound || fits || font.size <= smallest) break;
        // A single line shrinks with its letters: no need to try every step.
        if (!wraps && across > boxWidth)
            font.size = std::max(smallest, font.size * std::pow(STEP, std::floor(std::log(boxWidth / across) / std::log(STEP))));
    }
    const int lines = letters->lines();
    if (wraps && lines > 1) letters.emplace(evenLines(font, words, std::move(*letters)));
    laid->size = font.size;
    laid->width = letters->width();
    laid->height = lines * leading * font.size;
    laid->hasAllLetters = !letters->isForeign;

    // The middle of the words stays where the artist put it in the box.
    const double anchorX = model->anchorX + (boxWidth - model->width) * model->anchor;
    // Letters shrunk from 20 to 10 get a baseline 3.5 higher.
    const double middle = model->baseline + (boxHeight - model->height) / 2 - .35 * (model->font.size - font.size);
    svg::Path path;
    for (int i = 0; i < lines; i++) {
        // Of two lines one goes half a line up and the other half a line down. The division has to
        // be by 2. and not by 2, or the half would be lost.
        path.append(letters->path(i), {anchorX - letters->width(i) * model->anchor, middle + leading * font.size * (i - (lines - 1) / 2.)});
    }
    svg::Brush brush = model->brush;
    if (color) brush.fill = {*color, nullptr};
    brush.pen.width *= font.size / model->font.size;
    if (outline) {
        brush.stroke = {*outline, nullptr};
        // A pen runs along the middle of its path, so half of its width lies beyond the letter: a
        // reach of 3 needs 6.
        brush.pen.width = 2 * outlineReach;
        brush.pen.join = CAIRO_LINE_JOIN_ROUND;
        brush.strokeFirst = true;
    }
    laid->art = std::make_shared<svg::Art>(std::move(path), brush);
    return *laid;
}

const Ref<const svg::Art>& ClipText::art() const { return layout().art; }
