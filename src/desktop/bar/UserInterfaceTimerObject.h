#pragma once
#include "desktop/bar/UserInterfaceAtributeObject.h"
#include "runtime/core/Callback.h"
#include "runtime/vector/Clip.h"
#include "runtime/vector/ClipText.h"

struct TimerObjectEvent;

// The lives in the bar, with the time until the next one.
class UserInterfaceTimerObject : public UserInterfaceAtributeObject {
public:
    UserInterfaceTimerObject(Clip& button, Callback onClick, ClipText& value, ClipText& timer);
    void build();
    void destroy() override;

    void refreshToMaxTimer();    // "Full", and nothing to buy
    void refreshToBeginTimer();  // the time that is left, and the button

private:
    void onCount() override;
    void onTick(const TimerObjectEvent& event);

    const Ref<ClipText> timer;
};
