#include "meta/heart/HeartTimer.h"

#include "meta/ui/MobileUserInterfaceView.h"
#include "meta/ui/UserInterfaceController.h"

void HeartTimer::complete(Ref<TimerObject> finished) {
    timerObject = std::move(finished);
    if (const auto& bar = UserInterfaceController::getInstance().view) bar->refreshData();
}
