#pragma once
#include <string>

#include "engine/screen/ItemsView.h"
#include "runtime/value/Value.h"

class Clip;
class Popup;
class StoreItemView;
class StorePromotionTag;

// The gold store: six tiles, each a package of gold, or five and the pack that is on offer.
class StoreView : public ItemsView {
public:
    StoreView();

    const Ref<Clip> content;
    std::vector<std::string> arrayA, arrayV, arrayF;  // of each package: gold, price, free gold

    // Before show(). Without a friend who has bought, the window is shorter.
    void showFriendsOrder(const Value& data);
    void show(Container&) override;
    void createItems() override;
    void hide() override;
    void destroy() override;

private:
    Ref<StoreItemView> createPackage(size_t index) const;
    void showTag();

    Ref<Popup> popup;
    Ref<StorePromotionTag> tag;
    bool hasFriends = true;
};
