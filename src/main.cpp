#include <iostream>

#include "app/MainAndroid.h"
#include "config/Services.h"
#include "config/Settings.h"
#include "runtime/audio/Mixer.h"
#include "runtime/device/Device.h"
#include "runtime/display/Png.h"
#include "runtime/gpu/Window.h"
#include "runtime/storage/Files.h"
#include "runtime/time/Steps.h"

int main(int count, char** words) try {
    if (!Settings::read(count, words)) return 0;
    Services::connect();
    Window window({"Runemeadow", Png::readFile(Files::package / "icon.png").value_or(Bitmap()), Settings::width, Settings::height,
                   Settings::dotsPerInch});
    Mixer::open(Files::package / "sound");
    if (!Settings::link.empty()) Steps::answer([] { Device::onLink.call(Settings::link); });
    const auto game = make<MainAndroid>();
    window.run();
} catch (const std::exception& error) {
    std::cerr << error.what() << "\n";
    return 1;
}
