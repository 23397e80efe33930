#pragma once
#include "runtime/core/Owner.h"

class Container;

// Shows that the game waits. Either call may come several times in a row.
class IDataLoaderView : public Owner {
public:
    virtual void create(Container& container) = 0;
    virtual void destroy() = 0;
};
