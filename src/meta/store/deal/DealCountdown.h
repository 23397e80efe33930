#pragma once
#include "runtime/core/Owner.h"

class ClipText;

// Writes the time until midnight into a text, "2:54:29", every second until it is ended.
class DealCountdown : public Owner {
public:
    explicit DealCountdown(ClipText& text);
    void build() { refresh(); }

private:
    void refresh();

    const Ref<ClipText> text;
};
