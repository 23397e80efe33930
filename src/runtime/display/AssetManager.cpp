/*
 * Reads pictures, atlases and bitmap fonts from files and keeps the textures by name. An atlas
 * gives its textures at once, on a page that has its size but not yet its pixels. Those wait in
 * `read` until showPages() hands them over, so it has to follow the atlases that load() and
 * loadFolder() read. Fonts go to BitmapFont, not into this object.
 */
#include "runtime/display/AssetManager.h"

#include <pugixml.hpp>

#include "runtime/core/Log.h"
#include "runtime/device/Memory.h"
#include "runtime/display/BitmapFont.h"
#include "runtime/display/Jpeg.h"
#include "runtime/display/Png.h"
#include "runtime/display/Worker.h"
#include "runtime/storage/Files.h"

namespace {

// A photo or a PNG, whatever its name says: the pictures of map sections are photos under the names of other formats.
std::optional<Bitmap> readPicture(const std::filesystem::path& file) {
    // Goes by the first two bytes, with which every JPEG begins. If they differ, or the photo
    // can't be decoded, the file is tried as a PNG.
    if (const auto bytes = Files::read(file); bytes && bytes->starts_with("\xFF\xD8")) {
        if (auto photo = Jpeg::read(*bytes)) return photo;
    }
    return Png::readFile(file);
}

}

Ref<Texture> AssetManager::readTexture(const std::filesystem::path& file) {
    auto bitmap = readPicture(file);
    return bitmap ? std::make_shared<Texture>(std::move(*bitmap)) : nullptr;
}

Ref<Page> AssetManager::readPage(const std::filesystem::path& file) {
    // Without a page the atlas still gives textures with their names and measures.
    if (!Texture::needsPixels) return nullptr;
    auto bitmap = readPicture(file);
    if (!bitmap) return nullptr;
    // The page is handed out now, for textures to refer to; its bitmap stays beside it until
    // showPages().
    read.emplace_back(std::make_shared<Page>(bitmap->width, bitmap->height), std::make_shared<Bitmap>(std::move(*bitmap)));
    return read.back().first;
}

void AssetManager::showPages() {
    size_t bytes = 0;
    // Four bytes a pixel: a page of 1024 by 1024 adds 4194304. The sum has to come before the
    // exchange below, which empties `read`.
    for (const auto& [page, bitmap] : read) bytes += bitmap->pixels.size() * 4;
    // The function takes the waiting pages with it, so a page read later belongs to the next batch
    // and none is added twice.
    const auto show = [pages = std::exchange(read, {})] {
        for (const auto& [page, bitmap] : pages) page->add(bitmap);
    };
    if (bytes > 0) Worker::run([bytes] { Memory::preallocate(bytes); }, show);
}

void AssetManager::load(const std::filesystem::path& path, const std::string& name) {
    // `name` counts for a single picture only; a folder or an atlas ignores it.
    if (std::filesystem::is_directory(path)) return loadFolder(path);
    if (path.extension() == ".xml") {
        loadAtlas(path, nullptr);
        return showPages();
    }
    const auto texture = readTexture(path);
    if (!texture) return;
    texture->name = name.empty() ? path.stem().string() : name;
    // A second picture of the same name takes the place of the first in the map.
    textures[texture->name] = texture;
}

void AssetManager::loadFolder(const std::filesystem::path& folder) {
    // Atlases first; what is left are single pictures.
    std::set<std::filesystem::path> descriptions, pictures;
    // A directory is listed in no certain order. The sets sort it, so that "a.xml" is loaded
    // before "b.xml" everywhere: fonts may need pictures of an earlier atlas, and of two equal
    // names the later one stays.
    for (const auto& file : std::filesystem::directory_iterator(folder)) {
        const auto ending = file.path().extension();
        if (ending == ".xml") descriptions.insert(file.path());
        if (ending == ".png") pictures.insert(file.path());
    }
    for (const auto& file : descriptions) {
        loadAtlas(file, nullptr);
        // "a.png" beside "a.xml" is taken for the atlas's page and not loaded again as a single
        // picture.
        pictures.erase(std::filesystem::path(file).replace_extension(".png"));
    }
    // Once for all atlases of the folder, so memory for their pages is asked for in one go.
    showPages();
    for (const auto& file : pictures) load(file);
}

