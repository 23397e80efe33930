/*
 * Finds clips by name in SVG files and keeps what it has read. A name leads to a Source, the
 * Source to its file, and the model read from it stays in models, from which create makes new
 * instances. app takes the names from a list and leaves the files closed, while open has to read a
 * file to learn its names. Problems found on the way go to complain.
 */
#include "runtime/vector/ClipLibrary.h"

#include <algorithm>

#include "runtime/core/Log.h"
#include "runtime/storage/Files.h"
#include "runtime/vector/Clip.h"
#include "runtime/vector/ClipText.h"
#include "runtime/vector/svg/File.h"

ClipLibrary::ClipLibrary() = default;
ClipLibrary::~ClipLibrary() = default;

ClipLibrary& ClipLibrary::app() {
    static auto* const library = [] {
        auto* made = new ClipLibrary;
        // The build lists which file has which clips: "store.svg", then their names.
        const auto folder = Files::package / "art";
        const auto list = Files::read(folder / "clips.txt");
        if (!list) made->complain("there is no art/clips.txt");
        for (const auto& line : Text::split(list.value_or(""), "\n")) {
            auto names = Text::split(line, "\t");
            const auto file = names.front();
            names.erase(names.begin());
            if (!file.empty()) made->add(folder / file, names);
        }
        return made;
    }();
    return *library;
}

void ClipLibrary::complain(const std::string& about) {
    if (std::find(complaints.begin(), complaints.end(), about) != complaints.end()) return;
    complaints.push_back(about);
    trace("[ART] ", about);
}

ClipLibrary::Source& ClipLibrary::add(const std::string& path, const std::vector<std::string>& names) {
    // Sources are held by pointer, so that the pointers in clips stay valid while the vector
    // grows.
    auto& source = *sources.emplace_back(new Source{path, nullptr});
    for (const auto& clip : names) {
        // emplace leaves a name that is already there, so the file added first keeps the clip.
        const auto [known, isNew] = clips.emplace(clip, &source);
        if (!isNew) complain(Text::join(path, " has another ", clip, " than ", known->second->path));
    }
    return source;
}

svg::File* ClipLibrary::opened(Source& source) {
    // Marked before it is opened, so that a broken file is tried once and gives null from then on.
    if (!std::exchange(source.isOpened, true)) source.file = svg::File::open(source.path, [this](auto& about) { complain(about); });
    return source.file.get();
}

bool ClipLibrary::open(const std::string& path) {
    auto file = svg::File::open(path, [this](auto& about) { complain(about); });
    if (!file) return false;
    // The names are taken before file is moved into its source.
    auto& source = add(path, file->clips());
    source.file = std::move(file);
    source.isOpened = true;
    return true;
}

Ref<Clip> ClipLibrary::create(std::string_view name) {
    auto known = models.find(name);
    // The first answer for a name is kept, even a null one. A file added later doesn't change it,
    // so files have to be opened before their clips are asked for.
    if (known == models.end()) {
        const auto clip = clips.find(name);
        auto* source = clip == clips.end() ? nullptr : clip->second;
        for (const auto& sheet : sources) {
            // The name of a file goes before a clip of the same name. Its folder doesn't count,
            // and of two files with equal names the later one wins.
            if (std::filesystem::path(sheet->path).filename() == name) source = sheet.get();
        }
        if (!source) complain(Text::join("no file has ", name));
        auto* file = source ? opened(*source) : nullptr;
        known = models.emplace(name, file ? file->read(std::string(name)) : nullptr).first;
    }
    return make<Clip>(known->second);
}

bool ClipLibrary::has(std::string_view name) const { return clips.contains(name); }

std::vector<std::string> ClipLibrary::names() const {
    std::vector<std::string> all;
    for (const auto& [name, source] : clips) all.push_back(name);
    return all;
}

const std::vector<std::string>& ClipLibrary::checkAll() {
    // The lambda is handed to itself so that it can go into clips within clips. Those are gone
    // through again in every frame of the outer clip, and complain drops the repeats.
    const auto check = [&](const auto& check, const std::string& where, Clip& clip) -> void {
        for (int frame = 1; frame <= clip.totalFrames(); frame++) {
            clip.goToAndStop(frame);
            for (const auto& child : clip.children()) {
                const auto path = child->name.empty() ? where : Text::join(where, ".", child->name);
                if (auto* inner = dynamic_cast<Clip*>(child.get())) check(check, path, *inner);
                auto* text = dynamic_cast<ClipText*>(child.get());
                if (text && text->isShrunk()) complain(Text::join(path, " is too small for its sample words"));
                if (text && !text->hasAllLetters()) complain(Text::join(path, " has letters that its font lacks"));
            }
        }
    };
    for (const auto& name : names()) check(check, name, *create(name));
    return complaints;
}
