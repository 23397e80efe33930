/*
 * Checks what the player would see. A Shot has an object draw itself into a list of picture names
 * and visible areas instead of a window, and the tests search that list. The fixture loads the
 * real pictures and turns missing art and errors in a step into failures. A Shot is a still: after
 * time has passed or a tile has changed, a new one has to be taken. Several tests also compare the
 * layers before and after, so that an effect which is never taken away is noticed.
 */
#include <gtest/gtest.h>

#include <set>

#include "base/config/LevelMode.h"
#include "base/language/LanguageController.h"
#include "base/language/LanguageData.h"
#include "base/player/UserDataController.h"
#include "engine/event/EventBroadcaster.h"
#include "engine/event/ScreenEvent.h"
#include "engine/picture/BitmapFactory.h"
#include "engine/window/GpuGlobal.h"
#include "game/level/board/LevelMaker.h"
#include "game/level/board/LevelWordView.h"
#include "game/level/board/effect/MobileLevelCompliment.h"
#include "game/level/board/effect/MobilePieceScore.h"
#include "game/level/board/effect/PieceScore.h"
#include "game/level/board/obstacle/PieceFrogController.h"
#include "game/level/board/piece/MobilePieceView.h"
#include "game/level/board/piece/PieceBlobImage.h"
#include "game/level/board/piece/PieceFilterUtil.h"
#include "game/level/display/LevelDataGold.h"
#include "game/level/display/MobileLevelGoalText.h"
#include "game/level/rules/PieceColors.h"
#include "game/level/rules/ScoreColor.h"
#include "game/power/MobilePowersView.h"
#include "game/power/PowersController.h"
#include "harness/Play.h"
#include "meta/map/AssetController.h"
#include "meta/ui/Popup.h"
#include "runtime/display/BitmapFont.h"
#include "runtime/display/Quad.h"
#include "runtime/value/Json.h"
#include "runtime/vector/Clip.h"
#include "runtime/vector/ClipText.h"
#include "tests/support/Guest.h"

namespace {

// What would reach the screen of an object, from back to front.
class Shot : Painter {
public:
    // The area is the part left after clipping, in the coordinates of the stage.
    struct Picture {
        std::string name;
        Rect seen;
    };
    std::vector<Picture> pictures;

    // Drawing happens here, once. The object must have a parent, because the parent's place on the
    // stage is where the drawing starts.
    explicit Shot(const DisplayObject& object) { object.show(*this, {object.parent()->toStage()}); }

    // Those of the atlas; of a series without its number.
    std::string names() const {
        std::string all;
        for (auto [name, _] : pictures) {
            // Textures without a name and the glint are passed over, so expected lists need not
            // mention them.
            if (name.empty() || name == "Glint.png") continue;
            if (name.ends_with(".png")) name.resize(name.size() - 4);
            // Cuts two digits off a frame of a series: Leaf07 would become Leaf, while Box1 keeps
            // its 1 because an x stands before it. mcExplosion60 is a full name and is spared.
            if (name.size() > 2 && std::isdigit(name[name.size() - 2]) && name != "mcExplosion60") name.resize(name.size() - 2);
            all += all.empty() ? name : ", " + name;
        }
        return all;
    }
    // Searches the joined list, so part of a name is enough, and "LinkerArrow, LinkerArrow" asks
    // for two that are drawn one after the other.
    bool has(std::string_view name) const { return names().find(name) != std::string::npos; }

    // The letters in a font.
    std::string text(const std::string& font) const {
        std::string letters;
        for (const auto& [name, _] : pictures) {
            // A glyph is named after its font, a blank and the character. Asking for the blank
            // keeps a font apart from another whose name merely begins the same.
            if (name.starts_with(font + " ")) letters += name.substr(font.size() + 1);
        }
        return letters;
    }

private:
    void picture(const Texture& texture, const Rect& area, const Look& look, uint32_t) override {
        // What lies wholly outside the current clip is not noted, so a picture in the list has at
        // least some visible area.
        const Rect seen = (look.matrix * area).within(clips.back());
        if (!seen.isEmpty()) pictures.push_back({texture.name, seen});
    }
    void fill(const Rect&, const Look&, uint32_t) override {}
    // Each clip is cut to the one around it, so an inner clip can't show more than an outer one.
    void clip(const Rect& area, const Look& look) override { clips.push_back((look.matrix * area).within(clips.back())); }
    void unclip() override { clips.pop_back(); }

