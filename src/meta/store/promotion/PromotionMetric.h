#pragma once
#include <string_view>

#include "runtime/core/Owner.h"

// Tells the server at which level a promotion was seen, and whether it was then bought.
class PromotionMetric : public Owner {
public:
    void sendShow(int levelNumber) {
        level = levelNumber;
        send(level, "view");
    }
    void sendBuy() {
        if (level != 0) send(level, "buy");
    }

private:
    virtual void send(int level, std::string_view type) = 0;

    int level = 0;
};
