#pragma once
#include "engine/screen/AbstractScreen.h"
#include "runtime/display/Container.h"
#include "runtime/time/Calls.h"

class QuestButton;

class StoreStarterPackButton;
class DailyChallengeButton;

// The map: land that the player moves with a finger, and buttons around it.
class MobileMapScreen : public AbstractScreen {
public:
    MobileMapScreen();

    static inline bool isEnable = true;   // neither lock holds
    static inline bool isMoving = false;  // by a finger, which doesn't want to press anything

    // The game's own lock on the map or the level: around a banner, a lesson, the end of a level. The last call counts.
    static void disable();
    static void enable();
    // Popup's lock, beside it: nothing takes touches while either holds.
    static void setCovered(bool byWindow);

    Ref<Container> content;  // the land, and the buttons that stand still above it
    Ref<Container> sprite;   // the layer with the sections; none while it isn't shown

    static inline Ref<StoreStarterPackButton> starterPack;  // while a pack is on offer

    void show(Container& parent) override;
    void hide() override { transitionOutComplete(); }
    void destroy() override;

    void createDailyChallenge();  // its button, where there is a challenge
    void createStarterPack();     // the same, where a pack is on offer
    // Makes the quests' button as soon as their list is there.
    void onInitQuest();
    void destroyQuestButton();
    // Clears the map of the top bar, for a picture of it. With `justRemoveEvents` it also takes no touches until enable().
    static void createScreenShot(bool justRemoveEvents = true);

private:
    static void applyLocks();
    void createCrossPromotion();

    static inline bool isDisabled = false, isCovered = false;
    static inline Ref<DailyChallengeButton> dailyChallenge;
    Ref<QuestButton> questButton;
    TimedCall questWait, nextDay;
};
