#pragma once
#include "runtime/vector/Clip.h"

// A frame on the map with somebody's photo, as soon as that has been fetched.
class BasicLevelPic : public Owner {
public:
    BasicLevelPic(std::string_view frame, std::string url);
    void build();
    virtual void destroy() { end(); }

protected:
    // The frame looks different now.
    virtual void redraw() = 0;
    Ref<Texture> draw();

    const Ref<Clip> content;

private:
    const std::string url;
};
