#pragma once
#include <optional>

#include "meta/store/transaction/TransactionOptionsModel.h"
#include "runtime/core/Callback.h"

struct TransactionEvent;

// Stands between everybody who wants to pay and the phone's store, one transaction at a time. A product is bought at once; who is short of
// gold is led into the gold store, whose tiles ask again. It credits the gold that was bought, and spends gold only for lives.
class TransactionController : public Owner {
public:
    static TransactionController& getInstance() { return single<TransactionController>(); }

    static inline bool OPEN_AUTOMATIC = false;  // a request for gold buys it without opening the store

    Ref<TransactionOptionsModel> model;  // none until it is needed, and after the language has changed
    std::optional<TransactionOptionModel> currentTransactionPackage;

    void init();
    void loadStoreData(const Callback& callback = {});  // calls back before it returns

    // From the hand-over to the phone's store until the answer goes out. Requests are ignored meanwhile.
    bool isBusy() const { return isUnderWay; }

private:
    void onTransactionRequest(const TransactionEvent& event);
    void onLanguageChange();
    void openStore(const TransactionEvent& event);
    void requestPurchaseDialog();
    void findReason();
    std::string getReason() const { return _transactionOrigin + _transactionOriginComplement; }
    bool buyHearts();

    void callPurchase();
    std::string getProductSku() const;
    void callMobilePurchase(const std::string& sku);
    void onMobileAnswer(const TransactionEvent& event);
    void manageTransactionFinishedSuccess();
    void manageTransactionFinishedError();
    void onSyncComplete();
    void complete(const TransactionOptionModel& package, bool isProduct);
    void markDelivered(const TransactionOptionModel& package);

    std::string _transactionOrigin, _transactionOriginComplement;  // "power", "_power_hammer_22"
    std::string _currentTransactionType;
    int _currentTransactionValue = 0;
    bool isUnderWay = false;
    bool isPromoted = false;  // it began during the promotion, which may end while the player pays
};
