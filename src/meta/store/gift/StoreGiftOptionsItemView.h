#pragma once
#include "runtime/core/Owner.h"
#include "runtime/display/Geometry.h"

class ClassicButton;
class Container;
struct StoreGiftPackage;
struct TransactionEvent;

// One package with its price. What is bought here is sent also when the window has closed meanwhile.
class StoreGiftOptionsItemView : public Owner {
public:
    StoreGiftOptionsItemView(Container& parent, const StoreGiftPackage& package, Point place)
        : parent(parent), package(package), place(place) {}
    void build();
    void destroy();

private:
    void onClickBuy();
    void onOutcome(const TransactionEvent& event);

    Container& parent;
    const StoreGiftPackage& package;
    const Point place;
    Ref<ClassicButton> button;  // none once the window has gone
};
