/*
 * Sends each line to one of three outputs, fixed by the first init(). Only the screen needs
 * preparing: its panel is made and put on the stage.
 */
#include "engine/log/Debugger.h"

#include <optional>

#include "engine/log/FirebugLog.h"
#include "engine/log/ScreenDebugView.h"
#include "runtime/display/Stage.h"
#include "runtime/vector/Clip.h"

namespace {
// Empty until init(), which tells "not chosen yet" from a chosen trace.
std::optional<Debugger::Target> chosen;
}

void Debugger::init(Target target) {
    if (chosen) return;
    chosen = target;
    if (target != Target::screen) return;
    ScreenDebugView::create();
    Stage::get().addChild(ScreenDebugView::text);
}

void Debugger::log(const std::string& line) {
    switch (chosen.value_or(Target::trace)) {
        case Target::trace: return trace(line);
        case Target::firebug: return FirebugLog::log(line);
        case Target::screen: return ScreenDebugView::write(line);
    }
}