    // Begins with the whole stage, which is set before the constructor draws. It stays at the
    // bottom as long as each unclip follows a clip, so back() has something to give.
    std::vector<Rect> clips{Stage::get().area};
};

// Everything is drawn as for a window. A picture that is missing fails the test.
struct BoardPictures : testing::Test {
    BoardPictures() {
        Files::package = "build/package";
        // Set together with the path of the package before anything is loaded, since the outline
        // of a letter is later checked in its pixels.
        Texture::needsPixels = true;
        LanguageController::init("en");
        AssetController::getInstance().loadDefaultAssets();
        pictures = {AssetController::getInstance().holdPieces(), AssetController::getInstance().holdResult()};
        traceListener = [](const std::string& line) { EXPECT_FALSE(line.starts_with("[ART]")) << line; };
        // An exception in a step would otherwise not show in the result of the test.
        Steps::onError = [](const std::exception& error) { ADD_FAILURE() << error.what(); };
        UserDataController::getInstance().model.maxLevel = 800;
    }

    // The type of what is held doesn't matter here; the handles keep the pictures for as long as
    // the fixture lives.
    std::vector<Ref<const void>> pictures;

    static Shot stage() { return Shot(*Stage::get().gpu); }
    static Shot of(PieceView* piece) { return Shot(*MobilePieceView::of(*piece).sprite); }
};

// Counts the object itself and whatever hangs below it, at any depth. Two equal counts at
// different times mean that nothing has piled up on the stage.
size_t countObjects(const DisplayObject& object) {
    size_t count = 1;
    if (const auto* const container = dynamic_cast<const Container*>(&object)) {
        for (const auto& child : container->children()) count += countObjects(*child);
    }
    return count;
}

}

TEST_F(BoardPictures, GiveEveryBombOfTheSeasonTheSameLetters) {
    const Play play("m|n5 s1|n5");
    Steps::advance(2);
    // Before the season the illusion on the first bomb has a font of its own; this makes sure that
    // the check after the change means something.
    EXPECT_FALSE(of(play.at(0, 0)).has("PieceBombFont"));
    LevelMode::enter(LevelMode::season);
    EXPECT_TRUE(of(play.at(0, 0)).has("PieceBombFont"));
    EXPECT_TRUE(of(play.at(1, 0)).has("PieceBombFont"));
}

TEST_F(BoardPictures, ShowWhatATileIs) {
    // The names are in drawing order, from back to front. The number on a bomb is one less than in
    // its code: n13 shows the digits 1 and 2, and n5 shows 4.
    const std::pair<const char*, const char*> cases[] = {
        {"A", "Base, PieceBaseFont A"},
        {"A5", "Base, PieceBaseFont A, PieceBaseFont 5"},
        {"s1|A", "Blue, PieceBlueFont A"},
        {"s2|A", "Green, PieceGreenFont A"},
        {"s31|A", "Pink, PiecePinkFont A, PinkArrow, PinkArrow"},
        {"m", "illusion1, Spiral, PieceIllusionFont A"},
        {"k", "illusion3, Spiral, PieceIllusionFont A"},
        {"n13", "Bomb, PieceBombFont A, BombTimerFont 1, BombTimerFont 2, bombIdle"},
        {"m|n5", "BombIlussion, BombSpiral, PieceIllusionFont A, BombTimerFont 4, bombIdle"},
        {"b", "Box1"},
        {"e", "Box1, Box2, Box3, Box4"},
        {"f", "Box1, Fireworks"},
        {"bb", "Rock"},
        {"va", "Hat"},
        {"ç", "MovingBlocker"},
        {"q", "Base, Moss2, Moss3, PieceBaseFont A"},
        {"q2", "Base, Moss2, Moss3, PieceBaseFont A, mcExplosion60, PieceBaseFont A"},
        {"q3", "Base, Moss2, Moss3, PieceBaseFont A, mcExplosion60, mcExplosion60"},
    };
    for (const auto& [code, names] : cases) {
        const Play play(Text::join(code, " Y Z\nQ R S").c_str());
        // Several codes leave the letter open, so it is set to make the expected names the same on
        // each run.
        play.at(0, 0)->letter = 'A';
        EXPECT_EQ(of(play.at(0, 0)).names(), names) << code;
    }
}

