#pragma once
#include <map>
#include <string>
#include <variant>

#include "runtime/display/Bitmap.h"
#include "runtime/value/Value.h"

// What was loaded, by name, for as long as the game runs: records and server replies, pictures.
class ResourceManager : public Owner {
public:
    using Content = std::variant<std::monostate, Value, Ref<Bitmap>>;

    static ResourceManager& getInstance();

    bool exists(std::string_view name) const;
    void store(const std::string& name, Content content);
    void clean(const std::string& name);

    // Nothing when there is none under the name.
    const Value& retrieve(std::string_view name) const;
    Ref<Bitmap> getPicture(std::string_view name) const;

private:
    template <class Kind>
    const Kind& find(std::string_view name) const;

    std::map<std::string, Content, std::less<>> resources;
};
