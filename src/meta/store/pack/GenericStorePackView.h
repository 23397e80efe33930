#pragma once
#include "meta/store/pack/StorePackView.h"

class PackCountdown;

// The window of a pack that is offered for a time: the super, champions, Valentine's or spring pack. It closes when the time is up.
class GenericStorePackView : public StorePackView {
public:
    // What tells the four apart.
    struct Offer {
        std::string_view type;     // of Transaction
        std::string_view context;  // how the reason of its purchase begins
        std::string_view title;    // of LanguageKey
        std::string_view name;     // in the analytics
        const PackContents::Pack& pack;
        int scene;  // frame of the picture
    };
    // As PackUtil has it; none for the starter pack.
    static const Offer* findOffer();

    explicit GenericStorePackView(const Offer& offer) : StorePackView("mcGenericPack", offer.name), offer(offer) {}
    void build();

private:
    void setContents();
    void onClickBuy() override;
    void onTimeUp();
    int getSecondsLeft() const override;
    void destroy() override;

    const Offer& offer;
    Ref<PackCountdown> countdown;
};
