#pragma once
#include "meta/loading/IDataLoaderView.h"
#include "runtime/core/Owner.h"

// Shows that the game waits for the network, as long as anybody does: each wait begins and ends with a DataLoaderEvent.
class DataLoderController : public Owner {
public:
    static DataLoderController& getInstance() { return single<DataLoderController>(); }
    void init(Container& stage, const Ref<IDataLoaderView>& view);

private:
    void onShow();
    void onDestroy();

    int count = 0;
    Container* stage = nullptr;
    Ref<IDataLoaderView> view;
};
