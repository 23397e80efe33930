#pragma once
#include <optional>
#include <string>

// Somebody who signs in with the stand-in for the social network. Every name is a person, the same one on every device. There are no
// passwords: a token only tells the local server who is meant, and is good for nothing anywhere else.
struct Person {
    static constexpr auto DEFAULT_NAME = "Ana";
    // In place of the recipients of a request: only the server knows who else has signed in, and chooses for the player.
    static constexpr auto CLOSEST_FRIENDS = "closest_friends";

    static bool isName(std::string_view name);  // 1 to 40 letters
    static std::optional<Person> ofToken(std::string_view token);

    std::string id() const;  // in the social network: 15 digits, which no made-up person has
    std::string token() const;

    std::string name = DEFAULT_NAME;
};
