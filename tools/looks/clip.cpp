#include "runtime/vector/Clip.h"

#include "runtime/display/Quad.h"
#include "runtime/display/Stage.h"
#include "runtime/vector/ClipLibrary.h"
#include "tools/looks/Exhibit.h"

// As large as the game shows it, on the colour of the meadow.
static const Exhibit clip("clip:NAME", "a clip of the drawings, or a whole file: clip:store.svg", [](const std::string& name) {
    auto& stage = Stage::get();
    const auto clip = ClipLibrary::app().create(name);
    if (!clip) throw std::runtime_error("No drawing has " + name + ".");
    constexpr double BORDER = 10;
    const Rect contents = clip->contents();
    const double scale = std::min(
        {stage.area.width / 480, (stage.area.width - 2 * BORDER) / contents.width, (stage.area.height - 2 * BORDER) / contents.height});
    clip->setScale(scale);
    clip->x = BORDER - contents.x * scale;
    clip->y = BORDER - contents.y * scale;
    clip->play();
    const Rect area{0, 0, contents.width * scale + 2 * BORDER, contents.height * scale + 2 * BORDER};
    stage.gpu->addChild(make<Quad>(area, 0x9CC7A5));
    stage.classic->addChild(clip);
    return area;
});
