#pragma once
#include "engine/window/ButtonObject.h"
#include "runtime/vector/Clip.h"

// The panel under the windows before and after a level, where friends' points stand. Who has no friends here yet gets a button to find
// some.
class RankingPanel : public Owner {
public:
    RankingPanel(bool isBoss, double scale);
    void build();

    const Ref<Container> sprite = make<Container>();  // its owner places it

    // The panel falls into its place from behind the window above it, and goes up there again.
    void dropIn(double delay);
    void rise();

    void destroy();

private:
    void draw(bool isLoading);
    void createFacebookConnect();
    void destroyFacebookConnect();
    void addPrize();
    void connect();

    const double scale;
    const Ref<Clip> content;
    Ref<Image> image, prize;
    Ref<ButtonObject> facebookConnect;
};
