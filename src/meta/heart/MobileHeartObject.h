#pragma once
#include "meta/heart/HeartObject.h"
#include "runtime/display/Button.h"

// The same heart where only a picture of its clip is seen: the taps come from that picture's button.
class MobileHeartObject : public HeartObject {
public:
    MobileHeartObject(Ref<Button> button, Ref<Clip> content, Ref<FriendModel> model, Callback onChange = {})
        : HeartObject(std::move(content), std::move(model), false, std::move(onChange)), button(std::move(button)) {}

private:
    void addEvents() override { button->onTrigger.add({this, &MobileHeartObject::onTrigger}); }
    void removeEvents() override { button->onTrigger.remove({this, &MobileHeartObject::onTrigger}); }
    void onTrigger();

    const Ref<Button> button;
};
