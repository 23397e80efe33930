#include <iostream>

#include "app/MainAndroid.h"
#include "base/config/Services.h"
#include "engine/device/Settings.h"
#include "runtime/audio/Mixer.h"
#include "runtime/device/OnlyRun.h"
#include "runtime/display/Png.h"
#include "runtime/gpu/Window.h"
#include "runtime/storage/Files.h"

int main(int count, char** words) try {
    if (!Settings::read(count, words)) return 0;
    const auto run = make<OnlyRun>(Files::storage);
    if (!Settings::link.empty()) run->passOn(Settings::link);
    if (!run->isAlone()) {
        std::cerr << "Runemeadow is running already.\n";
        return Settings::link.empty();
    }
    Services::connect();
    Window window({"Runemeadow", Png::readFile(Files::package / "icon.png").value_or(Bitmap()), Settings::width, Settings::height,
                   Settings::dotsPerInch});
    Mixer::open(Files::package / "sound");
    const auto game = make<MainAndroid>();
    window.run();
} catch (const std::exception& error) {
    std::cerr << error.what() << "\n";
    return 1;
}
