#pragma once
#include <functional>
#include <string>
#include <vector>

class TestServer;

// The entries of the side modes, also those that nothing on the map leads to: for tools/look and the tests.
struct NamedMode {
    std::string name;
    int highestLevel;                                         // of a player who would see it
    std::function<void()> open;                               // with the map on the screen
    std::function<void(TestServer&)> prepare = [](auto&) {};  // before the game starts: accounts, date, language
};
const std::vector<NamedMode>& allModes();
