#pragma once
#include <vector>

#include "meta/map/section/SectionManager.h"
#include "meta/map/section/SectionModel.h"

class Clip;
class Container;
class LevelButtonView;
class SectionComingSoonView;

// A section of the map for the mouse: its picture, its ten levels, and the owl that guards the last of them until it is won.
class SectionView : public Owner {
public:
    SectionView(Container& map, const SectionModel& model);
    void build();
    void destroy();

    const SectionModel model;
    const Ref<Clip> content;
    std::vector<Ref<LevelButtonView>> vLevelButton;
    Ref<SectionComingSoonView> comingSoon;  // above the last section

private:
    void loadResource();
    void onContentLoaderComplete(const SectionManager::Picture& bands);
    void manageBoss();
};
