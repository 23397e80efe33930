#pragma once
#include "runtime/display/TextField.h"

struct UserInterfaceEvent;

// A number in the top bar. When the game gives something or takes it, it counts there.
class MobileUserInterfaceAtributeObject : public Tweenable {
public:
    MobileUserInterfaceAtributeObject(const Ref<TextField>& value, std::string_view type) : type(type), value(value) {}
    void build();

    const std::string_view type;  // of UserInterfaceType

    // There is so much, and that is shown at once.
    void updateMax(int number);

protected:
    virtual void onUpdateValue(const UserInterfaceEvent& event);
    void countTo(int number);

    int max = 0;

private:
    double get(Prop) const override { return total; }
    void set(Prop, double number) override;

    const Ref<TextField> value;
    double total = 0;  // what the player reads meanwhile
};
