// server --port N --data FOLDER: the local server on a port of this machine, for several players.
#include <unistd.h>

#include <charconv>
#include <chrono>
#include <iostream>
#include <mutex>

#include "engine/device/Settings.h"
#include "harness/HttpPort.h"
#include "runtime/storage/Files.h"
#include "standin/server/LocalServer.h"

namespace {

constexpr auto USAGE = "tools/server --port N --data FOLDER   (port 0 is any that is free)";

struct Options {
    uint16_t port = 0;
    std::filesystem::path folder;
};

// The words are taken in pairs, so the two options may come in either order; a count of 5 is the
// program's name and both pairs. Whatever doesn't fit ends in the usage line.
Options readOptions(int count, char** words) {
    std::map<std::string, std::string> given;
    for (int i = 1; i + 1 < count; i += 2) given[words[i]] = words[i + 1];
    Options options{0, given["--data"]};
    const auto& port = given["--port"];
    // The end must be the string's closing zero, so 80a is refused, and 70000 is out of range for
    // 16 bits. A missing port is an empty string, which from_chars refuses too.
    const auto [end, error] = std::from_chars(port.data(), port.data() + port.size(), options.port);
    if (count != 5 || options.folder.empty() || error != std::errc() || *end) throw std::runtime_error(USAGE);
    return options;
}

Date now() {
    using namespace std::chrono;
    return {double(duration_cast<milliseconds>(system_clock::now().time_since_epoch()).count())};
}

}

int main(int count, char** words) try {
    const auto options = readOptions(count, words);
    Files::package = Settings::programFolder().parent_path() / "package";
    LocalServer server(std::filesystem::absolute(options.folder));
    const auto accounts = server.state.first("SELECT count(*) AS count FROM accounts")["count"].toInt();

    std::mutex lock;
    const auto answer = [&](const Http::Request& request) {
        // One request at a time reaches the server, whichever thread brings it.
        const std::scoped_lock locked(lock);
        return server.answer(request, now());
    };
    // Opened last, as its answers use the server and the lock, which must outlive it.
    const HttpPort port(options.port, answer);
    std::cout << port.address() << " serves " << accounts << " accounts. Ctrl+C ends it. Each player starts with\n"
              << "    ./play --api-host " << port.address() << " --person NAME --data FOLDER" << std::endl;
    while (true) pause();  // however it is ended, what it has answered is on the disk
} catch (const std::exception& error) {
    std::cerr << error.what() << "\n";
    return 1;
}
