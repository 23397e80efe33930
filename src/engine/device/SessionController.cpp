/*
 * Makes random UUIDs with GLib, whose string is freed by g_free after it has been copied into the
 * result.
 */
#include "engine/device/SessionController.h"

#include <glib.h>

#include <memory>

#include "runtime/core/Owner.h"

SessionController& SessionController::getInstance() { return single<SessionController>(); }

std::string SessionController::getLocalInstanceId() const {
    const std::unique_ptr<char, decltype(&g_free)> id(g_uuid_string_random(), g_free);
    return id.get();
}
