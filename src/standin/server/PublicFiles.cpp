/*
 * Answers a path with the bytes of a file from the package. Each part of the path must pass
 * isPlainName() first; then the address is either a person's picture, whose file portraitOf()
 * finds, or begins like one of FOLDERS, whose folder takes the place of that beginning. Both ways
 * end in serve(), which reads the file and sets the type, and whatever fits neither is a 404.
 */
#include "standin/server/PublicFiles.h"

#include <algorithm>

#include "runtime/core/Text.h"
#include "runtime/storage/Files.h"

namespace {

// How an address begins, and the folder of the package that it stands for.
constexpr std::pair<std::string_view, std::string_view> FOLDERS[] = {
    {"/public/json/levels/", "json/levels/"}, {"/public/img/avatars/", "assets/"}, {"/public/img/", "standin/public/img/"},
    {"/public/swf/section/", "art/movies/"},  {"/public/swf/", "art/movies/"},
};

// Also the list of what may be served: a file with another ending is a 404 without being read.
constexpr std::pair<std::string_view, const char*> TYPES[] = {
    {".json", "application/json"},
    {".png", "image/png"},
    {".jpg", "image/jpeg"},
    {".svg", "image/svg+xml"},
};

// Such a name can't lead out of its folder.
bool isPlainName(std::string_view name) {
    // The letter is unsigned because std::isalnum is undefined for negative values.
    const auto isPlain = [](unsigned char letter) { return std::isalnum(letter) || letter == '_' || letter == '-' || letter == '.'; };
    // The ban on a leading dot is what stops "..", and an empty name comes from a doubled slash.
    return !name.empty() && !name.starts_with('.') && std::ranges::all_of(name, isPlain);
}

ServerReply serve(const std::string& file) {
    const auto type = std::ranges::find_if(TYPES, [&](const auto& known) { return file.ends_with(known.first); });
    auto content = type == std::end(TYPES) ? std::nullopt : Files::read(Files::package / file);
    if (!content) return ServerReply::failure(404, "no such file");
    auto reply = ServerReply::of(std::move(*content));
    reply.type = type->second;
    return reply;
}

// A made-up person's own. Everybody else has one of those in portraits.json, always the same.
ServerReply portraitOf(const std::string& socialId, Content& content) {
    const auto& spare = content["portraits"];
    // The remainder makes the choice repeatable: id 102 with 40 portraits gets number 22. The max
    // keeps an empty list from being a division by zero.
    auto name = spare.at(std::strtoull(socialId.c_str(), nullptr, 10) % std::max<size_t>(spare.size(), 1)).toText();
    for (const auto& person : content["people"].list()) {
        if (person["facebook_id"].toText() == socialId) name = person["portrait"].toText();
    }
    return serve(Text::join("standin/portraits/", name, ".png"));
}

}

ServerReply PublicFiles::answer(const std::string& path, Content& content) {
    const auto names = Text::split(path.substr(1), "/");
    if (std::ranges::all_of(names, isPlainName)) {
        if (names.size() == 2 && names.back() == "picture") return portraitOf(names.front(), content);
        // The first fit decides, so "/public/img/avatars/" has to stand before "/public/img/" in
        // FOLDERS.
        for (const auto& [start, folder] : FOLDERS) {
            if (path.starts_with(start)) return serve(Text::join(folder, path.substr(start.size())));
        }
    }
    return ServerReply::failure(404, "no such file");
}
