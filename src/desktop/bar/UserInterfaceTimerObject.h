#pragma once
#include "desktop/bar/UserInterfaceAtributeObject.h"
#include "runtime/core/Callback.h"
#include "runtime/vector/Clip.h"
#include "runtime/vector/ClipText.h"

struct TimerObjectEvent;

// The lives in the bar, with the time until the next one. The game has one countdown for them, which MobileUserInterfaceTimerObject
// runs and credits: this counter shows it.
class UserInterfaceTimerObject : public UserInterfaceAtributeObject {
public:
    // `onRecharge` is called when a life has come back.
    UserInterfaceTimerObject(Clip& button, Callback onClick, ClipText& value, ClipText& timer, Callback onRecharge);
    void build();
    void destroy() override;

    void refreshToMaxTimer();    // "Full", and nothing to buy
    void refreshToBeginTimer();  // the time that is left, and the button

private:
    void onCount() override;
    void onTick(const TimerObjectEvent& event);
    void onComplete(const TimerObjectEvent& event);

    const Ref<ClipText> timer;
    Callback onRecharge;
};
