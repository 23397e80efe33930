#pragma once
#include "runtime/core/Callback.h"
#include "runtime/value/Value.h"

// Asks players who have come some way what they think of the game, and leads them to its page in the app store.
class RatingController : public Owner {
public:
    // "true" once the page was opened, and once the player has recommended the game: then that question is not asked again.
    static constexpr std::string_view RATING_SHOWED = "rating_showed_000", ASK_FOR_SHARE_SHOWED = "ask_for_share_000";

    static RatingController& getInstance() { return single<RatingController>(); }

    // On the map, when its turn has come; at most once a run.
    void showRating();
    void openRatePage();

    // A player's comments, by e-mail or to the server. Nothing asks for them at present.
    bool canSendEmail() const;
    void sendEmail(const std::string& text, const CallbackWith<bool, const std::string&>& callback);
    void saveRating(std::string_view text, std::string_view email, const CallbackWith<const Value&>& callback);

private:
    bool hasOpenedInThisSession = false;
};
