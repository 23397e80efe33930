/*
 * Gives each text a constant whose value is the key under which the language tables hold it. A
 * caller passes the constant to LanguageData::localize(), which asks the table of the present
 * language. The value is thus a contract with the built-in Portuguese table and the JSON files of
 * the other languages: a constant can be renamed in the code alone, a changed value must change in
 * every table too. The compiler checks the constant but not whether a table has its key. Spelling
 * varies between underscores and inner capitals, so take a key from here rather than forming it by
 * a pattern.
 */
#pragma once
#include <string_view>

// Every text of the game by name. What stands in brackets in a text, "[number]", is filled in by whoever shows it.
namespace LanguageKey {

// Letters, words and what goals count
inline constexpr std::string_view LETTER_RMW = "letter_rmw";
// Serves twice in LevelGoalType::getTextByType(): as the plural for a goal of letters, and behind
// the number in a goal for words of a certain length.
inline constexpr std::string_view LETTERS_RMW = "letters_rmw";
// Not the text that getTextByType() takes for letters; that one comes from the pair above.
inline constexpr std::string_view LETTER_X = "letter_x";
inline constexpr std::string_view LETTERS_X = "letters_x";
// For goals without a word length, getTextByType() keeps what stands before the first blank of
// this text or its plural. A translation must therefore begin with the noun itself: "word found"
// would be shown as "word".
inline constexpr std::string_view WORD = "word";
// Equal in name and value to LevelGoalType::WORDS. Within that struct's members the bare name
// means the goal type, so this one needs its namespace there.
inline constexpr std::string_view WORDS = "words";
// The goal type for this pair is "vogal", so the type can't be passed to localize() in place of
// the key; the table in getTextByType() translates between them.
inline constexpr std::string_view VOWEL = "vowel";
inline constexpr std::string_view VOWELS = "vowels";
// Here the singular is spelled like its goal type, "consonant". That holds for few types and is
// nothing to rely on.
inline constexpr std::string_view CONSONANT = "consonant";
inline constexpr std::string_view CONSONANTS = "consonants";
// Singular and plural are two keys here, whereas LevelGoalType::BOX and LevelGoalType::BOXES are
// the same value, "boxes". Passing the goal type to localize() would bring the plural for a single
// box as well.
inline constexpr std::string_view BOX = "box";
inline constexpr std::string_view BOXES = "boxes";
// The matching goal type is "remove", not "moss". The type "moss_over" has no row in
// getTextByType() and so no noun.
inline constexpr std::string_view MOSS = "moss";
// The plural of the key above. Its capital P belongs to the key, and as getTextByType() gives
// plurals by default, this is the form shown unless a caller asks for the singular.
inline constexpr std::string_view MOSSP = "mossP";
// The noun for goals of type "holes": the type is named after the exit, the text after the hat.
inline constexpr std::string_view TOP_HAT = "top_hat";
inline constexpr std::string_view TOP_HATS = "top_hats";
// Stands for the goal type "blue_special", as the green pair below does for "green_special".
// "pink_special" has no counterpart, since no goal counts it.
inline constexpr std::string_view BLUE_LETTER = "blue_letter";
inline constexpr std::string_view BLUE_LETTERS = "blue_letters";
inline constexpr std::string_view GREEN_LETTER = "green_letter";
inline constexpr std::string_view GREEN_LETTERS = "green_letters";
// The noun for the goal type "mutator".
inline constexpr std::string_view ILLUSION = "illusion";
inline constexpr std::string_view ILLUSIONS = "illusions";
// Names goals of type "points", in singular and plural alike. A translation has to fit beside any
// number.
inline constexpr std::string_view SCORE = "score";
// A text of its own beside WORD; getTextByType() takes WORD for the singular.
inline constexpr std::string_view ONE_WORD_RMW = "one_word_rmw";

// Beside the board
inline constexpr std::string_view STAGE = "stage";
inline constexpr std::string_view GOAL = "goal";
// Has the same value as LevelGoalType::POINTS, but goals of that type are named with SCORE.
// Changing this text leaves the noun of such goals as it is.
inline constexpr std::string_view POINTS = "points";
// Here the plural comes first and the singular after it; elsewhere in the list the order is mostly
// the reverse.
inline constexpr std::string_view PLAYS_LEFT = "plays_left";
inline constexpr std::string_view PLAY_LEFT = "play_left";
inline constexpr std::string_view TIME_LEFT = "time_left";
// The plural, ENERGIES, stands with the lives further down.
inline constexpr std::string_view ENERGY = "energy";
inline constexpr std::string_view STAR = "star";
// This pair carries its number in words at the end of the key, "singular" and "plural", instead of
// an added "s".
inline constexpr std::string_view STAR_SCORE_SINGULAR = "star_score_singular";
inline constexpr std::string_view STAR_SCORE_PLURAL = "star_score_plural";
inline constexpr std::string_view WORDS_FOUND = "words_found";
inline constexpr std::string_view BIGGEST_WORD = "biggest_word";
inline constexpr std::string_view MAX = "max";
inline constexpr std::string_view SHORT = "short";
inline constexpr std::string_view DUPLICATE = "duplicate";
inline constexpr std::string_view INCORRECT = "incorrect";
// Six compliments, each with its own key. Their order here gives no rank; whoever shows them has
// to bring one.
inline constexpr std::string_view COMPLIMENT_GOOD = "compliment_good";
inline constexpr std::string_view COMPLIMENT_GREAT = "compliment_great";
inline constexpr std::string_view COMPLIMENT_AWESOME = "compliment_awesome";
inline constexpr std::string_view COMPLIMENT_EXCELLENT = "compliment_excellent";
inline constexpr std::string_view COMPLIMENT_FANTASTIC = "compliment_fantastic";
inline constexpr std::string_view COMPLIMENT_UNBELIEVABLE = "compliment_unbelievable";

// Goals as sentences
inline constexpr std::string_view MATCH_X_PIECES = "match_x_pieces";
// An X or Y in these names marks a number that the caller has to fill in. Localizing alone leaves
// the bracketed part in the sentence.
inline constexpr std::string_view MATCH_LETTER_X_TIMES = "match_letter_x_times";
inline constexpr std::string_view MATCH_X_VOWELS = "match_x_vowels";
inline constexpr std::string_view MATCH_X_CONSONANTS = "match_x_consonants";
// One word has a sentence of its own, because noun and verb may change with the number in the five
// languages. The caller chooses: 1 takes this key, 3 takes FIND_X_WORDS, and 3 words of 5 letters
// take FIND_X_WORDS_OF_Y_LETTERS.
inline constexpr std::string_view FIND_ONE_WORD = "find_one_word";
inline constexpr std::string_view FIND_X_WORDS = "find_x_words";
// Two numbers go into this sentence, and languages may order them differently. Fill them in by the
// name of the bracket, not by position.
inline constexpr std::string_view FIND_X_WORDS_OF_Y_LETTERS = "find_x_words_of_y_letters";
// Neither this goal nor the next has a second form for a single piece, so their wording has to
// suit any amount.
inline constexpr std::string_view BREAK_THE_BOXES = "break_the_boxes";
inline constexpr std::string_view OCCUPY_ALL_TILES_WITH_MOSS = "occupy_all_tiles_with_moss";
// Hats, blue letters, green letters and illusions follow the same pattern as the words: one key
// for a single piece, one for a number.
inline constexpr std::string_view BRING_ONE_HAT_TO_THE_BOTTOM = "bring_one_hat_to_the_bottom";
inline constexpr std::string_view BRING_X_HATS_TO_THE_BOTTOM = "bring_x_hats_to_the_bottom";
inline constexpr std::string_view REMOVE_ONE_BLUE_LETTER = "remove_one_blue_letter";
inline constexpr std::string_view REMOVE_X_BLUE_LETTERS = "remove_x_blue_letters";
inline constexpr std::string_view REMOVE_ONE_GREEN_LETTER = "remove_one_green_letter";
inline constexpr std::string_view REMOVE_X_GREEN_LETTERS = "remove_x_green_letters";
inline constexpr std::string_view REMOVE_ONE_ILLUSION = "remove_one_illusion";
inline constexpr std::string_view REMOVE_X_ILLUSIONS = "remove_x_illusions";
inline constexpr std::string_view LEAVE_OWL_WITH_NO_ENERGY = "leave_owl_with_no_energy";
inline constexpr std::string_view REACH_X_POINTS = "reach_x_points";
inline constexpr std::string_view COMPLETE_THE_GOALS = "complete_the_goals";
// Again a pair for one and for several; with a count of 1 the second sentence would be wrong in
// grammar.
inline constexpr std::string_view YOU_HAVE_ONLY_ONE_GOAL_LEFT = "you_have_only_one_goal_left";
inline constexpr std::string_view YOU_HAVE_ONLY_X_GOALS_LEFT = "you_have_only_x_goals_left";

// Playing a level
inline constexpr std::string_view PLAY = "play";
// Close to TRY_AGAIN in sense but a text apart, so a translator can word the two differently.
inline constexpr std::string_view PLAY_AGAIN = "play_again";
inline constexpr std::string_view TO_CONTINUE = "to_continue";
inline constexpr std::string_view TRY_AGAIN = "try_again";
inline constexpr std::string_view FINISH = "finish";
inline constexpr std::string_view COMPLETED = "completed";
inline constexpr std::string_view FAILED = "failed";
inline constexpr std::string_view LEVEL_COMPLETED = "level_completed";
inline constexpr std::string_view LOST_CHEER = "lost_cheer";
inline constexpr std::string_view NO_PLAYS_LEFT = "no_plays_left";
inline constexpr std::string_view NO_TIME_LEFT = "no_time_left";
inline constexpr std::string_view OOPS_BOMB_EXPLODED = "oops_bomb_exploded";
inline constexpr std::string_view SO_CLOSE = "so_close";
// Has no form for a single play here; PLAY_LEFT and PLAYS_LEFT are the pair that has both.
inline constexpr std::string_view X_PLAYS = "x_plays";
inline constexpr std::string_view X_SECONDS_RMW = "x_seconds_rmw";
// Not to be mixed up with FOR_FREE among the lives: two keys, two texts.
inline constexpr std::string_view FREE = "free";
inline constexpr std::string_view LEVEL_RESULT_CONTINUE_MESSAGE = "level_result_continue_message";
inline constexpr std::string_view QUIT_TITLE = "quit_title";
inline constexpr std::string_view QUIT = "quit";
inline constexpr std::string_view QUIT_HINT = "quit_hint";
inline constexpr std::string_view CANCEL = "cancel";
inline constexpr std::string_view CHAPTER_COMPLETED_RMW = "chapter_completed_rmw";
inline constexpr std::string_view FINISHED_ALL_LEVELS_RMW = "finished_all_levels_rmw";
inline constexpr std::string_view NEW_LEVELS = "new_levels";
inline constexpr std::string_view COMING_SOON = "coming_soon";
// Differs from the next name by a single letter. Either one compiles, so a slip between them shows
// up only as the wrong text on the screen.
inline constexpr std::string_view UNLOCKS_ON_LEVEL_X_RMW = "unlocks_on_level_x_rmw";
inline constexpr std::string_view UNLOCKS_ON_LEVEL__RMW = "unlocks_on_level__rmw";
// The numbers have two digits, and the zero belongs to the key. Code that forms such a key from a
// counter must pad it: 1 becomes "warning_01".
inline constexpr std::string_view WARNING_01 = "warning_01";
inline constexpr std::string_view WARNING_02 = "warning_02";
inline constexpr std::string_view WARNING_03 = "warning_03";

// Loading, connection, updates
inline constexpr std::string_view LOADING = "loading";
// The underscore at the end is part of the key; "loading_words" would ask the table for something
// else. The same goes for YOU_WON_, YOU_SURPASSED_ and GET_NOTIFIED_BY_EMAIL_.
inline constexpr std::string_view LOADING_WORDS_ = "loading_words_";
inline constexpr std::string_view FAILED_TO_CONNECT_RMW = "failed_to_connect_rmw";
inline constexpr std::string_view CHECK_CONNECTION_RMW = "check_connection_rmw";
inline constexpr std::string_view UPDATE_APP_TITLE = "update_app_title";
inline constexpr std::string_view UPDATE_APP_DESC = "update_app_desc";
inline constexpr std::string_view UPDATE_NOW = "update_now";
// The label for the word itself. LanguageData::LANGUAGE has the same name but holds the code of
// the present language, such as "en"; inside LanguageData the bare name means that code.
inline constexpr std::string_view LANGUAGE = "language";

// Powers and boosters
inline constexpr std::string_view BOOSTER_HELP = "booster_help";
// The suffix is set key by key: shuffle and rainbow have it, hammer, wand, switch and hint don't.
inline constexpr std::string_view POWER_SHUFFLE_RMW = "power_shuffle_rmw";
inline constexpr std::string_view POWER_HAMMER = "power_hammer";
inline constexpr std::string_view POWER_WAND = "power_wand";
inline constexpr std::string_view POWER_SWITCH = "power_switch";
inline constexpr std::string_view POWER_HINT = "power_hint";
inline constexpr std::string_view POWER_RAINBOW_RMW = "power_rainbow_rmw";
// This power and the next have a name but no description in the list below, unlike the six before
// them.
inline constexpr std::string_view POWER_TRICK = "power_trick";
inline constexpr std::string_view POWER_POUCH = "power_pouch";
// The key of a description can't be formed from the key of the name: "power_wand" goes with
// "power_description_wand_rmw", while "power_hammer" goes with "power_description_hammer". Pair
// the constants by hand.
inline constexpr std::string_view POWER_DESCRIPTION_SHUFFLE_RMW = "power_description_shuffle_rmw";
inline constexpr std::string_view POWER_DESCRIPTION_HAMMER = "power_description_hammer";
inline constexpr std::string_view POWER_DESCRIPTION_WAND_RMW = "power_description_wand_rmw";
inline constexpr std::string_view POWER_DESCRIPTION_SWITCH_RMW = "power_description_switch_rmw";
inline constexpr std::string_view POWER_DESCRIPTION_HINT_RMW = "power_description_hint_rmw";
inline constexpr std::string_view POWER_DESCRIPTION_RAINBOW_RMW = "power_description_rainbow_rmw";
// Of the five booster descriptions, the one for time alone ends in the suffix. Boosters have no
// name keys in this group.
inline constexpr std::string_view BOOSTER_DESCRIPTION_MOVES = "booster_description_moves";
inline constexpr std::string_view BOOSTER_DESCRIPTION_TIME_RMW = "booster_description_time_rmw";
inline constexpr std::string_view BOOSTER_DESCRIPTION_GREEN = "booster_description_green";
inline constexpr std::string_view BOOSTER_DESCRIPTION_BLUE = "booster_description_blue";
inline constexpr std::string_view BOOSTER_DESCRIPTION_BOMB = "booster_description_bomb";
inline constexpr std::string_view ADDING_MORE_MOVES_TRY = "adding_more_moves_try";
inline constexpr std::string_view REMEMBER_ACTIVATE_BOOSTER = "remember_activate_booster";

// Lessons
inline constexpr std::string_view TUTORIAL_001_1_RMW = "tutorial_001_1_rmw";
// A lesson's key holds a number of three digits, then the step, counted from 1. Lessons 001 and
// 002 have three steps, 004 has two, and the others one.
inline constexpr std::string_view TUTORIAL_001_2_RMW = "tutorial_001_2_rmw";
inline constexpr std::string_view TUTORIAL_001_3_RMW = "tutorial_001_3_rmw";
inline constexpr std::string_view TUTORIAL_002_1_RMW = "tutorial_002_1_rmw";
inline constexpr std::string_view TUTORIAL_002_2_RMW = "tutorial_002_2_rmw";
inline constexpr std::string_view TUTORIAL_002_3_RMW = "tutorial_002_3_rmw";
inline constexpr std::string_view TUTORIAL_003_1_RMW = "tutorial_003_1_rmw";
inline constexpr std::string_view TUTORIAL_004_1_RMW = "tutorial_004_1_rmw";
inline constexpr std::string_view TUTORIAL_004_2_RMW = "tutorial_004_2_rmw";
// The numbers have gaps: 004 is followed by 007, and 091 by 134. Code that walks through the
// lessons needs a list of those that exist, not a counter.
inline constexpr std::string_view TUTORIAL_007_1_RMW = "tutorial_007_1_rmw";
// Thanks to the leading zeros, sorting by key also sorts by number: "009" stands before "010",
// where "9" would stand after "10".
inline constexpr std::string_view TUTORIAL_009_1_RMW = "tutorial_009_1_rmw";
inline constexpr std::string_view TUTORIAL_010_1_RMW = "tutorial_010_1_rmw";
inline constexpr std::string_view TUTORIAL_011_1_RMW = "tutorial_011_1_rmw";
inline constexpr std::string_view TUTORIAL_018_1_RMW = "tutorial_018_1_rmw";
inline constexpr std::string_view TUTORIAL_021_1_RMW = "tutorial_021_1_rmw";
inline constexpr std::string_view TUTORIAL_023_1_RMW = "tutorial_023_1_rmw";
inline constexpr std::string_view TUTORIAL_041_1_RMW = "tutorial_041_1_rmw";
inline constexpr std::string_view TUTORIAL_081_1_RMW = "tutorial_081_1_rmw";
inline constexpr std::string_view TUTORIAL_091_1_RMW = "tutorial_091_1_rmw";
inline constexpr std::string_view TUTORIAL_134_1_RMW = "tutorial_134_1_rmw";
inline constexpr std::string_view TUTORIAL_182_1_RMW = "tutorial_182_1_rmw";
inline constexpr std::string_view TUTORIAL_201_1_RMW = "tutorial_201_1_rmw";

// Lives
inline constexpr std::string_view LIVES = "lives";
// The singular of the key above. Which of the two fits a count is the caller's choice, as
// localize() takes no number.
inline constexpr std::string_view LIFE = "life";
inline constexpr std::string_view RECHARGE_LIVES = "recharge_lives";
inline constexpr std::string_view UNLOCK_ASK = "unlock_ask";
inline constexpr std::string_view FOR_FREE = "for_free";
inline constexpr std::string_view ASK_FRIENDS_LIVES = "ask_friends_lives";
inline constexpr std::string_view NO_LIVES_LEFT = "no_lives_left";
inline constexpr std::string_view YOUR_LIVES_ARE_FULL_RMW = "your_lives_are_full_rmw";
inline constexpr std::string_view MORE_IN = "more_in";
inline constexpr std::string_view UNLOCK_IN = "unlock_in";
// Two texts for endless lives, one of them limited to the day; the word "today" sits inside the
// key, before the suffix.
inline constexpr std::string_view INFINITE_LIVES_RMW = "infinite_lives_rmw";
inline constexpr std::string_view INFINITE_LIVES_TODAY_RMW = "infinite_lives_today_rmw";
// From here four keys mirror those of the lives: the noun, recharging, asking friends and having
// none left. A change of wording in one set probably concerns the other.
inline constexpr std::string_view ENERGIES = "energies";
inline constexpr std::string_view RECHARGE_ENERGIES = "recharge_energies";
inline constexpr std::string_view ASK_FRIENDS_ENERGIES = "ask_friends_energies";
inline constexpr std::string_view NO_ENERGIES_LEFT = "no_energies_left";
inline constexpr std::string_view WATCH = "watch";
inline constexpr std::string_view WATCH_HEARTS = "watch_hearts";
// Four titles for one feature. The digit in WATCH_TITLE2 marks a second wording, not a number to
// fill in, and WATCH_DESCRIPTION2 is named in the same way.
inline constexpr std::string_view WATCH_TITLE = "watch_title";
inline constexpr std::string_view WATCH_TITLE2 = "watch_title2";
inline constexpr std::string_view WATCH_TITLE_SUCCESS = "watch_title_success";
inline constexpr std::string_view WATCH_TITLE_FAILED = "watch_title_failed";
inline constexpr std::string_view WATCH_DESCRIPTION = "watch_description";
inline constexpr std::string_view WATCH_DESCRIPTION2 = "watch_description2";

// Gold, store, packs
inline constexpr std::string_view BUY_GOLD = "buy_gold";
inline constexpr std::string_view BUY = "buy";
inline constexpr std::string_view BARS = "bars";
inline constexpr std::string_view GOLD = "gold";
// The plural of GOLD. Some languages have no such plural, yet each table needs an entry under both
// keys.
inline constexpr std::string_view GOLDS = "golds";
inline constexpr std::string_view FREE_GOLD = "free_gold";
inline constexpr std::string_view TO_GET = "to_get";
inline constexpr std::string_view STORE_FOR = "store_for";
inline constexpr std::string_view GOLD_WARNING_TEXT = "gold_warning_text";
// The form for one piece; the key above serves the other amounts.
inline constexpr std::string_view GOLD_WARNING_TEXT_ONE = "gold_warning_text_one";
inline constexpr std::string_view GOLD_WARNING_GET = "gold_warning_get";
inline constexpr std::string_view GOLD_WARNING_GO_ON = "gold_warning_go_on";
inline constexpr std::string_view GOLD_WARNING_CONTINUE = "gold_warning_continue";
inline constexpr std::string_view GOLD_WARNING_HEARTS = "gold_warning_hearts";
inline constexpr std::string_view GOLD_WARNING_FRIENDS = "gold_warning_friends";
// LanguageGenderUtil::isMale() tells which of the two articles a word takes. In Portuguese "carta"
// takes the feminine one and "livro" the masculine; in English, French and German it answers
// masculine for any word, so there the feminine text isn't reached through it.
inline constexpr std::string_view ARTICLE_MALE = "article_male";
inline constexpr std::string_view ARTICLE_FEMALE = "article_female";
inline constexpr std::string_view MORE_POPULAR = "more_popular";
inline constexpr std::string_view BEST_VALUE = "best_value";
// Singular and plural stand apart because the verb may change along with the noun: one friend has
// bought, three have.
inline constexpr std::string_view FRIEND_ALREADY_BOUGHT = "friend_already_bought";
inline constexpr std::string_view FRIENDS_ALREADY_BOUGHT = "friends_already_bought";
inline constexpr std::string_view STARTER_PACK = "starter_pack";
// Each of the three packs has a second key that ends in "_lower". It is a text from the table, not
// the first one converted at run time, so both need a translation.
inline constexpr std::string_view STARTER_PACK_LOWER = "starter_pack_lower";
inline constexpr std::string_view SUPER_PACK = "super_pack";
inline constexpr std::string_view SUPER_PACK_LOWER = "super_pack_lower";
inline constexpr std::string_view CHAMPIONS_PACK = "champions_pack";
inline constexpr std::string_view CHAMPIONS_PACK_LOWER = "champions_pack_lower";
inline constexpr std::string_view PROMOTION = "promotion";
inline constexpr std::string_view DAILY_DEAL_RMW = "daily_deal_rmw";
// PackUtil keeps this season and the spring apart as isValentines and isSpring(); either of them
// makes isSeasonal() true.
inline constexpr std::string_view VALENTINES_SALE_TITLE = "valentines_sale_title";
inline constexpr std::string_view SPRING_SALE_TITLE = "spring_sale_title";
// There is no form for a single day here, so the text must also read well with 1.
inline constexpr std::string_view DAYS_LEFT = "days_left";

// Prizes and quests
inline constexpr std::string_view PRIZE = "prize";
inline constexpr std::string_view YOU_WON_ = "you_won_";
inline constexpr std::string_view ALREADY_CLAIMED_PRIZE = "already_claimed_prize";
inline constexpr std::string_view PRIZE_HAS_EXPIRED = "prize_has_expired";
inline constexpr std::string_view DAILY_PRIZE = "daily_prize";
inline constexpr std::string_view DAILY_PRIZE_DESCRIPTION = "daily_prize_description";
// Belongs to the daily prize, as the two keys before it; the daily spin below has its own set.
inline constexpr std::string_view DAILY_PRIZE_NEW_ROUND = "daily_prize_new_round";
inline constexpr std::string_view DAILY_DAY = "daily_day";
inline constexpr std::string_view DAILY_TODAY = "daily_today";
inline constexpr std::string_view DAILY_TOMORROW = "daily_tomorrow";
inline constexpr std::string_view MYSTERY_BOX = "mystery_box";
// "dailyspin" is one word in these keys, where the prize has "daily_prize" with an underscore.
inline constexpr std::string_view DAILYSPIN_TITLE = "dailyspin_title";
inline constexpr std::string_view DAILYSPIN_SPIN = "dailyspin_spin";
inline constexpr std::string_view DAILYSPIN_ONEFREE = "dailyspin_onefree";
inline constexpr std::string_view DAILYSPIN_COLLECT = "dailyspin_collect";
inline constexpr std::string_view QUESTS_TITLE = "quests_title";
inline constexpr std::string_view QUESTS_PRIZE = "quests_prize";
inline constexpr std::string_view QUESTS_COLLECT = "quests_collect";
inline constexpr std::string_view QUESTS_COMPLETED = "quests_completed";
inline constexpr std::string_view QUESTS_NEW = "quests_new";
inline constexpr std::string_view QUESTS_SOON = "quests_soon";
// Written with inner capitals, while its neighbours use underscores. QUESTS_SOON is a separate
// text, so the two aren't interchangeable.
inline constexpr std::string_view MORE_QUESTS_SOON = "moreQuestsSoon";

// Daily challenge, word of the day, chests
inline constexpr std::string_view DAILY_CHALLENGE_TITLE = "dailyChallengeTitle";
// The keys of this block are spelled with inner capitals up to TO_CONTINUE_DAILY_CHALLENGE. The
// constant names don't show it, so read the value when adding an entry to a table.
inline constexpr std::string_view DAILY_CHALLENGE_DESCRIPTION = "dailyChallengeDescription";
inline constexpr std::string_view DAILY_CHALLENGE_COMPLETE_DESCRIPTION = "dailyChallengeCompleteDescription";
inline constexpr std::string_view DAILY_CHALLENGE_CONTINUE_TITLE = "dailyChallengeContinueTitle";
inline constexpr std::string_view DAILY_CHALLENGE_CONTINUE_DESCRIPTION = "dailyChallengeContinueDescription";
inline constexpr std::string_view TO_CONTINUE_DAILY_CHALLENGE = "toContinueDailyChallenge";
// One underscore here, two in the next key, and "dailyChallengeTitle" above is a third text. All
// three are looked up separately.
inline constexpr std::string_view DAILY_CHALLENGE = "daily_challenge";
inline constexpr std::string_view DAILY__CHALLENGE = "daily__challenge";
inline constexpr std::string_view FIND_WORD_OF_DAY_AND_GOLD = "find_word_of_day_and_gold";
// Ends in the suffix, whereas the sentence before it, which also speaks of gold, doesn't.
inline constexpr std::string_view FIND_THE_WORD_OF_THE_DAY_RMW = "find_the_word_of_the_day_rmw";
inline constexpr std::string_view WORD_OF_THE_DAY = "word_of_the_day";
inline constexpr std::string_view NEW_WORDS_EVERY_DAY = "new_words_every_day";
inline constexpr std::string_view CHALLENGE_RMW = "challenge_rmw";
inline constexpr std::string_view CHALLENGE_COMPLETED_RMW = "challenge_completed_rmw";
inline constexpr std::string_view CHEST_TILE = "chest_title";
inline constexpr std::string_view CHEST_DESCRIPTION = "chest_description";

// Challenges between friends
inline constexpr std::string_view CHALLENGE_FRIENDS_TITLE = "challenge_friends_title";
// All keys of this group begin with "challenge_friends_", which keeps them apart from
// CHALLENGE_RMW and the texts of the daily challenge.
inline constexpr std::string_view CHALLENGE_FRIENDS_NEW_CHALLENGE = "challenge_friends_new_challenge";
inline constexpr std::string_view CHALLENGE_FRIENDS_CHOOSE_OPPONENT = "challenge_friends_choose_opponent";
inline constexpr std::string_view CHALLENGE_FRIENDS_YOUR_TURN = "challenge_friends_your_turn";
inline constexpr std::string_view CHALLENGE_FRIENDS_THEIR_TURN = "challenge_friends_their_turn";
inline constexpr std::string_view CHALLENGE_FRIENDS_COMPLETE = "challenge_friends_complete";
inline constexpr std::string_view CHALLENGE_FRIENDS_CHALLENGING = "challenge_friends_challenging";
inline constexpr std::string_view CHALLENGE_FRIENDS_WAITING = "challenge_friends_waiting";
// LOSS and WIN are other texts than YOU_LOSE and YOU_WIN at the end of the group.
inline constexpr std::string_view CHALLENGE_FRIENDS_LOSS = "challenge_friends_loss";
inline constexpr std::string_view CHALLENGE_FRIENDS_WIN = "challenge_friends_win";
inline constexpr std::string_view CHALLENGE_FRIENDS_REMATCH = "challenge_friends_rematch";
inline constexpr std::string_view CHALLENGE_FRIENDS_CHALLENGE = "challenge_friends_challenge";
// A separate text for a repeated challenge; REMATCH is a third one.
inline constexpr std::string_view CHALLENGE_FRIENDS_CHALLENGE_AGAIN = "challenge_friends_challenge_again";
inline constexpr std::string_view CHALLENGE_FRIENDS_SEND = "challenge_friends_send";
inline constexpr std::string_view CHALLENGE_FRIENDS_YOU_WIN = "challenge_friends_you_win";
inline constexpr std::string_view CHALLENGE_FRIENDS_YOU_LOSE = "challenge_friends_you_lose";

// Friends and inbox
inline constexpr std::string_view RANKING_TITLE = "ranking_title";
inline constexpr std::string_view RANKING_HELP = "ranking_help";
inline constexpr std::string_view CONNECT = "connect";
inline constexpr std::string_view REQUEST_FRIENDS_PERMISSION = "request_friends_permission";
// Five keys in a row with inner capitals, down to HELP_EACH_OTHER.
inline constexpr std::string_view PLAY_WITH_FRIENDS = "playWithFriends";
inline constexpr std::string_view WE_WILL_NEVER_POST = "weWillNeverPost";
inline constexpr std::string_view COMPARA_SCORE = "comparaScore";
// The amount is written into the key. If the gift changes, the text has to change in all
// languages, as the key offers no number to fill in.
inline constexpr std::string_view GET_100_GOLD = "get100Gold";
inline constexpr std::string_view HELP_EACH_OTHER = "helpEachOther";
inline constexpr std::string_view FRIENDS = "friends";
// The underscore in front belongs to the value: "friends" and "_friends" are two entries in a
// table. "_of_" has one on each side.
inline constexpr std::string_view _FRIENDS = "_friends";
inline constexpr std::string_view _OF_ = "_of_";
inline constexpr std::string_view INBOX = "inbox";
inline constexpr std::string_view MESSAGE = "message";
// The plural of the key above; the caller picks by the number of messages.
inline constexpr std::string_view MESSAGES = "messages";
inline constexpr std::string_view ACCEPT = "accept";
// A text of its own, not ACCEPT with a word added, since word order differs between languages.
inline constexpr std::string_view ACCEPT_ALL = "accept_all";
inline constexpr std::string_view SOMEONE = "someone";
inline constexpr std::string_view HELP = "help";
inline constexpr std::string_view HELP_FRIENDS = "help_friends";
inline constexpr std::string_view NEED_HEART = "need_heart";
inline constexpr std::string_view HEART_RECEIVED = "heart_received";
inline constexpr std::string_view FRIEND_SENT_LIFE = "friend_sent_life";
inline constexpr std::string_view NEED_HELP = "need_help";
inline constexpr std::string_view HELP_ME = "help_me";
inline constexpr std::string_view HELP_ME_COMPLETE_LEVEL = "help_me_complete_level";
inline constexpr std::string_view HELP_ME_WITH_HEART_PLEASE = "help_me_with_heart_please";
inline constexpr std::string_view I_SENT_YOU_HEART = "i_sent_you_heart";
// This one and the next say much the same, once of a friend and once with a name.
inline constexpr std::string_view FRIEND_HELP_YOU = "friend_help_you";
inline constexpr std::string_view NAME_HELP_YOU = "name_help_you";
inline constexpr std::string_view INVITE_TITLE = "invite_title";
// As with WATCH_TITLE2, the digit stands for a second wording.
inline constexpr std::string_view INVITE_TITLE2 = "invite_title2";
inline constexpr std::string_view SENT_YOU_REQUEST = "sent_you_request";
inline constexpr std::string_view INVITE = "invite";
inline constexpr std::string_view SEND_LIVES = "send_lives";
inline constexpr std::string_view SEND_ENERGY = "send_energy";
inline constexpr std::string_view SEND = "send";
inline constexpr std::string_view SELECT_ALL = "select_all";
// The title and sentence after sending; REQUEST_NOT_SENT and the two keys after it cover the
// opposite case.
inline constexpr std::string_view REQUEST_SENT = "request_sent";
inline constexpr std::string_view WE_SENT_YOUR_REQUEST = "we_sent_your_request";
inline constexpr std::string_view ASK_FRIENDS_FOR_HELP = "ask_friends_for_help";
inline constexpr std::string_view REQUEST_NOT_SENT = "request_not_sent";
inline constexpr std::string_view NO_FRIEND_SELECTED = "no_friend_selected";
inline constexpr std::string_view DONT_FORGET_SEND_REQUEST = "dont_forget_send_request";
inline constexpr std::string_view UNLOCK_MORE_LEVEL = "unlock_more_level";
inline constexpr std::string_view UNLOCK_UNLOCK = "unlock_unlock";
inline constexpr std::string_view YOU_BEAT_A_FRIEND = "you_beat_a_friend";
inline constexpr std::string_view NOTIFY = "notify";
// Three forms: one friend with a level number, several friends with a level number, and one friend
// without the number. The last has no X in its name, so nothing is announced there to fill in.
inline constexpr std::string_view PASS_LEVEL_X_FRIEND_BEHIND = "pass_level_x_friend_behind";
inline constexpr std::string_view PASS_LEVEL_X_FRIENDS_BEHIND = "pass_level_x_friends_behind";
inline constexpr std::string_view PASS_LEVEL_FRIEND_BEHIND = "pass_level_friend_behind";
inline constexpr std::string_view YOU_SURPASSED_ = "you_surpassed_";
inline constexpr std::string_view LIKE = "like";

// Posts
inline constexpr std::string_view SHARE = "share";
// Title and description are separate keys. Here the title ends in the suffix and its description
// doesn't, so the second can't be had by adding "_description" to the first.
inline constexpr std::string_view AUTO_SHARE_POINTS_PASS_RMW = "auto_share_points_pass_rmw";
inline constexpr std::string_view AUTO_SHARE_POINTS_PASS_DESCRIPTION = "auto_share_points_pass_description";
// For this post, the thanks, the explosion and the finished level, the description's key is the
// title's with "_description" added.
inline constexpr std::string_view AUTO_SHARE_LEVEL_PASS = "auto_share_level_pass";
inline constexpr std::string_view AUTO_SHARE_LEVEL_PASS_DESCRIPTION = "auto_share_level_pass_description";
inline constexpr std::string_view AUTO_SHARE_THANK_YOU_UNLOCK = "auto_share_thank_you_unlock";
inline constexpr std::string_view AUTO_SHARE_THANK_YOU_UNLOCK_DESCRIPTION = "auto_share_thank_you_unlock_description";
// This post and the five after it have no description key; code that treats all posts alike must
// allow for that.
inline constexpr std::string_view AUTO_SHARE_WORD_RMW = "auto_share_word_rmw";
inline constexpr std::string_view AUTO_SHARE_PASS_FRIEND = "auto_share_pass_friend";
inline constexpr std::string_view AUTO_SHARE_WIN_FRIEND = "auto_share_win_friend";
inline constexpr std::string_view AUTO_SHARE_POWER = "auto_share_power";
inline constexpr std::string_view AUTO_SHARE_HELP_GIVEN = "auto_share_help_given";
inline constexpr std::string_view AUTO_SHARE_HEART_GIVEN = "auto_share_heart_given";
inline constexpr std::string_view AUTO_SHARE_EXPLODE = "auto_share_explode";
inline constexpr std::string_view AUTO_SHARE_EXPLODE_DESCRIPTION = "auto_share_explode_description";
inline constexpr std::string_view AUTO_SHARE_LEVEL_FINISHED = "auto_share_level_finished";
inline constexpr std::string_view AUTO_SHARE_LEVEL_FINISHED_DESCRIPTION = "auto_share_level_finished_description";
// A second description for the same title. The first has no number, so counting starts at 2.
inline constexpr std::string_view AUTO_SHARE_LEVEL_FINISHED_DESCRIPTION_2 = "auto_share_level_finished_description_2";
// Here the three letters stand in front, not at the end, which sets it apart from BIGGEST_WORD
// beside the board.
inline constexpr std::string_view RMW_BIGGEST_WORD = "rmw_biggest_word";

// Christmas and gifts
inline constexpr std::string_view CHRISTMAS_TITLE = "christmas_title";
inline constexpr std::string_view CHRISTMAS_DESCRIPTION = "christmas_description";
inline constexpr std::string_view CHRISTMAS_COMPLETE = "christmas_complete";
inline constexpr std::string_view CHRISTMAS_WIN = "christmas_win";
inline constexpr std::string_view CHRISTMAS_GIFT = "christmas_gift";
inline constexpr std::string_view CHRISTMAS_GIFT_TITLE = "christmas_gift_title";
// The descriptions aren't listed in order of their numbers: 5 comes first and 6 after 4. The first
// has no number at all, so a key formed with "_1" would not match any constant here.
inline constexpr std::string_view CHRISTMAS_GIFT_DESCRIPTION_5 = "christmas_gift_description_5";
inline constexpr std::string_view CHRISTMAS_GIFT_DESCRIPTION = "christmas_gift_description";
inline constexpr std::string_view CHRISTMAS_GIFT_DESCRIPTION_2 = "christmas_gift_description_2";
inline constexpr std::string_view CHRISTMAS_GIFT_DESCRIPTION_3 = "christmas_gift_description_3";
inline constexpr std::string_view CHRISTMAS_GIFT_DESCRIPTION_4 = "christmas_gift_description_4";
inline constexpr std::string_view CHRISTMAS_GIFT_DESCRIPTION_6 = "christmas_gift_description_6";
// "_to" and "_from" take the place of the number in these two; a loop over the numbered
// descriptions passes them by.
inline constexpr std::string_view CHRISTMAS_GIFT_DESCRIPTION_TO = "christmas_gift_description_to";
inline constexpr std::string_view CHRISTMAS_GIFT_DESCRIPTION_FROM = "christmas_gift_description_from";
inline constexpr std::string_view CHRISTMAS_GIFT_SEND = "christmas_gift_send";
inline constexpr std::string_view CHRISTMAS_GIFT_CONFIRM = "christmas_gift_confirm";
inline constexpr std::string_view CHRISTMAS_FRIENDS = "christmas_friends";
// The title of the post, with its text in the next key.
inline constexpr std::string_view CHRISTMAS_SHARE_TITLE = "christmas_share_title";
inline constexpr std::string_view CHRISTMAS_SHARE = "christmas_share";

// Our games
inline constexpr std::string_view RMW = "rmw";
// Three short names, "rmw", "qbk" and "bkf", each return below with "_try" and "_ad".
inline constexpr std::string_view QBK = "qbk";
// Spelled like Games::QUILLBROOK, so that constant would find the same text. Games::BRACKENFORD
// has no key of its own spelling here.
inline constexpr std::string_view QUILLBROOK = "quillbrook";
inline constexpr std::string_view BKF = "bkf";
inline constexpr std::string_view RMW_TRY = "rmw_try";
inline constexpr std::string_view QBK_TRY = "qbk_try";
inline constexpr std::string_view BKF_TRY = "bkf_try";
inline constexpr std::string_view RMW_AD = "rmw_ad";
inline constexpr std::string_view QBK_AD = "qbk_ad";
inline constexpr std::string_view BKF_AD = "bkf_ad";
inline constexpr std::string_view KEEP_PLAYING = "keep_playing";
inline constexpr std::string_view TRY_ANOTHER_GAME = "try_another_game";
inline constexpr std::string_view NEW_GAME = "new_game";
inline constexpr std::string_view INVITE_FRIENDS_TO_PLAY = "invite_friends_to_play";
// The same words as the key above plus the suffix, and again a separate entry.
inline constexpr std::string_view INVITE_FRIENDS_TO_PLAY_RMW = "invite_friends_to_play_rmw";

// Reminders
inline constexpr std::string_view LIVES_FULL_PLAY_NOW = "lives_full_play_now";
// Reminders may be shown when the game isn't open, so their wording has to make sense without a
// window around it.
inline constexpr std::string_view READY_FOR_MORE_VIRIVIDS_ARE = "ready_for_more_virivids_are";
inline constexpr std::string_view OWLS_THINK_YOU_ARE_WEAK = "owls_think_you_are_weak";
inline constexpr std::string_view SADNESS_VIRIVIDS_MISS_YOU = "sadness_virivids_miss_you";
inline constexpr std::string_view MOBILE_UNLOCK_NOTIFICATION = "mobile_unlock_notification";
inline constexpr std::string_view MOBILE_NOTIFICATION_TITLE = "mobile_notification_title";
// One title stands before two descriptions, the second marked by a digit without an underscore.
inline constexpr std::string_view MOBILE_NOTIFICATION_DESCRIPTION = "mobile_notification_description";
inline constexpr std::string_view MOBILE_NOTIFICATION_DESCRIPTION2 = "mobile_notification_description2";

// Opinions and e-mail
inline constexpr std::string_view DO_YOU_LIKE_THIS_GAME = "do_you_like_this_game";
inline constexpr std::string_view YES = "yes";
inline constexpr std::string_view NO = "no";
inline constexpr std::string_view I_LIKE_IT = "i_like_it";
// The 5 is part of the key, not a number to fill in.
inline constexpr std::string_view WOULD_YOU_GIVE_US_5_STAR_RATING = "would_you_give_us_5_star_rating";
inline constexpr std::string_view NOT_NOW = "not_now";
// The one key of this group with inner capitals.
inline constexpr std::string_view WOULD_YOU_RECOMEND_US = "wouldYouRecomendUs";
inline constexpr std::string_view HOW_CAN_WE_HELP = "how_can_we_help";
inline constexpr std::string_view CAN_YOU_TELL_US_WHY = "can_you_tell_us_why";
inline constexpr std::string_view LEAVE_YOUR_COMMENT = "leave_your_comment";
inline constexpr std::string_view COMMENTS = "comments";
inline constexpr std::string_view MY_COMMENTS_ABOUT_RMW = "my_comments_about_rmw";
inline constexpr std::string_view COMMENTS_SENT_THANK_YOU = "comments_sent_thank_you";
inline constexpr std::string_view GET_NOTIFIED_BY_EMAIL_ = "get_notified_by_email_";
// The suffix runs through the rest of this group.
inline constexpr std::string_view EXCLUSIVE_EMAIL_PRIZE_RMW = "exclusive_email_prize_rmw";
inline constexpr std::string_view JOIN_MAILING_LIST_EARN_PRIZES_RMW = "join_mailing_list_earn_prizes_rmw";
inline constexpr std::string_view SIGN_UP_RMW = "sign_up_rmw";
inline constexpr std::string_view THANKS_FOR_SIGNING_UP_RMW = "thanks_for_signing_up_rmw";
inline constexpr std::string_view EMAIL_SIGN_POLICY_RMW = "email_sign_policy_rmw";

}
