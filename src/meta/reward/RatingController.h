#pragma once
#include <string_view>

// The game's page in the app store.
class RatingController {
public:
    static constexpr std::string_view PACKAGE_ID = "com.pondwick.runemeadow";
    static constexpr std::string_view RATING_SHOWED = "rating_showed_000";  // "true" once the page was opened

    static RatingController& getInstance();

    void openRatePage();
};
