#pragma once
#include "engine/loading/IDataLoaderView.h"
#include "runtime/vector/Clip.h"

// "Loading...", above everything else.
class DataLoaderView : public IDataLoaderView {
public:
    explicit DataLoaderView(bool tween = true) : tween(tween) {}

    bool tween;  // whether it fades in

    void create(Container& container) override;
    void destroy() override;

private:
    Ref<Clip> content;  // none while it is hidden
};
