#pragma once
#include "meta/ui/MobileUserInterfaceSettingsView.h"
#include "meta/ui/MobileUserInterfaceTimerObject.h"

struct HeartEvent;

// What lies around the screens: lives and gold in a bar at the top, the button for the settings at the bottom.
class MobileUserInterfaceView : public Owner {
public:
    void build();

    const Ref<Container> sprite = make<Container>();  // the bar; windows stand below it
    Ref<Button> mobileSettingsButton;                 // one of the two is there: this one, or the one that closes the sheet
    Ref<Button> mobileSettingsSelectButton;
    Ref<MobileUserInterfaceSettingsView> settingsContainer;
    Ref<Button> mobileInboxButton;  // above the settings; none while there is nothing to read

    // The bar slides in from above, and away again.
    void show();
    void hide();
    void initGame();  // removes the bar at once, for a level
    void endGame();   // puts it back above everything else on its layer, where show() slides it in

    // Gold and lives as the player has them, without counting.
    void refreshData();
    void refreshLanguage();

    // Opens the settings, or closes them. Only a touch makes the sound of a click.
    void onTriggeredSettings(bool byTouch = false);
    void hideSettings();
    void changeSettingsButtonVisibility(bool visible);
    void setSettingsPosition(bool hasBanner = false);
    // The settings button above everything else on its layer, unless a level has just ended.
    void setIndex();
    // The same for a lesson: an open sheet closes.
    void refreshSettingsIndex();

    // Updates the inbox button, which is shown only on the map, and not under a window.
    void checkInbox();
    void openInbox();

    void onClickHeart();
    void onClickGold();
    // The lives have become infinite. This bar has no sign for that: it only closes the store.
    void checkInfiniteLives();
    bool canShowInviteModal = false;  // the lives window was last closed without a purchase; never read

private:
    Ref<Container> createHearts();
    Ref<Container> createCoins();
    void createSettings();
    void onClickInbox();
    void onRemoveInboxEntry();
    void onHeartModalClose(const HeartEvent& event);
    void onTap(Container& group, void (MobileUserInterfaceView::*action)());

    bool isWanted = true;  // it is there, or on its way in
    Ref<MobileUserInterfaceAtributeObject> gold;
    Ref<MobileUserInterfaceTimerObject> hearts;
};
