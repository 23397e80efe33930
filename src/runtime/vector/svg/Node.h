#pragma once
#include <pugixml.hpp>
#include <string_view>

// What an element of a drawing is to the game.
namespace svg {

using Node = pugi::xml_node;

std::string_view label(Node node);
double length(Node node, const char* attribute, double otherwise = 0);

bool isGroup(Node node);
bool isNamed(Node node);  // "$title": the game reaches for these
bool isFrame(Node node);  // "1", "#open": of a clip that shows one at a time
bool hasFrames(Node node);
bool isBox(Node node);     // "$title.box": what a text has to fit into
bool isSilent(Node node);  // definitions, and what the editor notes for itself

}
