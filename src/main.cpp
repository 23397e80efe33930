/*
 * Starts the program: it reads the settings, makes sure that only one instance runs, sets up the
 * service clients, and then opens window, sound and game before it enters the window's loop. Each
 * step relies on those before it. Errors thrown on the way end in one handler, which prints them
 * and returns 1.
 */
#include <iostream>

#include "app/MainAndroid.h"
#include "base/config/Servers.h"
#include "base/language/LanguageData.h"
#include "engine/device/Settings.h"
#include "runtime/audio/Mixer.h"
#include "runtime/device/Device.h"
#include "runtime/device/SingleInstance.h"
#include "runtime/display/Png.h"
#include "runtime/gpu/Window.h"
#include "runtime/storage/Files.h"
#include "standin/AmazonStandIn.h"
#include "standin/BillingStandIn.h"
#include "standin/GamesSignInStandIn.h"
#include "standin/LocalCarrier.h"
#include "standin/LocalNoticesStandIn.h"
#include "standin/SocialNetworkStandIn.h"
#include "standin/SystemSheet.h"

namespace {

void fillIn(std::string& setting, const std::string& otherwise) {
    if (setting.empty()) setting = otherwise;
}

// Puts a stand-in behind each outside service, and the local server where the settings name no other.
class StandIns {
public:
    StandIns() {
        fillIn(Settings::person, Person::DEFAULT_NAME);
        // Checked after the default has been filled in, so an empty setting passes through the
        // same test.
        if (!Person::isName(Settings::person)) throw std::runtime_error("--person takes a name of at most 40 letters.");
        GamesSignIn::client = make<GamesSignInStandIn>();
        LocalNotices::client = make<LocalNoticesStandIn>(Settings::reminder);
        // With the network switched off, the clients below are not set and the hosts stay as the
        // settings have them.
        if (Device::network == false) return;

        SystemSheet::answer = SystemSheet::byHand;
        SystemSheet::language = [] { return std::string(LanguageData::LANGUAGE); };
        SocialNetwork::client = make<SocialNetworkStandIn>(Person{Settings::person});
        Billing::client = make<BillingStandIn>();
        AmazonPurchasing::client = make<AmazonStandIn>();
        fillIn(Settings::billingPublicKey, "stand-in");

        // Must come before the next test, which looks at the carrier and the host that are set
        // here.
        if (Settings::apiHost.empty()) {
            Http::carrier = make<LocalCarrier>(Files::storage);
            Settings::apiHost = LocalCarrier::HOST;
        }
        // A server in this process or on this machine needs no outside connection, so the network
        // counts as present. Pictures and assets come from the same host unless the settings name
        // another.
        if (Http::carrier || isOnThisMachine(Settings::apiHost)) {
            Device::network = true;
            fillIn(Settings::assetHost, Settings::apiHost);
            fillIn(Settings::socialPictureHost, Settings::apiHost);
        }
    }

    // The local server's thread ends while all that it uses is still there.
    ~StandIns() { Http::carrier = nullptr; }
};

}

int main(int count, char** words) try {
    if (!Settings::read(count, words)) return 0;
    Files::check();
    const auto run = make<SingleInstance>(Files::storage);
    // A link is handed to the instance that runs already; this one then has nothing left to do.
    if (!Settings::link.empty() && !run->passOn(Settings::link)) throw std::runtime_error("The link could not be passed to the game.");
    if (!run->isAlone()) {
        std::cerr << "Runemeadow is running already.\n";
        // The exit code is 0 if a link was passed on, and 1 if the game was merely started twice.
        return Settings::link.empty();
    }
    // Locals are destroyed in reverse order, so game and window are gone before the carrier is
    // dropped, and the instance lock goes last.
    const StandIns standIns;
    // An icon that can't be read is replaced by an empty bitmap and doesn't stop the start.
    Window window({"Runemeadow", Png::readFile(Files::package / "icon.png").value_or(Bitmap()), Settings::width, Settings::height,
                   Settings::dotsPerInch});
    Mixer::open(Files::package / "sound");
    const auto game = make<MainAndroid>();
    window.run();
} catch (const std::exception& error) {
    std::cerr << error.what() << "\n";
    return 1;
}
