/*
 * Draws one section of the map or a stack of them, with a button for every level, and hands back
 * the rectangle that they fill. The pictures go to the stage's gpu layer and the buttons to its
 * classic one, both with the same scale and top, so that they stay aligned. The pictures and the
 * levels' places are read from the package.
 */
#include "runtime/core/Text.h"
#include "runtime/display/AssetManager.h"
#include "runtime/display/Image.h"
#include "runtime/display/Stage.h"
#include "runtime/storage/Files.h"
#include "runtime/value/Json.h"
#include "runtime/vector/Clip.h"
#include "runtime/vector/ClipLibrary.h"
#include "runtime/vector/ClipText.h"
#include "tools/looks/Exhibit.h"

namespace {

std::string padded(int number) { return Text::join(number < 10 ? "0" : "", number); }

// Without any stars yet.
void addLevels(int section, double top, double scale) {
    const auto file = Json::read(Files::read(Files::package / Text::join("json/sections/section_", padded(section), ".json")).value());
    for (const auto& level : file["levels"].list()) {
        const int number = level["number"].toInt();
        const auto button = ClipLibrary::app().create("mcLevelButton");
        button->text("$number").setText(std::to_string(number));
        // Level 20 gets frame 9, as every tenth does; the others run through frames 2 to 7, so
        // level 7 gets 2 + 1 = 3.
        button->clip("$colors").goToAndStop(number % 10 == 0 ? 9 : 2 + number % 6);
        button->clip("$stars").goToAndStop(4);
        button->setScale(scale);
        button->x = (level["posX"].toInt() - 2) * scale;
        button->y = top + (level["posY"].toInt() - 9) * scale;
        Stage::get().classic->addChild(button);
    }
}

}

// As the map stacks them: the road leads upwards.
static const Exhibit section("section:NUMBER", "a section of the map with its levels, or a stack of them: section:36-38",
                             [](const std::string& which) {
                                 constexpr int WIDTH = 760, HEIGHT = 600;
                                 const size_t dash = which.find('-');
                                 // Without a dash both ends are the same, so 36 is a stack of one.
                                 const int first = std::atoi(which.c_str()),
                                           last = dash == std::string::npos ? first : std::atoi(which.c_str() + dash + 1);
                                 const auto& stage = Stage::get();
                                 // The smaller of the two scales lets the whole stack fit: for
                                 // 36-38 the height is shared by 3 * 600 = 1800 units.
                                 const double scale = std::min(stage.area.width / WIDTH, stage.area.height / (HEIGHT * (last - first + 1)));
                                 AssetManager assets;
                                 double top = 0;
                                 for (int number = last; number >= first; number--, top += HEIGHT * scale) {
                                     // The file's name has the bare number, section_7.xml, but the
                                     // texture's has two digits, section_07.
                                     assets.load(Files::package / "android" / Text::join("section_", number, ".xml"));
                                     const auto texture = assets.getTexture("section_" + padded(number));
                                     if (!texture) throw std::runtime_error("There is no section " + which + ".");
                                     const auto picture = make<Image>(texture);
                                     picture->setScale(scale);
                                     picture->y = top;
                                     stage.gpu->addChild(picture);
                                     addLevels(number, top, scale);
                                 }
                                 return Rect{0, 0, WIDTH * scale, top};
                             });
