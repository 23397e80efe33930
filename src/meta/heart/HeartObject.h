#pragma once
#include <string_view>

#include "runtime/core/Callback.h"

class ClassicButton;
class Clip;
class UserInterfaceDescription;
struct FriendModel;
struct GiftEvent;

// The heart on a friend's picture. One tap sends them a life, or an invitation when they don't play; then it is grey.
class HeartObject : public Owner {
public:
    // `content` has two frames: can send, and sent. With `useButton` only its child "$heart" takes clicks. `onChange` is called when the
    // frame has changed, also because of another heart for the same friend: for an owner who shows a picture of the clip.
    HeartObject(Ref<Clip> content, Ref<FriendModel> model, bool useButton = true, Callback onChange = {});
    void build();
    void destroy();

    const Ref<Clip> content;
    const Ref<FriendModel> model;
    Ref<UserInterfaceDescription> description;  // the friend's name, while the heart can send
    Ref<ClassicButton> sendButton;              // while it can send

    void onClick();
    void highlight();
    void lowlight();
    // Tells everybody that this friend is served.
    void markAsSent();

protected:
    virtual void addEvents();
    virtual void removeEvents();

private:
    void refresh();
    void onGift(const GiftEvent& event);

    const bool useButton;
    Callback onChange;
    std::string_view origin;  // where it stands, for the analytics
};
