#pragma once
#include <vector>

#include "engine/screen/AbstractView.h"

// A row of a list.
class ItemView : public Owner {
public:
    virtual void destroy() { end(); }
};

// A window with a list in it.
class ItemsView : public AbstractView {
public:
    std::vector<Ref<ItemView>> vItem;

    virtual void createItems() {}
    void destroy() override {
        for (const auto& item : std::exchange(vItem, {})) item->destroy();
        AbstractView::destroy();
    }
};
