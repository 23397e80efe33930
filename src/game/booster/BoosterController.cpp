#include "game/booster/BoosterController.h"

#include "engine/window/GpuObject.h"
#include "game/booster/BoosterItemView.h"
#include "runtime/vector/Clip.h"

void BoosterController::createView(Clip& panel, const LevelModel& level, bool isLost) {
    constexpr double APART = 95;
    const Point first = isLost ? Point{51, 274} : Point{94, 304};
    vItem.clear();
    for (auto* const booster : model.getBoostersByLevel(level)) {
        const auto place = double(vItem.size());
        vItem.push_back(make<BoosterItemView>(*booster, panel, int(place) + 1, first.x + APART * place, first.y));
    }
}

void BoosterController::addEvents(const Ref<GpuObject>& window) {
    for (const auto& item : vItem) {
        window->addEventToButton(item->content->name, {item, [item = item.get(), window] { item->onClick(window); }});
    }
}
