#pragma once
#include <map>

#include "meta/map/section/SectionModel.h"

class Container;
class MobileMapCamera;
class SectionsView;

// Knows the sections of the map, and shows them.
class SectionController : public Owner {
public:
    static SectionController& getInstance() { return single<SectionController>(); }

    Ref<SectionsView> view;  // while the map is shown

    // The record of a section, and with it those of its levels.
    const SectionModel& getSection(int id);

    // Tries the section's file again, after it couldn't be read.
    const SectionModel& readSection(int id);

    // Shows the map around the player, who can move it.
    void show(const Ref<Container>& layer);
    void destroy();

private:
    Ref<MobileMapCamera> camera;  // of the view
    std::map<int, SectionModel> sections;
};
