#pragma once
#include "runtime/display/Container.h"

// Something to look at in the middle of a place whose content is being loaded.
class ContentLoaderView {
public:
    ContentLoaderView(const Ref<DisplayObject>& object, Container& parent);
    void destroy();

private:
    Ref<DisplayObject> object;
};
