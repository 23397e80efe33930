/*
 * Builds picture addresses; the sized form is the plain one with width and height appended.
 */
#include "base/config/FacebookUtil.h"

#include "base/config/Configuration.h"
#include "engine/device/Settings.h"
#include "runtime/core/Text.h"

std::string FacebookUtil::getPicURL(std::string_view id, int width, int height) {
    if (width > 0 && height > 0) return getPicURLWithSize(id, width, height);
    return Text::join(addressOf(Settings::socialPictureHost, Configuration::environment()), "/", id, "/picture");
}

std::string FacebookUtil::getPicURLWithSize(std::string_view id, int width, int height) {
    // Without sizes getPicURL() takes its plain branch, so the two don't call each other
    // endlessly.
    return Text::join(getPicURL(id), "?width=", width, "&height=", height);
}
