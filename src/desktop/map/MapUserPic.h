#pragma once
#include <string>

#include "runtime/core/Callback.h"
#include "runtime/time/Calls.h"

class Clip;
class Container;
struct Touch;

// The player's picture at the edge of the screen, while the player's level is out of sight. It points there, and a click leads back.
class MapUserPic : public Owner {
public:
    MapUserPic(Container& page, std::string url, Callback onClick);
    void build();
    void destroy();

    void show(double x, bool isAtTop);  // as soon as the photo is there
    void hide();
    void updateX(double x);

    const Ref<Clip> content;

private:
    void onTouch(const Touch& touch);

    const std::string url;
    Callback onClick;
    const Ref<Clip> photo;
    bool hasPhoto = false;
    TimedCall nextTry;
};