TEST_F(BoardPictures, KeepTheCountOnABombThatHasBeenColoured) {
    const Play play("n9 Y Z\nQ R S");
    play.at(0, 0)->turnToSpecial(PieceModel::Color::blue);
    EXPECT_TRUE(of(play.at(0, 0)).has("Blue"));
    // The code n9 shows 8, and turning the tile blue must not take that number away.
    EXPECT_EQ(of(play.at(0, 0)).text("BombTimerFont"), "8");
}

TEST_F(BoardPictures, FollowTheFinger) {
    const Play play(
        "s1|C A R T\n"
        "X Y Z Q");
    // Waits after each move until the motion it starts has settled, then takes a new shot.
    const auto moveTo = [&](char letter) {
        play.touch(Touch::moved, letter);
        Steps::advance(0.6);
        return stage();
    };
    play.touch(Touch::began, 'C');
    for (const char letter : {'A', 'R'}) moveTo(letter);
    auto shot = moveTo('T');
    EXPECT_EQ(shot.text("fontGamePlayUI5"), "CART");
    EXPECT_EQ(shot.text("PieceGoldFont"), "CART");
    EXPECT_EQ(shot.text("fontGamePlayUI6"), "1,250") << "with the tile that the blue one takes";
    // The C is blue too but is drawn in gold as part of the word, so the T is the only blue
    // letter.
    EXPECT_EQ(shot.text("PieceBlueFont"), "T") << "the tile that it will leave";
    EXPECT_TRUE(shot.has("LinkerArrow, LinkerArrow, LinkerArrow"));
    EXPECT_TRUE(of(play.at(0, 1)).has("ToExplode"));

    // Going back from T to A takes two letters off the word. CA is too short for the gold, so C is
    // blue again and one arrow is left.
    shot = moveTo('A');
    EXPECT_EQ(shot.text("fontGamePlayUI5"), "CA");
    EXPECT_EQ(shot.text("PieceBlueFont"), "C");
    EXPECT_FALSE(shot.has("Gold") || shot.has("ToExplode") || shot.has("LinkerArrow, LinkerArrow"));

    play.touch(Touch::ended, 'A');
    Steps::advance(2);
    for (const auto name : {"fontGamePlayUI5", "fontGamePlayUI6", "Halo", "LinkerArrow", "particleStarMini"})
        EXPECT_FALSE(stage().has(name)) << name;
}

