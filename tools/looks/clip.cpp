/*
 * Shows one clip by itself on a coloured plate. findClip searches the movie files first and falls
 * back on the app's library; the exhibit scales the clip, moves it inside a border and returns the
 * plate's area, to which the picture is cut.
 */
#include "runtime/vector/Clip.h"

#include "runtime/display/Quad.h"
#include "runtime/display/Stage.h"
#include "runtime/storage/Files.h"
#include "runtime/vector/ClipLibrary.h"
#include "tools/looks/Exhibit.h"

static Ref<Clip> findClip(const std::string& name) {
    for (const auto& file : std::filesystem::directory_iterator(Files::package / "art/movies")) {
        ClipLibrary movie;
        if (movie.open(file.path()) && (movie.has(name) || file.path().filename() == name)) return movie.create(name);
    }
    return ClipLibrary::app().create(name);
}

// As large as the game shows it, on the colour of the meadow.
static const Exhibit clip("clip:NAME", "a clip of the drawings or movies, or a whole file: clip:store.svg", [](const std::string& name) {
    auto& stage = Stage::get();
    const auto clip = findClip(name);
    constexpr double BORDER = 10;
    const Rect contents = clip->contents();
    // The smallest wins, so a big clip shrinks to fit: on a stage 720 wide, contents 1000 wide get
    // at most 0.7 instead of 1.5.
    const double scale = std::min(
        {stage.area.width / 480, (stage.area.width - 2 * BORDER) / contents.width, (stage.area.height - 2 * BORDER) / contents.height});
    clip->setScale(scale);
    // Contents need not begin at 0: with contents.x = -30 and scale 2, x becomes 70 and the left
    // edge lands on 10.
    clip->x = BORDER - contents.x * scale;
    clip->y = BORDER - contents.y * scale;
    clip->play();
    const Rect area{0, 0, contents.width * scale + 2 * BORDER, contents.height * scale + 2 * BORDER};
    stage.gpu->addChild(make<Quad>(area, 0x9CC7A5));
    stage.classic->addChild(clip);
    return area;
});
