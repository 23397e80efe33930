#pragma once
#include <filesystem>
#include <map>
#include <set>

#include "runtime/display/Texture.h"

// Pictures that ship as files, by name. An atlas is a page with many of them and a description beside it, an .xml file; that may also have
// bitmap fonts, whose letters are pictures of any atlas loaded before.
class AssetManager {
public:
    // One file, or all of a folder. A single picture is called `name`, else like its file without the ending. What is missing or broken
    // is a line in the log.
    void load(const std::filesystem::path& path, const std::string& name = "");
    // The same for many, later and in one go.
    void enqueue(const std::filesystem::path& path, const std::string& name = "") { queue.emplace_back(path, name); }
    void clearQueue() { queue.clear(); }
    void loadQueue() {
        for (const auto& [path, name] : std::exchange(queue, {})) load(path, name);
    }
    // A single picture that is not kept here: it is freed with the last object that shows it.
    static Ref<Texture> readTexture(const std::filesystem::path& file);
    // Loads an atlas without its picture: `page` is filled by AtlasPage while somebody needs it.
    void loadAtlas(const std::filesystem::path& file, Ref<Page> page);

    // None when no loaded file has it.
    Ref<Texture> getTexture(std::string_view name) const;
    // Those whose names begin so, in the order of their names.
    std::vector<Ref<Texture>> getTextures(std::string_view prefix) const;
    bool hasAtlas(std::string_view name) const { return atlases.contains(name); }
    // Objects that show it keep it.
    void removeTexture(std::string_view name);

private:
    void loadFolder(const std::filesystem::path& folder);
    Ref<Page> readPage(const std::filesystem::path& file);
    void showPages();

    std::vector<std::pair<std::filesystem::path, std::string>> queue;
    std::vector<std::pair<Ref<Page>, Ref<const Bitmap>>> read;  // pages that are still without their pixels
    std::map<std::string, Ref<Texture>, std::less<>> textures;
    std::set<std::string, std::less<>> atlases;
};
