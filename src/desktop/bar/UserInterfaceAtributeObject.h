#pragma once
#include <string_view>

#include "desktop/bar/UserInterfaceObject.h"
#include "engine/device/DeviceUtil.h"
#include "runtime/core/Callback.h"
#include "runtime/vector/Clip.h"

class ClipText;
struct UserInterfaceEvent;

// A number in the bar, and the button that buys more.
class UserInterfaceAtributeObject : public UserInterfaceObject {
public:
    // `type` is of UserInterfaceType.
    UserInterfaceAtributeObject(Clip& button, Callback onClick, ClipText& value, std::string_view type);
    void build();
    void destroy() override;

    // Sets the number and shows it without counting.
    void updateMax(int number);

    bool isAnimated = DeviceUtil::isFullHD || DeviceUtil::isIOS;  // a change is counted up or down

protected:
    virtual void onCount() {}

    int max = 0;

private:
    void onUpdateValue(const UserInterfaceEvent& event);
    double get(Prop) const override { return total; }
    void set(Prop, double number) override;

    const Ref<ClipText> value;
    const std::string_view type;
    double total = 0;  // what the player reads while it counts
};
