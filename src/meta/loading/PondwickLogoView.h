#pragma once
#include "runtime/vector/Clip.h"

// The maker's logo: the first thing to be seen.
class PondwickLogoView : public Owner {
public:
    explicit PondwickLogoView(Container& parent);
    void destroy();

private:
    Ref<Clip> content;
};
