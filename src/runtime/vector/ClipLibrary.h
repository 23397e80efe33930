#pragma once
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "runtime/core/Owner.h"

class Clip;

// The clips of one or more SVG files, by name. A file is opened once; a clip is read when it is first asked for.
class ClipLibrary {
public:
    // The application's own: every SVG file of the package's folder art/.
    static ClipLibrary& app();

    // False, and a line in the log, when the file is missing or broken.
    bool open(const std::string& file);

    // A new instance, or none when the library has no such clip.
    Ref<Clip> create(std::string_view name);
    bool has(std::string_view name) const;
    std::vector<std::string> names() const;
};
