#pragma once
#include <string>
#include <vector>

#include "runtime/core/Callback.h"

class Clip;
class Popup;
class UserInterfaceDescription;

// What the two windows about overtaking share: the player and a friend on a podium, and a button that offers a post about it.
class FriendPassView : public Owner {
public:
    void hide();

protected:
    // The names under which a window's clip, pictures and events go.
    struct Kind {
        std::string_view clip, greenPicture, redPicture;
        std::string_view page, category, shareType, share;
    };
    struct Side {
        std::string name, facebookId, bigPic;
    };

    FriendPassView(const Kind& kind, int level, Callback onClosed);

    // Opens the window, once the texts of its own kind are in `content`.
    void show(const Side& player, const Side& other, int friendsPassed);
    virtual void post() = 0;
    virtual void destroy();

    const Ref<Clip> content;
    const int level;

private:
    void addSide(std::string_view child, std::string_view picturePrefix, const Side& side);
    void onClickClose();
    void onClickNotify();
    void track(std::string_view action) const;

    const Kind& kind;
    const Callback onClosed;
    Ref<Popup> popup;
    std::vector<Ref<UserInterfaceDescription>> descriptions;
};
