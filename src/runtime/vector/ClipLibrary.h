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

    // The application's own: every SVG file of the package's folder art/.
    static ClipLibrary& app();

    // False, and a line in the log, when the file is missing or broken.
    bool open(const std::string& file);

    // A new instance, or none when the library has no such clip. The name of a file, "store.svg", stands for its whole sheet.
    Ref<Clip> create(std::string_view name);
    bool has(std::string_view name) const;
    std::vector<std::string> names() const;

    // Everything that is wrong with the art as far as it has been read; checkAll reads all of it, every frame and every text.
    std::vector<std::string> complaints;
    const std::vector<std::string>& checkAll();

private:
    void complain(const std::string& about);

    std::vector<std::unique_ptr<svg::File>> files;
    std::map<std::string, svg::File*, std::less<>> clips;
    std::map<std::string, Ref<const svg::ClipModel>, std::less<>> models;
};
