/*
 * Drags a list of five rows with a simulated finger and then taps a row. The drag itself must
 * trigger no button, and a tap made 0.2 later must already be taken.
 */
#include <gtest/gtest.h>

#include "harness/Finger.h"
#include "meta/ui/DragList.h"
#include "runtime/display/Button.h"
#include "runtime/display/Stage.h"
#include "runtime/time/Steps.h"

TEST(DragList, LetsTheRowThatADragHasBroughtBeTappedAtOnce) {
    Stage::get().area = {0, 0, 480, 800};
    const auto list = make<DragList>(Rect{0, 0, 480, 400}, 1);
    list->addEvents();
    list->setLength(1000);
    Stage::get().gpu->addChild(list->mask);
    std::vector<Ref<Button>> buttons;
    int tapped = -1;
    for (int i = 0; i < 5; i++) {
        const auto row = make<Container>();
        row->y = 60 * i;
        list->container->addChild(row);
        const auto& button = buttons.emplace_back(make<Button>(make<Texture>(480.0, 50.0)));
        // The handler drops triggers while the list counts as dragged, so tapped also shows
        // whether isDragged was cleared in time. i is captured by value because the loop changes
        // it.
        button->onTrigger.add({list, [&, i] {
                                   if (!list->isDragged) tapped = i;
                               }});
        row->addChild(button);
    }
    const Point start = middleOf(*buttons[1]);
    slide(start, {start.x, start.y - 35});
    EXPECT_EQ(tapped, -1);
    Steps::advance(0.2);
    tap(*buttons[2]);
    EXPECT_EQ(tapped, 2);
}
