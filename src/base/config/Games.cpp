/*
 * Ties the advertising of the sibling games to one setting, the cross-promotion link: isPromoted()
 * asks for it, and openLink() builds its address from it.
 */
#include "base/config/Games.h"

#include "base/config/FeatureUtil.h"
#include "engine/device/Settings.h"
#include "runtime/core/Text.h"
#include "runtime/device/Device.h"

bool Games::isPromoted() { return FeatureUtil::isFeatureActive(FeatureUtil::CROSSPROMOTION) && !Settings::crossPromotionLink.empty(); }

// Doesn't test the link itself; with an empty one the address would begin at "?pid=", so ask
// isPromoted() first.
void Games::openLink(std::string_view campaign) {
    Device::openLink(Text::join(Settings::crossPromotionLink, "?pid=Runemeadow&c=", campaign));
}
