#pragma once
#include <string_view>

// Under these names the ResourceManager keeps what was loaded; a movie file is called the same. Those that end in "_" go on with a number
// or a name: Text::join(Resource::LEVEL, 57).
namespace Resource {

// map, sections and levels
constexpr std::string_view MAP = "map";
constexpr std::string_view SECTION = "section_";  // records and art of a section
constexpr std::string_view GAME = "game_";        // the picture behind a level: "game_07", "game_09s" at a boss, "game_endless_01"
constexpr std::string_view LEVEL = "level_";
constexpr std::string_view CHAPTER = "chapter";
constexpr std::string_view OWLS = "owls";
constexpr std::string_view COMING_SOON = "coming_soon";
constexpr std::string_view INIT = "init";

// friends, gifts and rankings
constexpr std::string_view RANKING = "ranking";
constexpr std::string_view RANKING_GLOBAL = "ranking_";
constexpr std::string_view GIFTS = "gifts";
constexpr std::string_view RECEIVED_GIFTS = "received_gifts";  // the server's reply, no movie
constexpr std::string_view INBOX = "inbox";
constexpr std::string_view UNLOCK_LEVEL = "friends";
constexpr std::string_view INVITE = "invite";
constexpr std::string_view UNLOCK_REQUESTS = "unlock_requests";
constexpr std::string_view RANKING_PASS_RED = "ranking_pass_red";
constexpr std::string_view RANKING_PASS_GREEN = "ranking_pass_green";
constexpr std::string_view LEVEL_PASS_RED = "level_pass_red";
constexpr std::string_view LEVEL_PASS_GREEN = "level_pass_green";
constexpr std::string_view RUZUS_HAPPY = "ruzus_happy";

// windows and features
constexpr std::string_view WORD = "word";
constexpr std::string_view HEARTS_OVER = "hearts_over";
constexpr std::string_view STORE = "store";
constexpr std::string_view LANGUAGE = "language";
constexpr std::string_view RESULT_RUZU_WIN = "result_ruzu_win";
constexpr std::string_view TUTORIAL = "tutorial";
constexpr std::string_view POWERS = "powers";
constexpr std::string_view POWERS_BIG_ICONS = "powers_big_icons";
constexpr std::string_view WARNING = "warning";
constexpr std::string_view REWARD = "reward";
constexpr std::string_view DAILY = "daily";
constexpr std::string_view DAILY_SPIN = "dailyspin";
constexpr std::string_view WORD_OF_THE_DAY = "wordday";
constexpr std::string_view BOOSTERS = "boosters";
constexpr std::string_view CHALLENGE = "challenge";
constexpr std::string_view NEWGAME = "newgame";

// side modes and events
constexpr std::string_view VERSUS = "versus";
constexpr std::string_view CHEST = "chest";
constexpr std::string_view CHRISTMAS_GIFTS = "christmasGifts";
constexpr std::string_view CHRISTMAS_CHALLENGE = "christmasChallenge";
constexpr std::string_view CHALLENGE_CHRISTMAS = "challenge_christmas";

// music
constexpr std::string_view SOUND_MAINMENU = "sound_mainmenu";
constexpr std::string_view SOUND_BOSS = "sound_boss";
constexpr std::string_view SOUND_ENDLESS = "sound_endless";
constexpr std::string_view SOUND_GAME_01 = "sound_game_01";
constexpr std::string_view SOUND_GAME_02 = "sound_game_02";
constexpr std::string_view SOUND_GAME_03 = "sound_game_03";
constexpr std::string_view SOUND_GAME_04 = "sound_game_04";
constexpr std::string_view SOUND_GAME_05 = "sound_game_05";

}
