#pragma once
#include "runtime/display/Container.h"

// What lies below the classic layer: the screens, and the windows above them.
class GpuRoot : public Container {
public:
    void build();

    const Ref<Container> container = make<Container>(), front = make<Container>();
};
