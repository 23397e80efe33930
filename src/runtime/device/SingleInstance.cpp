/*
 * Makes the first run on a folder the one that receives links. It holds a lock on the folder and,
 * once build() was called, reads a named pipe there at every frame. A later run fails to get the
 * lock and writes its links into that pipe, one to a line.
 */
#include "runtime/device/SingleInstance.h"

#include <fcntl.h>
#include <limits.h>
#include <sys/file.h>
#include <sys/stat.h>
#include <unistd.h>

#include "runtime/core/Text.h"
#include "runtime/device/Device.h"
#include "runtime/time/Steps.h"

// A folder that can't be locked keeps nobody from playing.
SingleInstance::SingleInstance(const std::filesystem::path& folder) {
    std::error_code ignored;
    std::filesystem::create_directories(folder, ignored);
    lock = open(folder.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
    // Only EWOULDBLOCK means that another run has the lock; after any other failure this run
    // counts as alone.
    alone = flock(lock, LOCK_EX | LOCK_NB) == 0 || errno != EWOULDBLOCK;

    const auto pipe = folder / "links";
    mkfifo(pipe.c_str(), 0600);
    // Open for both directions, the pipe needs no partner at the other end.
    links = open(pipe.c_str(), O_RDWR | O_NONBLOCK | O_CLOEXEC);
}

SingleInstance::~SingleInstance() {
    close(links);
    close(lock);
}

void SingleInstance::build() {
    if (alone) Steps::onFrame.add({this, &SingleInstance::listen});
}

bool SingleInstance::passOn(const std::string& link) const {
    if (alone) {
        Steps::post([link] { Device::onLink.call(link); });
        return true;
    }
    const auto line = link + "\n";
    // Up to PIPE_BUF bytes are written in one piece, so links from several runs can't mix.
    return line.size() <= PIPE_BUF && write(links, line.data(), line.size()) >= 0;
}

void SingleInstance::listen() {
    char heard[PIPE_BUF];
    const auto count = read(links, heard, sizeof heard);
    if (count <= 0) return;
    // Leaves off the newline after the last link.
    for (const auto& link : Text::split({heard, size_t(count - 1)}, "\n")) passOn(link);
}
