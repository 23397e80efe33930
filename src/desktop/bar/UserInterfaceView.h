#pragma once
#include <vector>

#include "runtime/core/Owner.h"

class Clip;
class Container;
class DailyDealButton;
class LanguageComboBox;
class StorePromotionTag;
class UserInterfaceAtributeObject;
class UserInterfaceObject;
class UserInterfaceTimerObject;

// The top bar for the mouse: lives, gold, friends, offers and letters, and a menu of settings that drops from it.
class UserInterfaceView : public Owner {
public:
    explicit UserInterfaceView(Container& page);
    void build();
    void destroy();

    // It is hidden at first.
    void show();
    void hide();
    void setIndex();  // above everything else on the page

    // In a level the menu has the way out of it.
    void initGame();
    void endGame();

    void refreshData();  // gold and lives as the player has them
    void checkInbox();
    void checkInfiniteLives();

    const Ref<Clip> content;
    Ref<DailyDealButton> dailyButton;  // on the days of the deal

private:
    Ref<UserInterfaceObject> addButton(Clip& clip, void (UserInterfaceView::*onClick)());
    void createCounters();
    void createMenu();
    void createOffers();
    void listenToPage();
    void refreshLanguage();
    void placeMenu(double fromRight, double quitX);
    void liftToggles();
    void closeMenu();
    void onClickSettings();
    void onClickQuit();
    void onClickInvite();
    void onClickInbox();
    void onClickChristmas();
    void onRemoveInboxEntry();

    Ref<Clip> settings, quit, deal;
    Ref<Container> toggles;  // of music and sound: in the menu, and on the stage while that stands open
    Ref<LanguageComboBox> language;
    Ref<StorePromotionTag> promotion;
    Ref<UserInterfaceAtributeObject> gold;
    Ref<UserInterfaceTimerObject> hearts;
    Ref<UserInterfaceObject> inbox;
    std::vector<Ref<UserInterfaceObject>> objects;  // all that can be clicked
};
