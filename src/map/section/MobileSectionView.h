#pragma once
#include "map/section/MobileLevelButtonView.h"

// A section on the map: its picture and its ten levels. Where the picture can't be had there is a meadow, and a button to try again.
class MobileSectionView : public Owner {
public:
    static constexpr double WIDTH = 760;               // of every section, in units of its picture
    static constexpr double COMING_SOON_HEIGHT = 500;  // of the panel above the last one

    explicit MobileSectionView(const SectionModel& model) : model(model) {}
    void build();

    const SectionModel model;
    const Ref<Container> sprite = make<Container>();
    std::vector<Ref<MobileLevelButtonView>> vLevelButton;
    Ref<Button> reload;  // while the picture can't be had

    double height() const;  // in pixels, without what stands above the last section

    // Building takes several frames, so that the map goes on moving: one button each. False when there is nothing left to do.
    bool buildNext();
    MobileLevelButtonView* getButton(int level) const;  // none before it is built

    void destroy();

private:
    void loadPicture();
    void showPicture();
    void tryAgain();
    void addArrow(const DisplayObject& button);
    void addComingSoon();

    Ref<DisplayObject> ground;
    Ref<Image> arrow;
};
