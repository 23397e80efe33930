#pragma once
#include <map>
#include <string>
#include <variant>

#include "runtime/display/Bitmap.h"
#include "runtime/value/Value.h"

class Clip;
class ClipLibrary;

// What was loaded, by name, for as long as the game runs: records and server replies, pictures, movies with their clips.
class ResourceManager : public Owner {
public:
    using Content = std::variant<std::monostate, Value, Ref<Bitmap>, Ref<ClipLibrary>>;

    static ResourceManager& getInstance();

    bool exists(std::string_view name) const;
    void store(const std::string& name, Content content);
    void clean(const std::string& name);

    // Nothing when there is none under the name.
    const Value& retrieve(std::string_view name) const;
    Ref<Bitmap> getPicture(std::string_view name) const;
    // A new instance of a movie's clip; none while the movie isn't there.
    Ref<Clip> getDisplayObjectFromResource(std::string_view movie, std::string_view clip) const;

private:
    template <class Kind>
    const Kind& find(std::string_view name) const;

    std::map<std::string, Content, std::less<>> resources;
};
