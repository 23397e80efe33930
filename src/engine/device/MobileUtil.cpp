/*
 * Describes the machine from the board's files under /sys and from uname, read at the first call
 * and then kept.
 */
#include "engine/device/MobileUtil.h"

#include <sys/utsname.h>

#include <fstream>

namespace {

std::string fromBoard(const std::string& what) {
    std::string line;
    // A file that can't be opened leaves the line empty.
    std::getline(std::ifstream("/sys/class/dmi/id/" + what), line);
    return line;
}

MobileUtil::DeviceDetails read() {
    utsname system{};
    uname(&system);
    return {fromBoard("sys_vendor"), fromBoard("product_name"), fromBoard("product_family"),
            std::string(system.sysname) + " " + system.release};
}

}

const MobileUtil::DeviceDetails& MobileUtil::getDeviceDetails() {
    static const auto details = read();
    return details;
}