TEST_F(BoardPictures, ComeAndGoWithWhatHappens) {
    struct {
        const char *rows, *more;
        std::vector<const char*> seen;
    } const cases[] = {
        {"X Y Z W Q\nH s1|E s31|A R T\nX Y s2|Z W Q", "{}", {"Petal", "Ray", "particleStarMini", "AGBookRoundedScore"}},
        {"b c f ç j\nr|H t|E A R T\nX Y Z W Q", "{}", {"caixa_", "Splinter", "Leaf", "Firework1", "Puff", "Spiral"}},
        {"X Y Z W Q\nH E A R T\nX Y Z W Q",
         R"({"frogs": 2, "rain_turn": 1, "rain_amount": 2, "rain_type": ["s1"]})",
         {"OvniRuzu", "OvniAnima1"}},
        {"X va Z W Q\nH E A R T\nX v Z W Q",
         R"({"machine": [{"type": "bomb", "col": 1, "level": 5, "chance": 100}]})",
         {"machine_screen", "Hat"}},
    };
    // Taken at the end of the first case and compared with the later ones.
    size_t objects = 0;  // on the stage without a level
    for (const auto& [rows, more, seen] : cases) {
        SCOPED_TRACE(rows);
        auto changes = Json::read(more);
        changes.set("goals", Json::read(R"([{"type": "chars", "amount": 500}])"));  // out of reach
        const Play play(rows, changes.object());
        Steps::advance(4);
        // What the front layer shows before the word; the same number has to be there when the
        // effects are over.
        const auto front = Shot(*GpuGlobal::FRONT).pictures.size();
        // A frog on the second row would block the word, so it is sent on until it sits elsewhere.
        // Each jump gets 2.1 seconds to finish.
        while (play.view().frog && std::ranges::any_of(std::array{0, 1, 2, 3, 4}, [&](int x) {
                   return play.view().frog->isFrogAt({x, 1});
               })) {
            play.view().frog->refreshFrogs();
            Steps::advance(2.1);
        }
        // These touches go to the stage at the centre of each tile, so they pass through whatever
        // lies over the board.
        Stage::get().touch(Touch::began, 0, play.view().getCenter({0, 1}));
        for (int x = 1; x < 5; x++) Stage::get().touch(Touch::moved, 0, play.view().getCenter({x, 1}));
        Stage::get().touch(Touch::ended, 0, play.view().getCenter({4, 1}));

        std::set<std::string> missed(seen.begin(), seen.end());
        int touchesLost = 0;
        // 120 rounds of 0.05 seconds are six seconds. A name is struck off once it is seen in any
        // of them, since the effects don't appear together.
        for (int frame = 0; frame < 120; frame++) {
            Steps::advance(0.05);
            // The shot is made once per round in the capture, not once for each name.
            std::erase_if(missed, [shot = stage()](auto& name) { return shot.has(name); });
            for (const auto& piece : play.view().levelPieces->vPieces()) {
                const Touch touch{Touch::began, 0, play.view().getCenter(piece->grid()), nullptr};
                touchesLost += touch.isOver(*GpuGlobal::FRONT);
            }
        }
        EXPECT_EQ(touchesLost, 0) << "to what flies over the board";
        EXPECT_EQ(missed, std::set<std::string>{});
        EXPECT_EQ(Shot(*GpuGlobal::FRONT).pictures.size(), front) << "left over: " << Shot(*GpuGlobal::FRONT).names();
        // Splitting at a text that doesn't occur gives one piece, so 1 means that no such picture
        // is left.
        EXPECT_EQ(Text::split(Shot(*play.view().grid->sprite).names(), "White_").size(), 1) << "still alight";

        // The level is left in the middle of a blast.
        for (int x = 0; x < 5; x++) {
            // A cell may already be empty here because of the blasts before it.
            if (auto* const piece = play.at(x, 1)) play.view().explodePiece(*piece);
        }
        Steps::advance(0.2);
        // The view goes while explosions are still running, and they have to clear themselves away
        // without it.
        play.controller.destroy();
        Steps::advance(4);
        EXPECT_FALSE(stage().has("Piece") || stage().has("article")) << stage().names();
        // In the first case this compares the count with itself; from the second on, a growing
        // number shows that a level leaves objects behind.
        if (objects == 0) objects = countObjects(*Stage::get().gpu);
        EXPECT_EQ(countObjects(*Stage::get().gpu), objects);
    }
}

TEST_F(BoardPictures, PointsAndPraiseAreMadeOnlyWhenAllAreInUse) {
    const Play play("X Y Z\nQ R S");
    Steps::advance(5);
    // Calls show twice at once, so that two objects are needed, and gives back those that
    // appeared. They must have left the layer two seconds later.
    const auto showTwice = [](const auto& show) {
        // A copy, because the layer itself changes while the effects come and go.
        const auto before = GpuGlobal::FRONT->children();
        show();
        show();
        Steps::advance(0.5);
        std::set<Ref<DisplayObject>> shown;
        for (const auto& child : GpuGlobal::FRONT->children()) {
            if (!std::ranges::count(before, child) && child->alpha > 0.9) shown.insert(child);
        }
        Steps::advance(2);
        for (const auto& child : shown) EXPECT_FALSE(child->parent());
        return shown;
    };
    const std::function<void()> kinds[] = {[] {
                                               MobilePieceScore::show({200, 400}, 1000, ScoreColor::NORMAL_SCORE);
                                           },
                                           [] {
                                               MobileLevelCompliment::show({200, 400}, 6);
                                           }};
    for (const auto& show : kinds) {
        const auto first = showTwice(show);
        EXPECT_EQ(first.size(), 2);
        // The first set still holds its objects, so a new one can't happen to get the same
        // address. Equal sets therefore mean that the same objects were used again.
        EXPECT_EQ(showTwice(show), first);
    }
}

