#pragma once
#include <string>

#include "meta/store/pack/PackContents.h"
#include "runtime/core/Owner.h"

class Clip;
class Popup;

// What the windows of all packs share: a row of things with their amounts, the price beside the old one, and the button that buys.
class StorePackView : public Owner {
public:
    void hide();

protected:
    // Frames of a slot's icon.
    enum Item { shuffle = 2, hammer, wand, infiniteLives };

    // `name` is the pack's in the analytics.
    StorePackView(std::string_view clip, std::string_view name);

    void setOffer(std::string_view titleKey, const PackContents::Pack& pack, const std::string& gold);
    void setSlot(int number, Item item, const std::string& amount, const std::string& description);  // from 2; the first is the gold's
    void show();
    void buy(std::string_view type, const std::string& context);

    virtual void onClickBuy() = 0;
    virtual int getSecondsLeft() const { return 0; }
    virtual void destroy() { end(); }

    const Ref<Clip> content;
    Ref<Popup> popup;

private:
    void onClickClose();

    const std::string_view name;
};
