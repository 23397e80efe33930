/*
 * Cleans names for display and puts loaded pictures into clips.
 */
#include "meta/social/friend/PersonUtil.h"

#include <algorithm>

#include "engine/resource/ResourceLoader.h"
#include "engine/resource/ResourceManager.h"
#include "runtime/core/Text.h"
#include "runtime/display/Image.h"
#include "runtime/vector/Clip.h"

namespace {
constexpr size_t LONGEST_WORD = 12;
}

std::string PersonUtil::getName(std::string_view name, size_t most) {
    if (!Text::isValid(name)) return "";
    // With a first word of 13 letters or more the whole name is held to 12, even if the caller
    // allows 24.
    if (Text::length(name.substr(0, name.find(' '))) > LONGEST_WORD) most = LONGEST_WORD;  // it can't break into lines
    // The ellipsis takes one place: at a limit of 24, a name of 25 letters becomes 23 and "…".
    auto line = Text::length(name) > most ? Text::part(name, 0, most - 1) + "…" : std::string(name);
    // Turns line breaks and tabs into blanks. The letter must be unsigned, or the bytes of a
    // multi-byte UTF-8 character could be negative and be replaced too.
    std::ranges::replace_if(
        line, [](unsigned char letter) { return letter < ' '; }, ' ');
    return line;
}

std::string PersonUtil::getFirstName(std::string_view name) { return getName(name.substr(0, name.find(' '))); }

void PersonUtil::loadPicture(const std::string& name, const std::string& address, Clip& holder, const Rect& area, const Callback& onShown) {
    const auto show = [name, area, onShown, &holder] {
        const auto bitmap = ResourceManager::getInstance().getPicture(name);
        if (!bitmap || !onShown) return;
        const auto image = make<Image>(make<Texture>(Bitmap(*bitmap)));
        image->x = area.x;
        image->y = area.y;
        image->setWidth(area.width);
        image->setHeight(area.height);
        holder.addChild(image);
        onShown();
    };
    // Bound to the holder, because `show` keeps no more than a reference to it.
    ResourceLoader::load(name, address, {&holder, show});
}