TEST_F(BoardPictures, TextsThatRiseKeepClearOfEachOther) {
    const Play play("X Y Z\nQ R S");
    Steps::advance(5);
    const auto before = GpuGlobal::FRONT->children();
    make<MobileLevelGoalText>(Point{10, 400}, "3 boxes");
    Steps::advance(0.5);
    // Five texts in all start at the same height and close together, two of them at the very same
    // point.
    for (const double x : {10, 10, 50, 90}) MobilePieceScore::show({x, 400}, 12500, ScoreColor::NORMAL_SCORE, 1.5);
    Steps::advance(0.7);
    std::vector<Rect> seen;
    for (const auto& child : GpuGlobal::FRONT->children()) {
        if (std::ranges::count(before, child)) continue;
        Rect letters;
        for (const auto& picture : Shot(*child).pictures) letters = letters.with(picture.seen);
        // The height of the overlap counts only where the two also overlap in width. Up to 15
        // percent of a text's height is let pass.
        for (const auto& other : seen) EXPECT_LT(other.within(letters).height * (other.within(letters).width > 0), 0.15 * letters.height);
        // A shot is cut at the edge of the stage, so a text that runs out on the left would have
        // an x of exactly 0.
        EXPECT_GT(letters.x, 0);
        seen.push_back(letters);
    }
    EXPECT_EQ(seen.size(), 5);
}

TEST_F(BoardPictures, GoldOfAQuestRisesWhereItWasAndIsGone) {
    const Play play("Q R S T V W X");
    Steps::advance(5);
    const auto button = make<Quad>(Rect{200, 800, 240, 90}, 0);
    GpuGlobal::FRONT->addChild(button);
    const size_t before = GpuGlobal::FRONT->children().size();
    LevelDataGold::raiseGold(*button, 30);
    // For 0.9 seconds two more objects lie on the layer, near the button and not in the corner of
    // the stage. At 1.1 seconds they are gone.
    for (int i = 0; i < 9; i++) {
        Steps::advance(0.1);
        const auto& layer = GpuGlobal::FRONT->children();
        ASSERT_EQ(layer.size(), before + 2);
        for (size_t at = before; at < layer.size(); at++) {
            EXPECT_GT(layer[at]->y, 600);
            EXPECT_GT(layer[at]->x, 150);
        }
    }
    Steps::advance(0.2);
    EXPECT_EQ(GpuGlobal::FRONT->children().size(), before);
}

TEST_F(BoardPictures, CanGroupPointsAndGoldInEveryLanguage) {
    for (const auto* const font : {"LevelResultScoreFont", "fontGamePlayUI7"}) {
        // Depending on the language, groups of digits are parted by a point, a comma or a no-break
        // space. A sign without width would be missing from the font.
        for (const char32_t sign : std::u32string_view(U".,\u00a0")) EXPECT_GT(BitmapFont::get(font).glyph(sign).advance, 0) << font;
    }
}

TEST_F(BoardPictures, PointsAndPraiseStayBeneathAWindow) {
    const Play play("H E A R T S\nQ X Z Q X Z");
    Steps::advance(5);
    play.drag("HEARTS");
    // The window opens after the word but before its points and praise appear, so these are added
    // while it is already there.
    const auto window = make<Popup>(make<Container>(), Popup::Options());
    const auto& layer = GpuGlobal::FRONT->children();
    const size_t before = layer.size();
    Steps::advance(0.9);
    EXPECT_GT(layer.size(), before);
    // The last child is drawn last and so lies in front, even though the layer has grown since.
    EXPECT_EQ(layer.back(), window->layer);
    window->destroy();
}

