/*
 * Makes a picture of an exhibit, or opens it in a window with --play. main separates its own
 * options from the game's, finds the exhibit by the word before the colon, opens the window and
 * lets the exhibit set the stage. Then it lets time pass, photographs the stage once or as a
 * strip, cuts out the area that the exhibit returned and writes it. Errors thrown on the way end
 * as a message and exit code 1.
 */
#include <cstdlib>
#include <iostream>

#include "engine/device/Settings.h"
#include "harness/Folder.h"
#include "runtime/audio/Mixer.h"
#include "runtime/core/Text.h"
#include "runtime/display/Png.h"
#include "runtime/display/Stage.h"
#include "runtime/gpu/Renderer.h"
#include "runtime/gpu/Window.h"
#include "runtime/storage/Files.h"
#include "runtime/time/Steps.h"
#include "standin/SystemSheet.h"
#include "tools/looks/Exhibit.h"

namespace {

// Part of a picture, made smaller so that it is at most so wide.
Bitmap cut(const Bitmap& photo, const Rect& area, int widest) {
    const Rect whole = Rect{0, 0, double(photo.width), double(photo.height)}.within(area);
    // Rounded up to whole pixels: 1080 wide with at most 400 gives step 3 and a result 360 wide.
    // With INT32_MAX the step is 1 and the size stays.
    const int step = std::max(1, int(std::ceil(whole.width / widest)));
    // At least one pixel each way, even for an empty area. Pixels left over at the right and
    // bottom that fill no block are dropped.
    Bitmap result(std::max(1, int(whole.width) / step), std::max(1, int(whole.height) / step));
    for (int y = 0; y < result.height; y++) {
        for (int x = 0; x < result.width; x++) {
            uint32_t sums[4] = {};
            // One counter walks the whole block, i % step across and i / step down, while the four
            // channels are summed apart so that none spills into the next.
            for (int i = 0; i < step * step; i++) {
                const auto pixel = photo.at(int(whole.x) + x * step + i % step, int(whole.y) + y * step + i / step);
                for (int c = 0; c < 4; c++) sums[c] += pixel >> 8 * c & 255;
            }
            auto& mixed = result.pixels[size_t(y * result.width + x)];
            // The division comes before the shift, so the mean is moved to its own byte. The pixel
            // must still be 0, because the channels are only or-ed in.
            for (int c = 0; c < 4; c++) mixed |= sums[c] / uint32_t(step * step) << 8 * c;
        }
    }
    return result;
}

// Puts twelve moments on one sheet, to be read row by row. The first is the present and the last
// comes `seconds` later, with eleven steps between: a strip of 3.8 seconds has a frame about every
// 0.35.
Bitmap strip(Renderer& renderer, const Rect& area, double seconds) {
    constexpr int FRAMES = 12, GAP = 6;
    const bool isFlat = area.width > 3 * area.height, isTall = area.height > 1.4 * area.width;
    // The numbers across divide 12, so the sheet has no empty places: 2 by 6, 6 by 2 or 4 by 3. An
    // area of 1080 by 1920 is tall and gets 6 across.
    const int across = isFlat ? 2 : isTall ? 6 : 4, down = FRAMES / across, widest = isFlat ? 800 : isTall ? 400 : 540;
    Bitmap all;
    for (int i = 0; i < FRAMES; i++) {
        const auto frame = cut(renderer.photograph(Stage::get()), area, widest);
        // The first frame sets the size of the sheet; the others match it, since area and widest
        // stay the same. The last column and row need no gap after them, hence the subtraction.
        if (i == 0) all = Bitmap(across * (frame.width + GAP) - GAP, down * (frame.height + GAP) - GAP, 0xFFFFFFFF);
        const int left = i % across * (frame.width + GAP), top = i / across * (frame.height + GAP);
        for (int y = 0; y < frame.height; y++)
            std::copy_n(frame.pixels.begin() + long(y) * frame.width, frame.width, all.pixels.begin() + long(top + y) * all.width + left);
        Steps::advance(seconds / (FRAMES - 1));
    }
    return all;
}

void write(const std::filesystem::path& file, const Bitmap& picture) {
    if (!Png::write(file, picture)) throw std::runtime_error("Can't write " + file.string());
}

void help() {
    std::cout << "tools/look WHAT OUT.png [--strip SECONDS] [--from SECONDS] [--top SHARE] [--size WIDTHxHEIGHT] [--language xx] …\n";
    std::cout << "tools/look WHAT --play [--size WIDTHxHEIGHT] [--language xx] …: the same in a window, for the mouse; nothing is kept\n";
    // The name of an exhibit may have at most 18 characters, as the padding is what is left of 18.
    for (const auto& entry : Exhibit::all())
        std::cout << "  " << entry.what << std::string(18 - Text::length(entry.what), ' ') << entry.help << "\n";
}

}

