/*
 * Sets up a level from rows of text, plays it with touches on the stage, and draws the board as
 * text again. The words, the storage and the language are prepared once in a process, while each
 * Play starts a level in the shared LevelController and its destructor clears the view away.
 * Touches go by letter: find() turns one into a point on the stage, and time moves on only through
 * Steps.
 */
#include "harness/Play.h"

#include "base/language/LanguageData.h"
#include "base/player/UserDataController.h"
#include "engine/screen/ScreenManager.h"
#include "engine/storage/SharedObjectPersist.h"
#include "game/level/board/LevelMaker.h"
#include "game/level/board/piece/MobilePieceView.h"
#include "game/word/MobileWordsController.h"
#include "game/word/WordsController.h"
#include "harness/Attempt.h"
#include "harness/Folder.h"
#include "harness/Screen.h"
#include "runtime/core/Text.h"
#include "runtime/storage/Database.h"

namespace {

void makeDictionary() {
    Files::package = Files::storage / "package";
    std::filesystem::create_directories(Files::package / "assets");
    Database database(Files::package / "assets/runemeadow_en.db");
    // One table for each first letter, also for those that no word starts with.
    for (char letter = 'a'; letter <= 'z'; letter++)
        database.run(Text::join("CREATE TABLE words_", letter, " (word TEXT, isRare INTEGER DEFAULT 0)"));
    // Setting the bit 0x20 makes a capital small: "CAT" goes into words_c.
    for (const auto word : Play::WORDS)
        database.run(Text::join("INSERT INTO words_", char(word[0] | 0x20), " (word) VALUES ('", word, "')"));
    database.run("UPDATE words_q SET isRare = 1");
}

// Once a process, whatever is played in it.
void startWords() {
    // Comes first, as makeDictionary() builds its package below Files::storage.
    static const StorageFolder folder;
    auto& words = WordsController::getInstance();
    if (words.isInitialized) return;
    if (Files::package.empty()) makeDictionary();
    SharedObjectPersist::getInstance().init("store");
    LanguageData::LANGUAGE = "en";
    MobileWordsController::getInstance().init("en");
    words.loadList();
}

}

Play::Play(const char* rows, const Value::Object& changes) {
    startWords();
    auto& player = UserDataController::getInstance().model;
    // A highest level of 1 counts as not set.
    if (player.maxLevel == 1) player.maxLevel = 30;

    screenOf(1080, 1920);
    ScreenManager::getInstance().init(*Stage::get().classic);
    controller.currentLevelID = "30";
    if (!controller.model.addDetails("30", levelFile(rows, changes))) throw std::runtime_error("no level");
    LevelResultController::getInstance().onOfferToRobot = [this] { controller.continueGame(false); };
    Attempt::begin();
    // Keeps the tiles alive after they have left the board. isOld() compares addresses, and a new
    // tile could otherwise get the address of an old one.
    first = view().levelPieces->vPieces();
    for (const auto& piece : first) {
        // Where the rows name no letter, the dealt one is replaced by Z, which is in none of
        // WORDS, so no word arises by chance.
        if (!level().getCell(piece->grid()).piece.letter && piece->letter) piece->letter = 'Z';
    }
}

Play::~Play() {
    if (controller.view) controller.view->destroy();
    controller.view = nullptr;
    LevelResultController::getInstance().destroyResult();
}

bool Play::isOld(const PieceView& piece) const {
    return std::any_of(first.begin(), first.end(), [&](auto& old) { return old.get() == &piece; });
}

// Searches row by row from the top, each from the left, and throws when the letter isn't on the
// board.
Point Play::find(char letter) const {
    std::vector<Cell> found;
    for (int y = 0; y < level().row; y++) {
        for (int x = 0; x < level().col; x++) {
            if (const auto* const piece = at(x, y); piece && piece->isLetter() && piece->letter == letter) found.push_back(piece->grid());
        }
    }
    if (found.empty()) throw std::runtime_error(std::string("no tile ") + letter);
    const auto old = std::find_if(found.begin(), found.end(), [&](Cell grid) { return isOld(*at(grid.x, grid.y)); });
    const auto corner = MobilePieceView::getPosition(old == found.end() ? found.front() : *old);
    const double half = MobilePieceView::size() / 2;
    return view().grid->sprite->toGlobal({corner.x + half, corner.y + half});
}

void Play::touch(Touch::Phase phase, char letter) const { Stage::get().touch(phase, 0, find(letter)); }

// "CAT" begins on C, moves to A and T, and ends on T. The letters must not be empty.
void Play::drag(std::string_view letters) const {
    touch(Touch::began, letters.front());
    for (const char letter : letters.substr(1)) touch(Touch::moved, letter);
    touch(Touch::ended, letters.back());
    Steps::advance(0.01);
}

void Play::tap(char letter) const {
    touch(Touch::began, letter);
    touch(Touch::ended, letter);
    Steps::advance(0.01);
}

void Play::play(std::string_view word, double seconds) const {
    drag(word);
    Steps::advance(seconds);
}

std::string Play::text() const {
    std::string drawn;
    for (int y = 0; y < level().row; y++) {
        for (int x = 0; x < level().col; x++) {
            const auto* const piece = at(x, y);
            if (!piece) {
                drawn += '.';
            } else if (piece->isHat() || piece->isRock()) {
                drawn += piece->isHat() ? '@' : '#';
            } else {
                // The order decides: a new tile is "*" even if it is an illusion or a box, and an
                // old D in a box is "d". Hats and rocks were told apart before, so new ones keep
                // their signs.
                drawn += !isOld(*piece) ? '*' : piece->illusion ? '?' : piece->isBox() ? char(piece->letter | 0x20) : piece->letter;
            }
        }
        drawn += '\n';
    }
    return drawn;
}
