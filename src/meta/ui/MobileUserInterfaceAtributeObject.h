#pragma once
#include "runtime/display/TextField.h"

struct UserInterfaceEvent;

// A number in the top bar. When the game gives or takes something, the number counts up or down.
class MobileUserInterfaceAtributeObject : public Tweenable {
public:
    MobileUserInterfaceAtributeObject(const Ref<TextField>& value, std::string_view type) : type(type), value(value) {}
    void build();

    const std::string_view type;  // of UserInterfaceType

    // Sets the number and shows it without counting.
    void updateMax(int number);

protected:
    virtual void onUpdateValue(const UserInterfaceEvent& event);
    void countTo(int number);

    int max = 0;

private:
    double get(Prop) const override { return total; }
    void set(Prop, double number) override;

    const Ref<TextField> value;
    double total = 0;  // what the player reads while it counts
};
