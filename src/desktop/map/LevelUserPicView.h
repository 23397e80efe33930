#pragma once
#include <string>

#include "runtime/core/Callback.h"
#include "runtime/display/Geometry.h"

class Clip;
class Container;

// The player's picture beside a level.
class LevelUserPicView : public Owner {
public:
    LevelUserPicView(Container& parent, std::string url);
    void build();
    void destroy();

    // At once; with a callback it glides there first.
    void refreshPosition(Point place, const Callback& onArrival = {});
    void refreshIndex();  // above all sections

    const Ref<Clip> content;

private:
    const std::string url;
};
