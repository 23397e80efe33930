#pragma once
#include "meta/mode/versus/VersusInboxEntryModel.h"
#include "runtime/core/Owner.h"

class Clip;

// A row of the inbox of friend challenges: the title of a group, or one challenge.
class VersusInboxItemView : public Owner {
public:
    explicit VersusInboxItemView(std::string_view title);
    explicit VersusInboxItemView(VersusInboxEntryModel entry);
    void build();

    const Ref<Clip> content;
    Clip* button = nullptr;  // the one that shows, if any

    void onClickPlay();

private:
    const VersusInboxEntryModel entry{};
};
