/*
 * Counts down to local midnight by rewriting the text and calling itself again a second later.
 */
#include "meta/store/deal/DealCountdown.h"

#include "engine/util/NumberUtil.h"
#include "runtime/core/Text.h"
#include "runtime/time/Calls.h"
#include "runtime/time/LocalTime.h"
#include "runtime/vector/ClipText.h"

DealCountdown::DealCountdown(ClipText& text) : text(refTo(&text)) {}

void DealCountdown::refresh() {
    // At 21:05:30 the parts are 2, 54 and 29; at 23:59:59 all are zero.
    const auto now = LocalTime::now();
    const auto minutes = NumberUtil::getTextByNumber(59 - now.minutes);
    const auto seconds = NumberUtil::getTextByNumber(59 - now.seconds);
    text->setText(Text::join(23 - now.hours, ":", minutes, ":", seconds));
    delayedCall(1, {this, &DealCountdown::refresh});
}
