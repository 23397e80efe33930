#pragma once
#include <string_view>
#include <vector>

#include "runtime/display/Geometry.h"
#include "runtime/time/Calls.h"

class Container;
class PowerItemView;

// The panel of the powers for the mouse: a column with a button for each of the six that the player has got to.
class PowersView : public Owner {
public:
    static constexpr double DELAY = 10000;  // milliseconds

    PowersView(Container& page, Point place);
    void build();
    void hide() { idle.cancel(); }
    void destroy();

    PowerItemView* getPowerItemViewByName(std::string_view name) const;
    // Counts and prices as they are now. Those that have nothing to do on this board take no clicks.
    void refreshItems();
    // The player has done something. With `hasPowers` the first button bounces when nothing more happens.
    void reset();

    const Ref<Container> content;
    std::vector<Ref<PowerItemView>> vPower;
    bool hasPowers = false;

private:
    TimedCall idle;
};
