/*
 * Puts questions to the player one at a time. open() queues a sheet, appear() builds it and puts
 * it on the stage, and a button or the back key leads to close(), which has the next one appear
 * and passes on the answer. A sheet stays at the front of the queue until it closes, which is how
 * open() knows whether to wait.
 */
#include "standin/SystemSheet.h"

#include <deque>

#include "runtime/device/Device.h"
#include "runtime/display/Quad.h"
#include "runtime/display/Stage.h"
#include "runtime/time/Steps.h"
#include "runtime/vector/Clip.h"
#include "runtime/vector/ClipLibrary.h"
#include "runtime/vector/ClipText.h"
#include "standin/Content.h"

namespace {

constexpr size_t LONGEST_DETAIL = 200;  // letters

// The first is open, or about to be.
std::deque<Ref<SystemSheet>>& waiting() { return single<std::deque<Ref<SystemSheet>>>(); }

}

void SystemSheet::open(std::string kind, std::string detail, CallbackWith<bool> then) {
    // The answer is fixed now, so a change of `answer` before the next step does not alter it.
    if (answer != byHand) return Steps::post([then, isAgreed = answer == ok] { then(isAgreed); });
    const auto sheet = make<SystemSheet>(std::move(kind), std::move(detail), std::move(then));
    waiting().push_back(sheet);
    // Only a sheet that finds the queue empty brings itself up; close() does it for the others.
    if (waiting().size() == 1) Steps::post([sheet] { sheet->appear(); });
}

// The front sheet has no parent until its step has come, and does not count as open before that.
SystemSheet* SystemSheet::current() { return !waiting().empty() && waiting().front()->parent() ? waiting().front().get() : nullptr; }

void SystemSheet::appear() {
    Content content;
    const auto texts = content["sheet"][language()];
    const auto clip = ClipLibrary::app().create("mcSystemSheet");
    clip->text("$title").setText(texts[kind]["title"].toText());
    clip->text("$text").setText(texts[kind]["text"].toText());
    clip->text("$detail.$text").setText(Text::part(detail, 0, LONGEST_DETAIL));
    clip->text("$note").setText(texts["note"].toText());
    clip->text("$ok.$text").setText(texts[kind]["ok"].toText(texts["ok"].toText()));
    clip->text("$cancel.$text").setText(texts["cancel"].toText());
    listen(clip->child("$ok"), true);
    listen(clip->child("$cancel"), false);

    auto& stage = Stage::get();
    clip->name = "sheet";
    // At most 9/16 of the area's height: 2560 by 1600 gives a sheet 900 wide, a narrow area its
    // full width.
    clip->setScale(std::min(stage.area.width, stage.area.height * 9 / 16) / clip->width());
    clip->x = (stage.area.width - clip->width()) / 2;
    clip->y = stage.area.height - clip->height();
    addChild(make<Quad>(stage.area, 0, 0.6));
    addChild(clip);
    stage.addChild(refTo(this));

    Device::onBackKey.add({this, [this] { close(false); }});
    Device::onActivate.add({this, &SystemSheet::coverGame});  // the window was minimised, and is back
    coverGame();
}

void SystemSheet::listen(DisplayObject& button, bool agrees) {
    const auto onTouch = [this, &button, agrees](const Touch& touch) {
        // Touching only dims the button. The answer waits for the finger to lift over it, so
        // sliding off first takes the press back.
        const bool isDown = touch.phase == Touch::began || touch.phase == Touch::moved;
        button.alpha = isDown && touch.isOver(button) ? 0.7 : 1;
        if (touch.phase == Touch::ended && touch.isOver(button)) close(agrees);
    };
    button.onTouch.add({this, onTouch});
}

void SystemSheet::coverGame() { Device::onDeactivate.call(); }

void SystemSheet::close(bool isAgreed) {
    // Leaving the stage and the queue may drop the last other references; this one keeps `then`
    // alive until it has been called.
    const auto self = refTo(this);
    destroy();
    waiting().pop_front();
    if (!waiting().empty()) Steps::post([next = waiting().front()] { next->appear(); });
    Device::onActivate.call();
    then(isAgreed);
}
