#pragma once
#include <string>

#include "engine/screen/ItemsView.h"

class Clip;
class GpuObject;
class PackCountdown;

// One tile of the gold store: a package of gold or a pack, and the button that buys it.
class StoreItemView : public ItemView {
public:
    enum Kind { normal, starter, super, champions };

    // `package` counts from 1, in the order of the price list.
    StoreItemView(int package, int quantity, int free, std::string_view price);
    explicit StoreItemView(Kind pack);

    const Kind kind;
    const int amountInt = 0;  // of a package, without its free gold
    const Ref<Clip> content;
    Ref<GpuObject> gpuObject;  // none before it drops

    void showBadge(std::string_view child, std::string_view key);
    // Draws it, and lets it fall to where `content` stands.
    void dropIn(Container& shelf, double scale);
    void destroy() override;

private:
    void createGpuObject(double scale);
    void onClickBuy();

    Ref<PackCountdown> countdown;
};