TEST_F(BoardPictures, TheClassicBarFollowsTheWord) {
    const Play play("A B C D E\nX Y G F H");
    for (const char letter : std::string("ABCDEFG")) play.touch(letter == 'A' ? Touch::began : Touch::moved, letter);
    Steps::advance(0.1);
    const auto bar = make<LevelWordView>(Stage::get().classic.get());
    // The bar shows nothing until it is given a word.
    EXPECT_FALSE(bar->content->visible);
    const struct {
        const char* word;
        bool isValid, isRepeated;
        int maxLevel;
        std::string extra;
        int frame, stroke;  // of the tile
    } cases[] = {
        {"AB", false, false, 800, LanguageData::localize(LanguageKey::SHORT), 0, 0},
        {"ABCD", false, false, 800, LanguageData::localize(LanguageKey::INCORRECT), 0, 0},
        {"ABCD", false, true, 800, LanguageData::localize(LanguageKey::DUPLICATE), 0, 0},
        {"ABCD", true, true, 1, "1,250", 0, 0},
        {"ABCDE", true, false, 3, "1,250", 2, PieceColors::BLUE_STROKE},
        {"ABCDEF", true, false, 720, "1,250", 1, PieceColors::GREEN_STROKE},
        {"ABCDEFG", true, false, 721, "1,250", 3, PieceColors::PINK_STROKE},
    };
    auto& special = bar->content->clip("$special");
    for (const auto& [word, isValid, isRepeated, maxLevel, extra, frame, stroke] : cases) {
        SCOPED_TRACE(word);
        UserDataController::getInstance().model.maxLevel = maxLevel;
        bar->refreshWord(word, isValid, 1250, isRepeated);
        EXPECT_EQ(bar->content->text("$word").text(), word);
        EXPECT_EQ(bar->content->text("$extra").text(), extra);
        // A hidden tile counts as frame 0, so one number tells both whether there is a tile and
        // which colour it has.
        EXPECT_EQ(special.visible ? special.clip("$piece").currentFrame() : 0, frame);
        if (!frame) continue;
        const auto letter = BitmapFactory::getInstance().getBitmapData(special.text("$char"));
        // The stroke is a colour without alpha, so full alpha is added to match an opaque pixel.
        EXPECT_GT(std::ranges::count(letter.pixels, 0xFF000000 | uint32_t(stroke)), 10) << "its outline";
    }
    // The bar still shows the last case, ABCDEFG. Its tile points along the row and the column,
    // not along the diagonals.
    EXPECT_TRUE(special.child("$piece.$blue_special_h").visible && special.child("$piece.$blue_special_v").visible);
    EXPECT_FALSE(special.child("$piece.$blue_special_d1").visible || special.child("$piece.$blue_special_d2").visible);
    // The same number gives the same filter object, not a new one for each call.
    EXPECT_EQ(&PieceFilterUtil::getFilter(7), &PieceFilterUtil::getFilter(7));
    bar->destroy();
}

TEST_F(BoardPictures, GooAndClassicPointsGoByThemselves) {
    const Play play("X Y Z\nQ R S");
    const auto layer = make<Container>();
    PieceScore::show(layer.get(), {100, 200}, 750, ScoreColor::BOX_SCORE);
    const auto points = layer->children().at(0);
    // The height given to show() is where the lower edge of the points begins.
    EXPECT_EQ(points->y + points->height(), 200);
    const auto goo = PieceBlobImage::add({2, 1});
    EXPECT_EQ(GpuGlobal::CONTAINER->indexOf(*goo), 0);
    // In column 2 and row 1 the margin on both sides cancels out, and one tile's width remains.
    EXPECT_EQ(goo->x - goo->y, LevelMaker::SCALE);
    // Both effects outlive the board, so their end can't depend on it.
    play.controller.destroy();
    Steps::advance(1.1);
    EXPECT_EQ(points->y, 160);
    EXPECT_FALSE(points->parent() || goo->parent());
}

