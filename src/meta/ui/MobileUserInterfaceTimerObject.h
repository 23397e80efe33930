#pragma once
#include "meta/ui/MobileUserInterfaceAtributeObject.h"
#include "runtime/display/Button.h"

struct TimerObjectEvent;

// The player's lives in the top bar, with the time until the next one. During a level it stands one higher than the profile, for the
// level's own life comes back with a win.
class MobileUserInterfaceTimerObject : public MobileUserInterfaceAtributeObject {
public:
    MobileUserInterfaceTimerObject(const Ref<Button>& buttonEnable, const Ref<DisplayObject>& buttonDisable, const Ref<TextField>& value,
                                   const Ref<TextField>& timer);
    void build();

    // As the profile has it.
    void refresh();

private:
    void onUpdateValue(const UserInterfaceEvent& event) override;
    void onTick(const TimerObjectEvent& event);
    void refreshButton();
    void updateText();

    const Ref<Button> buttonEnable;
    const Ref<DisplayObject> buttonDisable;
    const Ref<TextField> timer;
};
