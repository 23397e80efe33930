#pragma once
#include "game/power/PowersModel.h"
#include "runtime/time/Calls.h"

class MobilePowerAsset;
class MobilePowerConfirmationView;
class MobilePowersView;
struct PowerPromotionEvent;
class TransactionRequest;

// The powers in a level. The player chooses one in the bar below the board; it acts at once, or is aimed and confirmed. It is paid for with
// one that the player owns, or with gold.
class PowersController : public Owner {
public:
    static PowersController& getInstance() { return single<PowersController>(); }

    PowersModel model;
    Ref<MobilePowersView> view;  // the bar; none between levels, and for a player who is in the first
    std::string_view taught;     // by a lesson of this level: its next use costs nothing. Empty when there is none

    void setPowers();       // for each play, and on the map: then the player owns some
    void init();            // shows the bar
    void updatePowers();    // and shows it anew, after a purchase
    void refreshItems();    // after each move
    void refreshAmounts();  // when the account's inventory has come
    void destroy();         // the board goes

    bool needToBuyPower(std::string_view id);
    // Opens the store for the gold that is missing. `then` hears whether it came before the store was closed.
    void buyCoinsToUsePower(std::string_view id, const CallbackWith<bool>& then);

    void selectPower(std::string_view id);
    bool isAiming() { return model.getSelectedPower(); }       // then the board takes no words
    bool canAim() const { return confirmation != nullptr; }    // until OK: a finger that is already at the next word changes nothing
    void confirm();                                            // OK, where it is aimed
    void executeSelectedPower(PieceView* piece);               // and lets it go, also when it strikes in vain
    bool executePower(PieceView* piece, std::string_view id);  // neither chosen nor paid for
    // False when none was being aimed.
    bool cancelPowers();

private:
    void watch();
    void use();
    void pay(PowerModel& power);
    void refreshButton(std::string_view id);
    void letGo();
    void onPromotionPowerSelected(const PowerPromotionEvent& event);

    Ref<MobilePowerAsset> cursor;
    Ref<MobilePowerConfirmationView> confirmation;
    TimedCall nextWatch, nextUse;
    Ref<TransactionRequest> request;  // for gold that is missing
};
