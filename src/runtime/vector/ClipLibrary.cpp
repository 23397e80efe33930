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
        std::vector<std::string> found;
        std::error_code missing;
        for (const auto& file : std::filesystem::directory_iterator(Files::package / "art", missing)) {
            if (file.path().extension() == ".svg") found.push_back(file.path());
        }
        if (missing) made->complain("there is no folder art/");
        std::sort(found.begin(), found.end());
        for (const auto& file : found) made->open(file);
        return made;
    }();
    return *library;
}

void ClipLibrary::complain(const std::string& about) {
    if (std::find(complaints.begin(), complaints.end(), about) != complaints.end()) return;
    complaints.push_back(about);
    trace("[ART] ", about);
}

bool ClipLibrary::open(const std::string& path) {
    auto file = svg::File::open(path, [this](auto& about) { complain(about); });
    if (!file) return false;
    for (const auto& clip : file->clips()) {
        const auto [known, isNew] = clips.emplace(clip, file.get());
        if (!isNew) complain(Text::join(file->name, ": ", clip, " is also in ", known->second->name));
    }
    files.push_back(std::move(file));
    return true;
}

Ref<Clip> ClipLibrary::create(std::string_view name) {
    auto known = models.find(name);
    if (known == models.end()) {
        auto clip = clips.find(name);
        auto* file = clip == clips.end() ? nullptr : clip->second;
        for (const auto& sheet : files) {
            if (sheet->name == name) file = sheet.get();
        }
        if (!file) {
            complain(Text::join("no file has ", name));
            return nullptr;
        }
        known = models.emplace(name, file->read(std::string(name))).first;
    }
    return make<Clip>(known->second);
}

bool ClipLibrary::has(std::string_view name) const { return clips.contains(name); }

std::vector<std::string> ClipLibrary::names() const {
    std::vector<std::string> all;
    for (const auto& [name, file] : clips) all.push_back(name);
    return all;
}

const std::vector<std::string>& ClipLibrary::checkAll() {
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
    for (const auto& [name, file] : clips) check(check, Text::join(file->name, ": ", name), *create(name));
    return complaints;
}
