/*
 * Gives each window a name and a function that makes it, so that a caller can open it without
 * playing towards it. Windows that take a parent get the stage's classic container, looked up when
 * the function runs.
 */
#include "tests/support/Windows.h"

#include "engine/loading/ConnectionErrorView.h"
#include "engine/loading/DataLoaderView.h"
#include "engine/loading/GameLoaderView.h"
#include "engine/loading/PondwickLogoView.h"
#include "engine/loading/PreloaderView.h"
#include "engine/loading/UpdateAppView.h"
#include "game/level/flow/LevelQuitView.h"
#include "runtime/display/Stage.h"

static Container& classic() { return *Stage::get().classic; }

const std::vector<NamedWindow>& allWindows() {
    // Made at the first call and kept, so the returned reference stays valid.
    static const std::vector<NamedWindow> windows = {
        {"logo", [] { return make<PondwickLogoView>(classic()); }},
        {"preloader",
         [] {
             const auto view = make<PreloaderView>(classic());
             view->updateBar(2);
             return view;
         }},
        {"tips", [] { return make<GameLoaderView>(classic()); }},
        {"loading",
         [] {
             // This view gets its parent from create(), not from its constructor.
             const auto view = make<DataLoaderView>();
             view->create(classic());
             return view;
         }},
        {"connection", [] { return make<ConnectionErrorView>(true); }},
        {"update", [] { return make<UpdateAppView>(true); }},
        {"quit", [] { return make<LevelQuitView>(true); }},
    };
    return windows;
}
