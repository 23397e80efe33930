#pragma once
#include "meta/loading/IDataLoaderView.h"
#include "runtime/display/Container.h"

// "Loading...", above everything else. No touch gets past it, and no back key.
class DataLoaderView : public IDataLoaderView {
public:
    explicit DataLoaderView(bool tween = true) : tween(tween) {}

    bool tween;  // whether it fades in

    void create(Container& container) override;
    void destroy() override;

private:
    Ref<Container> content;  // none while it is hidden
};
