/*
 * Shows log lines in a panel, the newest at the bottom. create() makes the one panel and starts
 * resetDepth(), which keeps calling itself by a timer; write() and clear() do nothing before that.
 */
#include "engine/log/ScreenDebugView.h"

#include "runtime/core/Log.h"
#include "runtime/time/Calls.h"
#include "runtime/vector/Clip.h"
#include "runtime/vector/ClipLibrary.h"
#include "runtime/vector/ClipText.h"

namespace {

constexpr double MARGIN = 4;

TimedCall nextRaise;

void show(const std::string& lines) {
    auto& field = ScreenDebugView::text->text("$text");
    field.setText(lines);
    field.y = MARGIN;
}

}

void ScreenDebugView::addText(const std::string& line) { trace(line); }

void ScreenDebugView::create() {
    if (text) return;
    text = ClipLibrary::app().create("mcScreenDebug");
    text->touchable = false;
    text->clipRect = text->contents();
    text->text("$text").setAutoSize(ClipText::left);
    clear();
    resetDepth();
}

void ScreenDebugView::write(const std::string& line) {
    if (!text) return;
    const auto& field = text->text("$text");
    show(field.text().empty() ? line : Text::join(field.text(), "\n", line));
    // Drops the oldest line until the text fits between the margins. The last line stays even if
    // it is too high, as there is no line break left to cut at.
    while (field.textHeight() > text->clipRect->height - 2 * MARGIN && field.text().find('\n') != std::string::npos)
        show(field.text().substr(field.text().find('\n') + 1));
}

void ScreenDebugView::clear() {
    if (text) show("");
}

void ScreenDebugView::resetDepth() {
    if (!text) return;
    if (auto* const parent = text->parent()) parent->addChild(text);
    // Without this, each call from elsewhere would start one more chain of timers.
    nextRaise.cancel();
    nextRaise = timeout(1000, {text, &resetDepth});
}
