#include "harness/Modes.h"

const std::vector<NamedMode>& allModes() {
    static const std::vector<NamedMode> modes = {};
    return modes;
}