void AssetManager::loadAtlas(const std::filesystem::path& file, Ref<Page> page) {
    pugi::xml_document document;
    const auto result = document.load_file(file.c_str());
    const auto atlas = document.child("atlas");
    // Either failure ends here with a line in the log: no texture is added and the atlas's name is
    // not noted.
    if (!result || !atlas) return trace("[ART] ", file.string(), ": ", result ? "no atlas" : result.description());

    const int margin = atlas.attribute("margin").as_int();
    // A page from the caller goes first. Otherwise the name in the description counts from the
    // description's own folder.
    if (!page && atlas.attribute("page")) page = readPage(file.parent_path() / atlas.attribute("page").value());
    for (const auto picture : atlas.children("picture")) {
        const auto number = [&](const char* name) { return picture.attribute(name).as_double(); };
        const Rect region{number("x"), number("y"), number("across"), number("down")};
        // Joined with a region inside it, the page's rectangle stays as it is. On a page 1024
        // wide, a region from 1000 that is 50 across stretches it to 1050, so the texture gets no
        // page, but keeps its name and measures.
        const bool isOnPage = !page || Rect{0, 0, double(page->width), double(page->height)}.with(region) ==
                                           Rect{0, 0, double(page->width), double(page->height)};
        const auto texture = std::make_shared<Texture>(isOnPage ? page : nullptr, region, number("width"), number("height"), margin);
        texture->name = picture.attribute("name").value();
        if (!isOnPage) trace("[ART] ", file.string(), ": ", texture->name, " lies outside its page");
        textures[texture->name] = texture;
    }
    // After the pictures, because letters look theirs up by name and may use those of this same
    // atlas.
    for (const auto description : atlas.children("font")) {
        BitmapFont font;
        font.name = description.attribute("name").value();
        font.size = description.attribute("size").as_double();
        font.lineHeight = description.attribute("lineHeight").as_double();
        for (const auto letter : description.children("letter")) {
            const auto picture = letter.attribute("picture");
            // A letter without the attribute is a blank and passes silently. One whose picture is
            // unknown is logged and still keeps its advance.
            auto texture = picture ? getTexture(picture.value()) : nullptr;
            if (picture && !texture) trace("[ART] ", file.string(), ": there is no picture ", picture.value());
            font.setGlyph(letter.attribute("code").as_uint(), {std::move(texture), letter.attribute("x").as_double(),
                                                               letter.attribute("y").as_double(), letter.attribute("advance").as_double()});
        }
        for (const auto pair : description.children("pair"))
            font.kerning[{pair.attribute("first").as_uint(), pair.attribute("second").as_uint()}] = pair.attribute("by").as_double();
        BitmapFont::add(std::move(font));
    }
    atlases.insert(file.stem().string());
}

Ref<Texture> AssetManager::getTexture(std::string_view name) const {
    const auto found = textures.find(name);
    return found == textures.end() ? nullptr : found->second;
}

std::vector<Ref<Texture>> AssetManager::getTextures(std::string_view prefix) const {
    std::vector<Ref<Texture>> found;
    // The map is sorted, so names with the same beginning lie side by side. For "tile" the loop
    // takes "tile_1" and "tile_2" and stops at "tree".
    for (auto next = textures.lower_bound(prefix); next != textures.end() && next->first.starts_with(prefix); ++next)
        found.push_back(next->second);
    return found;
}

void AssetManager::removeTexture(std::string_view name) {
    const auto found = textures.find(name);
    if (found != textures.end()) textures.erase(found);
}
