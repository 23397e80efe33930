#pragma once
#include "meta/map/section/MobileLevelButtonView.h"
#include "meta/map/section/SectionManager.h"
#include "runtime/time/Calls.h"

// A section on the map: its picture and its ten levels. Where the picture can't be had there is a meadow with stepping stones, and a
// button to try again.
class MobileSectionView : public Owner {
public:
    static constexpr double COMING_SOON_HEIGHT = 500;  // of the panel above the last one, in units of the map

    explicit MobileSectionView(const SectionModel& model) : model(model) {}
    void build();

    const SectionModel model;
    const Ref<Container> sprite = make<Container>();
    std::vector<Ref<MobileLevelButtonView>> vLevelButton;
    Ref<Container> picture;  // none before it is there
    Ref<Button> reload;      // while it can't be had
    Ref<Image> comingSoon;   // above the last section

    // Building takes several frames, so that the map goes on moving: one button and one band of the picture each time. False when there is
    // nothing left to do.
    bool buildNext();
    // All that is left to do, for it is seen.
    void complete();

    MobileLevelButtonView* getButton(int level) const;  // none before it is built

    void destroy();

private:
    void loadPicture();
    void onPicture(const SectionManager::Picture& bands);
    bool showBand();
    bool addButton();
    void showMeadow();
    void offerReload();
    void onReload();
    void tryAgain();
    void drawComingSoon();

    Ref<Container> meadow;
    TimedCall patience;  // with the picture that is on its way
};
