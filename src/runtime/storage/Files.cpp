/*
 * Reads whole files and replaces them in one go. write() and copy() both go through replace(),
 * which fills a file beside the target, flushes it and renames it over the target. New files get
 * narrower rights inside Files::storage, so that path must be set before the first write there.
 * read(), write() and copy() report failure by their result, while check() and setAside() throw.
 */
#include "runtime/storage/Files.h"

#include <fcntl.h>
#include <sys/stat.h>
#include <unistd.h>

#include <algorithm>
#include <cerrno>
#include <cstring>

#include "runtime/core/Log.h"
#include "runtime/core/Text.h"

namespace {

bool isPrivate(const std::filesystem::path& file) {
    // Compares the paths name by name, without asking the disk. With storage /data/game/, whose
    // last name is empty, /data/game/a differs only there and counts as inside; with /data/game,
    // /data/game2/a differs at "game" and does not.
    const auto own = std::ranges::mismatch(Files::storage, file).in1;
    return !Files::storage.empty() && (own == Files::storage.end() || own->empty());  // a folder may end with a slash
}

struct OpenFile {
    OpenFile(const std::filesystem::path& file, int flags)
        : number(open(file.c_str(), flags | O_CLOEXEC, isPrivate(file) ? S_IRUSR | S_IWUSR : DEFFILEMODE)) {}
    ~OpenFile() {
        if (number >= 0) close(number);
    }
    OpenFile(const OpenFile&) = delete;
    OpenFile& operator=(const OpenFile&) = delete;

    bool write(std::string_view content) const {
        while (number >= 0 && !content.empty()) {
            // The system may take only a part: if it takes 60 of 100 bytes, the next round offers
            // the other 40. After EINTR nothing is removed and the same bytes go again.
            const auto written = ::write(number, content.data(), content.size());
            if (written < 0 && errno != EINTR) return false;
            content.remove_prefix(size_t(std::max<ssize_t>(written, 0)));
        }
        return number >= 0;
    }

    // Some disks can't flush a folder, and say so.
    bool flush() const { return fsync(number) == 0 || errno == EINVAL; }

    const int number;
};

void need(const std::filesystem::path& place, int rights, const char* otherwise) {
    if (access(place.c_str(), rights) != 0)
        throw std::runtime_error(Text::join(otherwise, place.string(), ": ", std::strerror(errno), "."));
}

// `fill` writes beside the file what then takes its place.
template <class Fill>
bool replace(const std::filesystem::path& file, const Fill& fill) {
    std::error_code error;
    if (std::filesystem::exists(file, error) && !std::filesystem::is_regular_file(file, error)) return false;
    const auto folder = file.has_parent_path() ? file.parent_path() : ".";
    std::filesystem::create_directories(folder, error);
    // In the same folder, because a rename replaces a file in one go only within one file system.
    const auto beside = std::filesystem::path(file) += ".new";
    // The bytes are flushed and the file is closed before the rename. The other way round, a power
    // cut could leave the final name with missing content.
    const bool isWritten = [&] {
        const OpenFile target(beside, O_WRONLY | O_CREAT | O_TRUNC);
        return fill(target) && target.flush();
    }();
    if (isWritten) std::filesystem::rename(beside, file, error);
    // The rename is an entry in the folder, which needs its own flush to last.
    if (isWritten && !error) return OpenFile(folder, O_RDONLY | O_DIRECTORY).flush();
    std::filesystem::remove(beside, error);
    return false;
}

}

void Files::check() {
    constexpr auto NO_GAME = "The game can't read what belongs to it: ",
                   NO_PROGRESS = "Your progress can't be kept (--data FOLDER names another place): ";
    std::error_code ignored;
    std::filesystem::create_directories(storage, ignored);
    need(package, R_OK | X_OK, NO_GAME);
    for (const auto& place : std::filesystem::recursive_directory_iterator(package)) {
        need(place, place.is_directory() ? R_OK | X_OK : R_OK, NO_GAME);
    }
    need(storage, R_OK | W_OK | X_OK, NO_PROGRESS);
    for (const auto& place : std::filesystem::directory_iterator(storage)) {
        const bool isDatabase = place.path().extension() == ".db";  // written in its place; all else is replaced
        if (place.is_regular_file()) need(place, isDatabase ? R_OK | W_OK : R_OK, NO_PROGRESS);
    }
}

std::optional<std::string> Files::read(const std::filesystem::path& file) {
    const OpenFile source(file, O_RDONLY);
    struct stat about;
    if (source.number < 0 || fstat(source.number, &about) != 0 || !S_ISREG(about.st_mode)) return {};
    std::string content(size_t(about.st_size), 0);
    for (size_t at = 0; at < content.size();) {
        const auto count = ::read(source.number, content.data() + at, content.size() - at);
        if (count < 0 && errno == EINTR) continue;
        if (count < 0) return {};
        // The file has become shorter since fstat(): if 6 of 10 bytes came, content shrinks to 6
        // and the loop ends.
        if (count == 0) content.resize(at);
        at += size_t(count);
    }
    return content;
}

bool Files::write(const std::filesystem::path& file, std::string_view content) {
    return replace(file, [&](const OpenFile& target) { return target.write(content); });
}

// Block by block: room in memory for a whole dictionary takes longer to get than the copy to write.
bool Files::copy(const std::filesystem::path& from, const std::filesystem::path& to) {
    const OpenFile source(from, O_RDONLY);
    std::string block(1 << 16, 0);
    return replace(to, [&](const OpenFile& target) {
        while (true) {
            // If the source could not be opened, this fails at once, and replace() leaves `to` as
            // it was.
            const auto count = ::read(source.number, block.data(), block.size());
            if (count < 0 && errno == EINTR) continue;
            if (count <= 0) return count == 0;
            if (!target.write({block.data(), size_t(count)})) return false;
        }
    });
}

void Files::setAside(const std::filesystem::path& file) {
    const auto named = [&](int number) { return std::filesystem::path(file) += Text::join(".damaged", number); };
    // Renaming would silently replace an older damaged file, so the first free number is taken.
    int number = 1;
    while (std::filesystem::exists(named(number))) number++;
    std::filesystem::rename(file, named(number));
    trace("[FILES] ", file.filename().string(), " is damaged; kept as ", named(number).filename().string());
}
