#include "meta/loading/DataLoderController.h"

#include "engine/event/DataLoaderEvent.h"
#include "engine/event/EventBroadcaster.h"
#include "runtime/time/Calls.h"

void DataLoderController::init(Container& newStage, const Ref<IDataLoaderView>& newView) {
    stage = &newStage;
    view = newView;
    EventBroadcaster::addEventListener(DataLoaderEvent::SHOW_DATA_LOADER, this, &DataLoderController::onShow);
    EventBroadcaster::addEventListener(DataLoaderEvent::DESTROY_DATA_LOADER, this, &DataLoderController::onDestroy);
}

void DataLoderController::onShow() {
    count++;
    view->create(*stage);
}

// Some end a wait that they never began. When the next one begins at once, the indicator doesn't flicker.
void DataLoderController::onDestroy() {
    count = std::max(count - 1, 0);
    if (count > 0) return;
    delayedCall(0.1, {this, [this] {
                          if (count == 0) view->destroy();
                      }});
}
