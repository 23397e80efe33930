#pragma once
#include <string_view>

#include "desktop/bar/UserInterfaceObject.h"
#include "runtime/vector/Clip.h"

// The switch for the music or for the sounds.
class UserInterfaceSoundObject : public UserInterfaceObject {
public:
    // `kind` is of SoundType. The clip's first frame is on, its second off.
    UserInterfaceSoundObject(Clip& clip, std::string_view kind) : UserInterfaceObject(clip, {}), kind(kind) {}
    void build();

private:
    bool isOn() const;
    void flip();
    void refresh();

    const std::string_view kind;
};
