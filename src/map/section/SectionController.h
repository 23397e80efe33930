#pragma once
#include <map>

#include "map/section/SectionModel.h"

class Container;
class SectionsView;

// Knows the sections of the map, and shows them.
class SectionController : public Owner {
public:
    static SectionController& getInstance() { return single<SectionController>(); }

    Ref<SectionsView> view;  // while the map is shown

    // The record of a section, and with it those of its levels. Without its file it has no levels.
    const SectionModel& getSection(int id);

    // Shows the map around the player's section.
    void show(const Ref<Container>& layer, int section);
    void destroy();

private:
    std::map<int, SectionModel> sections;
};
