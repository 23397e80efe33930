#include "base/config/Services.h"

#include "engine/device/Settings.h"
#include "runtime/services/Billing.h"
#include "runtime/services/GamesSignIn.h"
#include "runtime/services/LocalNotices.h"
#include "runtime/services/SocialNetwork.h"

void Services::connect() {
    if (!Settings::socialApplicationId.empty()) SocialNetwork::client = make<SocialNetworkStandIn>();
    if (!Settings::billingPublicKey.empty()) Billing::client = make<BillingStandIn>();
    GamesSignIn::client = make<GamesSignInStandIn>();
    LocalNotices::client = make<LocalNoticesStandIn>();
}
