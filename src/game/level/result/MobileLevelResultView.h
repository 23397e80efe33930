#pragma once
#include "meta/ui/Popup.h"
#include "runtime/display/MovieClip.h"
#include "runtime/display/TextField.h"

class Clip;
class LevelModel;
class MobileLevelResultStars;
class RankingPanel;

// After a level: stars and points, or what was missing and what may help the next time. From here the player goes to the map or tries
// again.
class MobileLevelResultView : public Tweenable {
public:
    explicit MobileLevelResultView(Ref<LevelModel> level);
    void build();
    void destroy();

    Ref<GpuObject> loseMc;  // after a loss; boosters draw their buttons on it again

private:
    Ref<Image> addPicture(const char* name, double y);
    Ref<Button> addButton(const char* name, double x, double y, void (MobileLevelResultView::*onClick)());
    Ref<TextField> addText(Container& parent, const Rect& box, std::string text, const char* font, double size);
    // A part of a clip, alive, at its place from this point of the window on.
    Ref<MovieClip> play(Clip& part, Point corner, double framesPerSecond);

    void loadRanking();
    void addWin();
    void addScene();
    void addCharacter();
    void addShine();  // behind it
    void celebrate();
    void countUp();
    Ref<Clip> createLosePanel();
    void addLose();
    void setMissingGoals(Clip& clip);

    void onClickContinue();
    void leaveForMap();
    void onClickTryAgain();
    void onClickClose();
    Callback getWayOut();  // for the back key

    // The points as they are counted up.
    double get(Prop) const override { return score; }
    void set(Prop, double value) override;

    const Ref<LevelModel> level;
    const double scale;
    const bool isWin, isBoss, isBigBoss;
    const Ref<Container> container = make<Container>(), effects = make<Container>();
    Ref<Popup> popup;
    Ref<RankingPanel> ranking;
    Ref<MobileLevelResultStars> stars;
    Ref<MovieClip> hero;  // of a win
    Ref<TextField> points;
    double score = 0;
};
