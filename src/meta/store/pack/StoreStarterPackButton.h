#pragma once
#include <string>

#include "runtime/core/Owner.h"

class Clip;

// The map's button for the pack that is on offer. It opens the pack's window, once a run by itself, and goes when the pack is bought.
class StoreStarterPackButton : public Owner {
public:
    StoreStarterPackButton();
    void build();

    // Grants the pack of that type of Transaction.
    static void givePackReward(std::string_view type);
    // Seconds until the offer ends. That of the starter pack never does.
    static int getOfferTime();
    // For a seasonal offer: "12 days left" in the clip's `$timer`, while there are more than two.
    static void showDaysLeft(Clip& clip);

    virtual void show() = 0;
    virtual void hide() = 0;
    virtual void destroy();

    void onClick();

protected:
    static std::string getTitle();

    const Ref<Clip> content;

private:
    void openAutomatically();
};
