/*
 * Tests the strip that shows goals, plays left, points and stars during a level. It is built once
 * by itself from a level made here, to measure its parts and light its stars, and once inside a
 * full Play, where its texts must follow the words. Pictures are recognised by comparing textures
 * with those in TextureData, and animations need Steps to be advanced first.
 */
#include <gtest/gtest.h>

#include "engine/picture/TextureData.h"
#include "game/level/board/LevelMaker.h"
#include "game/level/display/MobileLevelDataView.h"
#include "harness/Play.h"
#include "harness/Screen.h"
#include "tests/support/OffscreenWindow.h"

namespace {

Value::Object goal(const char* type, int amount) { return {{"type", type}, {"amount", amount}}; }

Ref<LevelModel> levelWith(const char* id, const Value::List& goals, const Value::Object& changes = {}) {
    const auto level = std::make_shared<LevelModel>();
    // The goals are set after the changes, so they replace any goals given there. A level that
    // can't be read throws, which stops the test before it measures a strip without content.
    auto file = levelFile("0 0 0\nr b 0", changes);
    file.set("goals", goals);
    level->id = id;
    if (!level->deserializeDetails(id, file)) throw std::runtime_error("no level");
    level->number = Value(id).toInt();
    return level;
}

// How many pictures of this clip can be seen.
int count(const DisplayObject& object, const std::string& clip) {
    // A hidden or fully transparent parent hides its children too, so the whole branch counts as
    // nothing.
    if (!object.visible || object.alpha == 0) return 0;
    const auto* const image = dynamic_cast<const Image*>(&object);
    // The texture itself is tested first: a name not in the table gives an empty entry, and an
    // image without a texture would otherwise match it.
    int found = image && image->texture && image->texture == TextureData::dTexture["display_" + clip + "_1"];
    if (const auto* const container = dynamic_cast<const Container*>(&object)) {
        for (const auto& child : container->children()) found += count(*child, clip);
    }
    return found;
}

}

TEST(Strip, HasRoomForEverythingOnEveryScreen) {
    const OffscreenWindow window(480, 800);
    const auto usual = levelWith("57", {goal("remove", 1), goal("boxes", 1)}), owl = levelWith("60", {goal("points", 12000)});
    constexpr struct {
        int width, height;
        double scale;
    } SCREENS[] = {{1080, 1920, 2.7}, {1536, 2048, 3.2}, {480, 800, 1.2}};
    for (const auto& [width, height, scale] : SCREENS) {
        screenOf(width, height);
        LevelMaker::UI_SCALE_PCT = scale;
        // Textures are stored by name without the scale, so those of the screen before must go, or
        // they would be used again at the wrong size.
        TextureData::dTexture.clear();
        for (const auto& level : {usual, owl}) {
            const auto strip = make<MobileLevelDataView>(level);
            std::vector<Rect> parts;
            for (const auto& part : strip->sprite->children()) {
                // The first child is the wood behind everything and overlaps all the others; texts
                // are left out as well. What remains is 4 parts for the level with two goals and 2
                // for the one with the owl.
                const bool isWood = part == strip->sprite->children().front(), isText = dynamic_cast<TextField*>(part.get());
                // Bounds are given within the sprite; its matrix turns them into screen units,
                // which can be compared with the width.
                if (part->visible && !isWood && !isText) parts.push_back(strip->sprite->matrix() * part->bounds());
            }
            EXPECT_EQ(parts.size(), level == owl ? 2 : 4);
            for (size_t i = 0; i < parts.size(); i++) {
                EXPECT_GE(parts[i].x, 0);
                EXPECT_LE(parts[i].x + parts[i].width, width);
                // Comparing each part with those before it covers every pair once. An empty
                // intersection means that the two don't overlap.
                for (size_t k = 0; k < i; k++) EXPECT_TRUE(parts[i].within(parts[k]).isEmpty()) << width << ": " << k << " and " << i;
            }
            strip->destroy();
        }
    }
}

TEST(Strip, FollowsThePlay) {
    const Play play("D O G\nC A T", {{"goals", Value::List{goal("chars", 6), goal("words", 1)}}, {"challenge_value", 5}});
    const auto& strip = dynamic_cast<MobileLevelDataView&>(*play.controller.data);
    const auto &letters = *strip.getGoal(play.level().vGoals[0]), &words = *strip.getGoal(play.level().vGoals[1]);
    EXPECT_EQ(letters.textField->text, "0/6");
    EXPECT_EQ(strip.challenge->textField->text, "5");
    // One word moves three counters: its 3 letters make 0/6 into 3/6, the word itself fills 1/1,
    // and one play goes from 5 to 4. The text of the finished goal is still updated, though it
    // can't be seen.
    play.play("CAT", 2);
    EXPECT_EQ(letters.textField->text, "3/6");
    EXPECT_EQ(letters.textField->alpha, 1);
    EXPECT_EQ(words.textField->text, "1/1");
    EXPECT_EQ(words.textField->alpha, 0) << "a check has taken its place";
    EXPECT_EQ(strip.challenge->textField->text, "4");

    const auto playsLeft = strip.challenge->image->texture;
    // One play left has a picture of its own; going back to 4 must bring back the picture seen
    // before.
    play.controller.data->refreshChallenge(1);
    EXPECT_NE(strip.challenge->image->texture, playsLeft) << "play left";
    play.controller.data->refreshChallenge(4);
    EXPECT_EQ(strip.challenge->image->texture, playsLeft);
}

TEST(Strip, LightsAStarAtItsPoints) {
    screenOf(1080, 1920);
    const auto strip = make<MobileLevelDataView>(levelWith("57", {goal("boxes", 1)}, {{"stars_points", Value::List{400, 1500, 2250}}}));
    // Each limit is tried one point below and exactly on it. The points only rise, because the
    // same strip is used for all cases and keeps the stars it has lit.
    constexpr struct { int points, stars; } CASES[] = {{399, 0}, {400, 1}, {1499, 1}, {1500, 2}, {2249, 2}, {2250, 3}, {9999, 3}};
    for (const auto& [points, stars] : CASES) {
        strip->refreshPoints(points);
        // Lighting a star takes time; the count is read once that has passed.
        Steps::advance(2);
        EXPECT_EQ(count(*strip->sprite, "mcMobileLevelDataStarGold"), stars) << points;
    }
}
