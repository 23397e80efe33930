#pragma once
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "runtime/core/Owner.h"

class Clip;
namespace svg {
class File;
}
namespace svg {
struct ClipModel;
}

// The clips of one or more SVG files, by name. A file is opened once; a clip is read when it is first asked for.
class ClipLibrary {
public:
    ClipLibrary();
    ~ClipLibrary();

    // The application's own: every SVG file of the package's folder art/, opened when the first of its clips is asked for.
    static ClipLibrary& app();

    // False, and a line in the log, when the file is missing or broken.
    bool open(const std::string& file);

    // A new instance. One that the library doesn't have is empty, with a line in the log. The name of a file, "store.svg", stands for its
    // whole sheet.
    Ref<Clip> create(std::string_view name);
    bool has(std::string_view name) const;
    std::vector<std::string> names() const;

    // Everything that is wrong with the art as far as it has been read; checkAll reads all of it, every frame and every text.
    std::vector<std::string> complaints;
    const std::vector<std::string>& checkAll();

private:
    struct Source {
        std::string path;
        std::unique_ptr<svg::File> file;  // none before it is opened, or when it is broken
        bool isOpened = false;
    };

    // A file whose clips are known without opening it.
    Source& add(const std::string& path, const std::vector<std::string>& names);
    svg::File* opened(Source& source);
    void complain(const std::string& about);

    std::vector<std::unique_ptr<Source>> sources;
    std::map<std::string, Source*, std::less<>> clips;
    std::map<std::string, Ref<const svg::ClipModel>, std::less<>> models;
};