TEST_F(BoardPictures, NeverShowATileOverTheFrame) {
    for (const auto rows :
         {"X Y Z\nC A T\nQ R S", "^ Y ^\n^ W ^\nC A T", "v1a|X Y Z\nC A T\nQ R v1b|S", "yr|X yr|Y yr|Z\nC A T\nyl|Q yl|R yl|S"}) {
        const Play play(rows);
        play.drag("CAT");
        int faults = 0;
        for (int frame = 0; frame < 300; frame++) {
            Steps::advance(1.0 / 60);
            for (const auto& [name, seen] : Shot(*play.view().grid->sprite).pictures) {
                if (name != "Base.png") continue;
                // Squashed, it may touch the frame.
                const double edge = std::min({5 * LevelMaker::SCALE_PCT, seen.width / 2, seen.height / 2});
                for (const Point corner :
                     {Point{seen.x + edge, seen.y + edge}, {seen.x + seen.width - edge, seen.y + seen.height - edge}}) {
                    const auto [x, y] = play.view().grid->sprite->toLocal(corner);
                    const auto cell = [](double place) {
                        // Rounds down instead of towards zero: a place just left of the board
                        // gives column -1, which a plain cast would turn into 0.
                        return int(std::floor((place - 12 * LevelMaker::SCALE_PCT) / LevelMaker::SCALE));
                    };
                    faults += !play.level().getCell({cell(x), cell(y)}).isBoard();
                }
            }
        }
        EXPECT_EQ(faults, 0) << rows;
        // After five seconds each tile on the board has to show its letter once, so none may be
        // hidden or missing.
        EXPECT_EQ(Shot(*play.view().grid->sprite).text("PieceBaseFont").size(), play.view().levelPieces->vPieces().size()) << rows;
    }
}

TEST(Board, LiesBetweenTheWordAndThePowers) {
    const Guest guest(400);
    for (const auto& [width, height] : {std::pair(1536, 2048), {1080, 1920}, {480, 800}}) {
        // The screen has its size before the game is started, because the scale of the board
        // follows from it.
        Device::screenWidth = width;
        Device::screenHeight = height;
        guest.play([&] {
            for (const auto& [columns, rows] : {std::pair(7, 6), {7, 7}, {7, 9}, {8, 8}, {8, 9}}) {
                SCOPED_TRACE(Text::join(columns, " x ", rows, " on ", width));
                // Builds a board of plain cells: 7 x 6 becomes six lines of seven zeros.
                std::string row = "0", layout;
                for (int x = 1; x < columns; x++) row += " 0";
                for (int y = 0; y < rows; y++) layout += (y ? "\n" : "") + row;
                auto& levels = LevelController::getInstance();
                levels.currentLevelID = "33";
                ASSERT_TRUE(levels.model.addDetails("33", levelFile(layout.c_str(), {})));
                EventBroadcaster::broadcastEvent(ScreenEvent(ScreenEvent::CHANGE_SCREEN, Screen::GAME));
                Steps::advance(6);

                const Rect board = levels.view->grid->sprite->bounds();
                EXPECT_GT(board.y, 109 * LevelMaker::UI_SCALE_PCT) << "where the word bar ends";
                for (const auto& power : PowersController::getInstance().view->vPower) {
                    EXPECT_LT(board.y + board.height, power->container->bounds().y);
                }
                if (width == 1080 || rows < 7) {
                    // Half a tile is left as a margin: 1080 / 7.5 gives 144 for seven columns and
                    // 1080 / 8.5 gives 127 for eight. On the other screens a board with more rows
                    // may be limited by its height, so it isn't checked.
                    EXPECT_EQ(LevelMaker::SCALE, int(width / (columns < 8 ? 7.5 : 8.5))) << "what fits is as wide as the screen";
                }
                // Back to the map, so that the next size gets a newly built board.
                EventBroadcaster::broadcastEvent(ScreenEvent(ScreenEvent::CHANGE_SCREEN, Screen::MAP));
                Steps::advance(3);
            }
        });
    }
}
