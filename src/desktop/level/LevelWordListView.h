#pragma once
#include <string_view>
#include <vector>

#include "runtime/core/Owner.h"

class Clip;
class Container;

// The words that have been found in a level, the newest first.
class LevelWordListView {
public:
    explicit LevelWordListView(Container* parent = nullptr);
    void destroy();

    void addWord(std::string_view word);
    bool isWordAlreadyInUse(std::string_view word) const;
    void destroyItems();

    const Ref<Container> black;  // the panel; hidden at first
    std::vector<Ref<Clip>> list;

private:
    const Ref<Clip> content;  // its header
};
