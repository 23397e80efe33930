#pragma once
#include "runtime/display/Image.h"
#include "runtime/vector/Clip.h"

// The panel under the windows before and after a level. It is empty until RankingController fills it.
class RankingPanel : public Owner {
public:
    enum class Look {
        guest,    // room for a button
        loading,  // friends are on their way
        nobody,   // has played this level yet
        friends,  // room for their cards
    };

    RankingPanel(bool isBoss, double scale);

    const Ref<Container> sprite = make<Container>();  // its owner places it
    const double scale;

    void createRanking(Look look);
    double height() const { return content->height(); }
    double width() const { return content->width(); }

    // The panel falls into its place from behind the window above it, and goes up there again.
    void dropIn(double delay);
    void rise();

    void destroy();

private:
    const Ref<Clip> content;
    Ref<Image> image;
};