int main(int count, char** words) try {
    // Such a name needs no picture file, because the exhibit answers it by throwing its list.
    const bool isListed = count == 2 && std::string_view(words[1]).ends_with(":all");
    if (count < 3 && !isListed) {
        help();
        // Called without words, the help is a success and gives 0; a name without a file gives 1.
        return count > 1;
    }
    // For clip:store.svg the kind is "clip". Without a colon, find gives npos and the kind is the
    // whole word.
    const std::string what = words[1], file = isListed ? "" : words[2], kind = what.substr(0, what.find(':'));
    const bool isPlayed = file == "--play";
    double seconds = 0, from = 0, top = 1;
    const StorageFolder folder;
    std::vector<const char*> settings{words[0], "--trace", "ART,ERROR,FONT,JSON", "--data", folder.path.c_str()};
    if (!isPlayed) settings.insert(settings.end(), {"--size", "1080x1920"});
    for (int i = 3; i < count; i++) {
        // An option without a value after it falls through to the game's settings, like any word
        // not known here.
        if (std::string(words[i]) == "--strip" && i + 1 < count) {
            seconds = std::atof(words[++i]);
        } else if (std::string(words[i]) == "--from" && i + 1 < count) {
            from = std::atof(words[++i]);
        } else if (std::string(words[i]) == "--top" && i + 1 < count) {
            top = std::atof(words[++i]);
        } else {
            settings.push_back(words[i]);
        }
    }
    if (!Settings::read(int(settings.size()), settings.data())) return 0;
    const auto& all = Exhibit::all();
    const auto look = std::find_if(all.begin(), all.end(), [&](auto& entry) { return entry.what.substr(0, entry.what.find(':')) == kind; });
    if (look == all.end()) throw std::runtime_error("There is no " + kind + " to look at.");

    if (!isPlayed) {
        // Set before the window is made, because SDL looks at them when it starts.
        setenv("SDL_VIDEODRIVER", "offscreen", 1);
        setenv("SDL_NO_SIGNAL_HANDLERS", "1", 1);  // nobody would read the event that Ctrl-C becomes
    }
    Window window({"Look", {}, Settings::width, Settings::height, Settings::dotsPerInch});
    auto& renderer = window.renderer();
    // Set before show, as an exhibit may take pictures while it prepares the stage. The count
    // lives in the closure, and 1000 + 3 without its first digit is "003": for out.png and the
    // name win3 the file is out-003-win3.png.
    Exhibit::photograph = [&, number = 0](const std::string& name) mutable {
        if (isPlayed) return;
        auto path = std::filesystem::absolute(file);
        path.replace_filename(path.stem().string() + "-" + std::to_string(1000 + ++number).substr(1) + "-" + name + ".png");
        write(path, renderer.photograph(Stage::get()));
    };
    Rect area = look->show(kind == what ? "" : what.substr(kind.size() + 1));
    if (isPlayed) {
        SystemSheet::answer = SystemSheet::byHand;
        Mixer::open(Files::package / "sound");
        window.run();
        return 0;
    }
    area.height *= top;
    // A strip or --from replaces the exhibit's own settling time, so a strip without --from begins
    // almost at once. At least 0.02 seconds pass in either case.
    Steps::advance(std::max(seconds > 0 || from > 0 ? from : look->settles, 0.02));
    const auto picture = seconds > 0 ? strip(renderer, area, seconds) : cut(renderer.photograph(Stage::get()), area, INT32_MAX);
    write(std::filesystem::absolute(file), picture);
} catch (const std::exception& error) {
    std::cerr << error.what() << "\n";
    return 1;
}
