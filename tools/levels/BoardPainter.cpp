/*
 * Turns a wish for a level into the sketch of a board: it picks an outline, lays its cells, places
 * what the goals need, then the guests, and above level 1400 settles what saucers bring. These
 * steps share one Canvas with its sketch and its dice, seeded from level and variant, so the same
 * input gives the same board. Most things reach the board through put, which ranks places by an
 * Order and asks canTake for leave. Goals go first because a taken cell is refused to whatever
 * comes later. A step that fails makes paint return an empty sketch.
 */
#include "tools/levels/BoardPainter.h"

#include <algorithm>
#include <cmath>
#include <functional>
#include <map>

#include "base/config/DailyChallengeUtil.h"
#include "game/level/rules/LevelDesign.h"
#include "runtime/core/Random.h"
#include "runtime/core/Text.h"
#include "tools/levels/Wave.h"

namespace {

// What goals are made of, and how many a middling player clears in so many moves.
struct Thing {
    // The wish says `name`, the sketch's goal gets `type`. Rows that share a name are grades of
    // one goal, with rising `since`, so the grades a level knows are the first ones in the table.
    // Keep that order: addGoal picks by position and takes the row before as the softer kind.
    std::string_view name, type;
    const char* code;  // on the board; none for letters and words, which come by themselves
    // The amount is each * moves + start. With 20 moves, letters give 5 * 20 - 7 = 93, which
    // addGoal then cuts to 90.
    double each, start;
    int since;  // first level
} constexpr THINGS[] = {
    {"letters", "chars", nullptr, 5, -7, 0},
    {"vowels", "vogal", nullptr, 2.4, -2, 0},
    {"consonants", "consonant", nullptr, 2.7, -2, 0},
    {"words", "words", nullptr, 0.2, 0.6, 0},
    {"letter-s", "chars", nullptr, 0.4, 0.5, 0},
    {"blue", "blue_special", nullptr, 0.9, -1, 0},
    {"green", "green_special", nullptr, 0.8, -1, 0},
    {"boxes", "boxes", "b", 1.6, -1, 0},
    {"boxes", "boxes", "c", 1.05, -1, 41},
    {"boxes", "boxes", "d", 0.65, -0.4, 173},
    {"boxes", "boxes", "e", 0.5, -0.4, 453},
    {"illusions", "mutator", "m", 1.4, -1.5, 0},
    {"illusions", "mutator", "j", 0.9, -1.5, 153},
    {"illusions", "mutator", "k", 0.6, -1.5, 513},
    {"moss", "remove", "r", 1.5, -2, 0},
    {"boxes2", "boxes", "c", 1, -1, 0},
};

// One board in the making. outline must come first, as it fills the board and finds the symmetries
// that put relies on; then addGoals or addOwl, then the guests, and chooseSaucers last. It keeps a
// reference to the wish, which must outlive it.
class Canvas {
public:
    Canvas(const Wish& wish, int variant, double moves) : wish(wish), moves(moves) {
        // Variants below 1000 never share a seed with another level: level 12, variant 3 gives
        // 12003. One dice roll more or less in any step changes what the later steps draw for the
        // same seed.
        dice.seed(uint64_t(wish.level) * 1000 + uint64_t(variant));
        sketch.number = wish.level;
        sketch.name = wish.name;
    }

    // A "-" of the outline becomes "x", no cell, and a "." becomes "0", a free cell. Other signs
    // stay as codes, such as the "O" and "*" that addOwl replaces.
    void outline(const Shape& shape) {
        for (const auto& row : shape.rows) {
            auto& cells = sketch.board.emplace_back();
            for (const char sign : row) cells.push_back(sign == '-' ? "x" : std::string(1, sign));
        }
        for (auto& row : sketch.board) {
            for (auto& code : row) {
                if (code == ".") code = "0";
            }
        }
        // The three tests compare only where cells are, not what they hold. A board can pass more
        // than one; alike decides which symmetry counts.
        isEven = isSymmetric([&](Spot place) { return Spot{sketch.cols() - 1 - place.x, place.y}; });
        isLevel = isSymmetric([&](Spot place) { return Spot{place.x, sketch.rows() - 1 - place.y}; });
        isTurned = isSymmetric([&](Spot place) { return Spot{sketch.cols() - 1 - place.x, sketch.rows() - 1 - place.y}; });
        // The dice are rolled only when both mirrors fit. Half of those boards then repeat things
        // four times, the others only left and right.
        isFourfold = isEven && isLevel && dice.below(2);
    }

    // `lean` shifts effort between two goals: above 0 the first gets more, below 0 the second.
    // False means that a goal found no room, and the board is then half done and of no use.
    bool addGoals(int lean) {
        const auto& goals = wish.goals;
        const bool isPair = goals.size() > 1;
        // Two goals cost the dearer one and half the other.
        const double tilt = 0.2 * (dice.number() - 0.5) + 0.08 * std::clamp(lean, -4, 4);
        // Single goals, and pairs with words, get the full moves. Otherwise, with 20 moves, lean 0
        // and a dice number of 0.5, both goals get 14.4. With lean 4 the tilt is 0.32, so the
        // first gets 20.8 and the second 8.
        const auto budget = [&](size_t goal) { return !isPair || has("words") ? moves : moves * (0.72 + (goal == 0 ? tilt : -tilt)); };
        // Hats first: they need their columns.
        for (size_t i = 0; i < goals.size(); i++) {
            if (goals[i] == "hats" && !addHats(budget(i))) return false;
        }
        // Two beds side by side, or one around the other.
        const bool areBeds =
            std::ranges::all_of(goals, [](auto& goal) { return goal == "moss" || goal == "boxes" || goal == "illusions"; });
        // This needs a board whose left and right are mirrors, since each goal gets one half of it
        // and both halves should offer the same room.
        const bool isTwin = isPair && isEven && areBeds && dice.below(5) < 2;
        std::vector<Sketch::Goal> aims;
        for (size_t i = 0; i < goals.size(); i++) {
            if (goals[i] == "hats") {
                // The hats stand already; this only keeps their goal at its place in the order of
                // the wish.
                aims.push_back({"holes", 0, ""});
                continue;
            }
            if (isTwin) side = i == 0 ? -1 : 1;
            if (!addGoal(goals[i], budget(i), aims)) return false;
            // Without this reset the guests would be kept to the half of the last goal.
            side = 0;
        }
        sketch.goals = aims;
        return true;
    }

    void addOwl() {
        // Cutting to a whole number before the last product keeps the goal a multiple of 250: 20
        // moves give 140 * 250 = 35000.
        sketch.goals = {{"points", int(moves * 7) * 250, ""}};
        const int level = wish.level;
        // On full hundreds the number grows with the level up to 9: level 300 gives 4. Elsewhere
        // it runs through 2 to 6, a step for each 20 levels: level 250 gives 2 + 12 % 5 = 4.
        const int eyes = level % 100 == 0 ? std::min(level / 100 + 1, 9) : 2 + level / 20 % 5;
        for (auto& row : sketch.board) {
            for (auto& code : row) {
                if (code == "O") code = std::to_string(eyes);
                // Above level 800 the tile changes with the hundreds: 850 gives "s35", 900 "s1",
                // 1000 "s2".
                if (code == "*") code = level <= 800 ? "0" : std::array{"s1", "s2", "s35"}[size_t(level / 100 % 3)];
            }
        }
    }

    // False when the guest finds no place, and paint then drops the board. Guests such as frogs
    // and saucers only set fields of the sketch and can't fail. The order of the tests matters
    // where names share an ending. A name that nothing here knows throws.
    bool addGuest(const std::string& guest) {
        const int level = wish.level;
        // A code that stands twice in the list is drawn twice as often: {"s1", "s1", "s2"} gives
        // "s1" two times in three.
        const auto pick = [&](std::initializer_list<const char*> codes) { return std::data(codes)[dice.below(int(codes.size()))]; };
        if (guest == "numbers") {
            const char* const number = pick({"2", "3", "4", "5"});
            return put(2 + dice.below(3), scattered(), [&](int) { return number; });
        }
        if (guest == "covers") {
            const std::string code = level >= 123 && !DailyChallengeUtil::usesLevel(level) && dice.below(2) ? "q" : "t";
            // On moss that is there already, else here and there.
            int covered = 0;
            if (has("moss")) {
                for (auto& row : sketch.board) {
                    for (auto& cell : row) {
                        if (cell == "r" && covered < 3 && dice.below(3) == 0) cell = code, covered++;
                    }
                }
                // Chance may spare all the moss. Then the covers go on free cells instead.
                if (covered) return true;
            }
            return put(2, scattered(), [&](int) { return code; });
        }
        if (guest == "gifts") {
            const std::string color = level >= 741 && dice.below(3) == 0 ? pick({"s31", "s32"}) : pick({"s1", "s1", "s2"});
            int wrapped = 0;
            for (auto* const cell : shuffled()) {
                const bool isBox = *cell == "b" || *cell == "c" || *cell == "d" || *cell == "e";
                // A wrapped box reads like "s1|b", the wrapping before the bar. At most three are
                // wrapped, in the shuffled order; without a box on the board, two coloured tiles
                // lie free instead.
                if (isBox && wrapped < 3) *cell = color + "|" + *cell, wrapped++;
            }
            return wrapped > 0 || put(2, scattered(), [&](int) { return color; });
        }
        if (guest == "boxes") return put(2 + dice.below(3), scattered(), [&](int) { return "b"; });
        if (guest == "illusions") return put(2, scattered(), [&](int) { return "m"; });
        if (guest == "mega illusions") return put(2, scattered(), [&](int) { return "k"; });
        if (guest == "moss") return put(3 + dice.below(3), scattered(), [&](int) { return "r"; });
        if (guest.ends_with("machine") || guest == "machines") return addMachine(guest);
        if (guest == "frogs") {
            sketch.frogs = 2 + dice.below(level > 500 ? 3 : 2);
            return true;
        }
        if (guest == "portals") return addPortal();
        if (guest == "belts") return addBelt();
        if (guest == "rockets") return put(2 + dice.below(3), scattered(), [&](int) { return "f"; });
        if (guest == "bombs") {
            // One in the middle, with something beside it that sets it off. The tuner decides what it shows.
            const auto inside = [this](double u, double v) { return std::hypot(u, v) + noise(placeOf(u, v)); };
            // The bomb must lie there before its neighbour is sought, as beside looks it up on the
            // board. Both go alone, so that no symmetric twin adds a second bomb.
            return putAlone("n9", inside) && putAlone("s1", beside("n9"));
        }
        // The last argument lets rocks lie at the rim, where canTake refuses other things.
        if (guest == "rocks")
            return put(
                2, amongThings(), [&](int) { return "bb"; }, true);
        if (guest == "blockers") return put(2 + dice.below(2), amongThings(), [&](int) { return "ç"; });
        // The second put can only work after the first, because beside ranks places by the ice
        // already on the board. The coloured tiles next to it are there to strike it.
        if (guest == "ice") return put(2, amongThings(), [&](int) { return "yzf"; }) && put(2, beside("yzf"), [&](int) { return "s1"; });
        if (guest == "triple covers" || guest == "fourfold covers") {
            const std::string cover = guest == "triple covers" ? "q2" : "q3";
            return put(2, scattered(), [&](int) { return cover; }) && put(2, beside(cover), [&](int) { return "s1"; });
        }
        // Only free cells of the lower half change: of nine rows, rows 4 to 8. Guests that come
        // later find no room there, since canTake accepts nothing but "0".
        if (guest == "empty cells") {
            // The first word lets letters fall into them.
            for (int y = sketch.rows() / 2; y < sketch.rows(); y++) {
                for (auto& code : sketch.board[size_t(y)]) {
                    if (code == "0") code = "z";
                }
            }
            return true;
        }
        // Mind the space in the ending: plain "saucers" doesn't match here and has its own branch
        // below.
        if (guest.ends_with(" saucers")) {
            static const std::map<std::string, std::string> KINDS = {
                {"box saucers", "b"}, {"illusion saucers", "m"}, {"pink saucers", "s3"}};
            sketch.rainAmount = 1;
            sketch.rainTurn = 3;
            if (guest == "bomb saucers") {  // most bring friends: who ignores bombs would lose every third try by them
                sketch.rainKinds = {"s1", "s2"};
                if (level > 861) sketch.rainKinds.emplace_back("s3");
                sketch.rainKinds.emplace_back("n5");
            } else {
                sketch.rainKinds = {"s1", KINDS.at(guest)};
            }
            return true;
        }
        if (guest == "saucers") {
            sketch.rainAmount = 1 + dice.below(2);
            sketch.rainTurn = 2 + dice.below(2);
            sketch.rainKinds = {"s1", "s2"};
            for (const auto& [since, kind] : {std::pair{421, "b"}, {801, "m"}, {841, "s3"}}) {
                // A later row overwrites an earlier one. Until since + 20 a new kind is certain:
                // at level 850 "s3" always wins. At level 900 the three kinds each have one chance
                // in four, and the last that hits stays; with no hit, "s1" and "s2" remain.
                if (level > since && (level < since + 20 || dice.below(4) == 0)) sketch.rainKinds = {"s1", kind};
            }
            return true;
        }
        if (guest == "pink") {
            const std::string star = pick({"s31", "s32", "s33", "s34", "s35"});
            return put(1 + dice.below(2), scattered(), [&](int) { return star; });
        }
        throw std::runtime_error("nobody knows the guest " + guest);
    }

    // Above level 1400 the first goal and what lies on the board decide what saucers bring. The goals change places, and illusions and moss
    // join them, until that is bearable: friends only on the easy places, and never bombs, which would land too late to go off. False when
    // it never is.
    bool chooseSaucers() {
        const int place = wish.level % 10;
        const bool hasOwn = std::ranges::any_of(wish.guests, [](auto& guest) { return guest.ends_with(" saucers"); });
        const bool wantsFriends = place == 1 || place == 2 || place == 6 || place == 9 || wish.level <= 1420;
        // Guests with saucers set a turn of at least 2, so 0 means that none came and plain ones
        // are chosen here.
        if (sketch.rainTurn == 0) {
            sketch.rainAmount = 1;
            sketch.rainTurn = 3 + dice.below(2);
            sketch.rainKinds = {std::array{"s1", "s2", "s1", "s2", "s3"}[size_t(dice.below(5))]};
        }
        const auto isBearable = [&] {
            // Writes the sketch as a level file and lets the game's own reader decide what the
            // saucers bring, so that its rule isn't repeated here. It must run anew after each
            // change to goals or board.
            const auto kinds = LevelDesign::read(std::to_string(wish.level), sketch.toFile(10)).rainType;
            // Where friends are wanted, or a guest brought its own kind, the game must keep
            // exactly the kinds of the sketch.
            if (wantsFriends || hasOwn) return kinds == sketch.rainKinds;
            // A box on a portal would starve a whole column.
            if (std::ranges::count(wish.guests, "portals") && kinds.front() == "b") return false;
            return kinds.back()[0] != 'n';
        };
        // The empty name comes first and tries the board as it is. What a later name adds stays on
        // the board, even if it takes the next one too.
        for (const std::string guest : {"", "illusions", "moss"}) {
            if (!guest.empty() && !has(guest)) addGuest(guest);
            // Two turns try both orders of the goals. If neither will do, the second reversal has
            // put goals and flag back as they were before the next thing is added.
            for (int turn = 0; turn < 2; turn++) {
                if (isBearable()) return true;
                std::ranges::reverse(sketch.goals);
                sketch.areGoalsSwapped ^= true;
            }
        }
        return false;
    }

    Sketch sketch;
    Random dice;

private:
    using Order = std::function<double(double u, double v)>;  // least first; u, v from the board's middle

    bool has(std::string_view goal) const {
        // Compares only the start of the name, so "boxes" would also be true of a goal "boxes2".
        return std::any_of(wish.goals.begin(), wish.goals.end(), [&](auto& one) { return one.starts_with(goal); });
    }

    bool isSymmetric(const auto& image) const {
        for (int y = 0; y < sketch.rows(); y++) {
            for (int x = 0; x < sketch.cols(); x++) {
                if (sketch.isCell({x, y}) != sketch.isCell(image({x, y}))) return false;
            }
        }
        return true;
    }

    // The places that look alike, as the board is symmetric.
    std::vector<Spot> alike(Spot place) const {
        // On nine by nine cells, {1, 2} has {7, 2} beside it, {1, 6} under it and {7, 6} across.
        const Spot beside{sketch.cols() - 1 - place.x, place.y}, under{place.x, sketch.rows() - 1 - place.y}, across{beside.x, under.y};
        std::vector<Spot> places{place};
        const auto add = [&](Spot other) {
            // A place on an axis is its own mirror and must count once, or put would believe that
            // it had placed two.
            if (std::find(places.begin(), places.end(), other) == places.end()) places.push_back(other);
        };
        if (isAlone) return places;
        // With the board shared by two beds, a twin on the other side would land in the other
        // goal's half. Only the mirror from top to bottom is left.
        if (side != 0) {
            if (isLevel) add(under);
        } else if (isFourfold) {
            add(beside), add(under), add(across);
        } else if (isEven) {
            add(beside);
        } else if (isTurned) {
            add(across);
        } else if (isLevel) {
            add(under);
        }
        return places;
    }

    // The pointers lead into the rows of the board and hold only while no row or cell is added or
    // removed. Writing new codes through them is fine.
    std::vector<std::string*> shuffled() {
        std::vector<std::string*> cells;
        for (auto& row : sketch.board) {
            for (auto& code : row) cells.push_back(&code);
        }
        dice.shuffle(cells);
        return cells;
    }

    // Nine columns give -4 to 4; eight give -3.5 to 3.5, so that no column has 0.
    double u(Spot place) const { return place.x - (sketch.cols() - 1) / 2.0; }
    double v(Spot place) const { return place.y - (sketch.rows() - 1) / 2.0; }

    // Draws one of thirteen pictures as a ranking of places. A factor of 9 makes the distance from
    // the lines of the picture weigh more than the distance from the middle, so lines fill from
    // inside outwards before places next to them are used. The sizes are captured by value,
    // because the order is used after this method has returned.
    Order pattern() {
        const double halfWidth = sketch.cols() / 2.0 - 1, halfHeight = sketch.rows() / 2.0 - 1;
        // A width with an even number of columns has only halves as offsets, hence a radius of 1.5
        // or 2.5 there, and of 1 or 2 otherwise.
        const double radius = 1 + dice.below(2) + (sketch.cols() % 2 ? 0 : 0.5);
        switch (dice.below(13)) {
            case 0: return [](double u, double v) { return std::max(std::abs(u), std::abs(v)); };  // a block
            case 1:
                return [](double u, double v) { return std::min(std::abs(u), std::abs(v)) * 9 + std::abs(u) + std::abs(v); };  // a cross
            case 2: return [=](double u, double v) { return std::abs(std::max(std::abs(u), std::abs(v)) - radius); };          // a ring
            case 3: return [=](double u, double v) { return std::abs(std::abs(u) + std::abs(v) - radius - 0.5); };             // a diamond
            case 4: return [](double u, double v) { return std::abs(std::abs(u) - std::abs(v)) * 9 + std::abs(u); };           // an X
            case 5: return [=](double u, double v) { return std::abs(std::abs(u) - radius) * 9 + std::abs(v); };  // two columns
            case 6: return [=](double u, double v) { return std::abs(std::abs(v) - radius) * 9 + std::abs(u); };  // two rows
            case 7:
                return [=](double u, double v) {
                    // On nine by nine cells the beds lie around 3.5 * 0.7 = 2.45 from the middle,
                    // both ways.
                    return std::hypot(std::abs(u) - halfWidth * 0.7, std::abs(v) - halfHeight * 0.7);
                };  // four beds
            case 8:
                return [](double u, double v) {
                    return (int(std::abs(u) + std::abs(v) + 0.5) % 2) * 99 + std::hypot(u, v);
                };  // a checkerboard
            case 9: return [=](double u, double v) { return std::abs(v + halfHeight * 0.6 - std::abs(u)) * 9 + std::abs(u); };   // a V
            case 10: return [=](double u, double v) { return std::abs(v - halfHeight * 0.6 + std::abs(u)) * 9 + std::abs(u); };  // a roof
            case 11:
                return [=](double u, double v) { return (int(std::abs(v) + 0.5) % 2) * 99 + std::abs(v) * 2 + std::abs(u); };  // stripes
            default: return scattered();
        }
    }

    // Undoes u and v. Rounding keeps tiny errors of the doubles from hitting the cell next to it.
    Spot placeOf(double u, double v) const {
        return {int(std::lround(u + (sketch.cols() - 1) / 2.0)), int(std::lround(v + (sketch.rows() - 1) / 2.0))};
    }
    bool isThing(Spot place) const { return sketch.isCell(place) && sketch.at(place) != "0"; }

    // Far from what lies there already, and from the rim.
    Order scattered() {
        // Reads the board at each call, so that a thing just put drives the next one away.
        // Distances count up to 3; beyond that, neighbours and noise decide. With eight
        // neighbours, a place far from things has -3 - 1 = -4 and one right beside a thing -2,
        // before noise.
        return [this](double u, double v) {
            const Spot place = placeOf(u, v);
            double nearest = 3;
            for (int y = 0; y < sketch.rows(); y++) {
                for (int x = 0; x < sketch.cols(); x++) {
                    if (isThing({x, y})) nearest = std::min(nearest, std::hypot(x - place.x, y - place.y));
                }
            }
            return -nearest - sketch.neighbours(place) / 8.0 + noise(place);
        };
    }

    // In the way of what the goals want.
    Order amongThings() {
        return [this](double u, double v) {
            const Spot place = placeOf(u, v);
            int things = 0;
            // Runs through the three by three block around the place: i = 5 is the cell to the
            // right. isThing checks that a cell exists before it reads the code.
            for (int i = 0; i < 9; i++) things += isThing({place.x + i % 3 - 1, place.y + i / 3 - 1});
            return -things + noise(place);
        };
    }

    // Where a coloured tile strikes the thing.
    Order beside(const std::string& thing) {
        return [this, thing](double u, double v) {
            const auto [x, y] = placeOf(u, v);
            const auto isThere = [&](Spot place) { return sketch.isInside(place) && sketch.at(place) == thing; };
            // 99 is above the limit of put and so rules the place out. `thing` is copied into the
            // order, which may outlive the argument.
            return isThere({x - 1, y}) || isThere({x + 1, y}) || isThere({x, y - 1}) || isThere({x, y + 1}) ? noise({x, y}) : 99;
        };
    }

    double noise(Spot place) {
        // Each place draws its number once and keeps it, so that its rank doesn't jump between the
        // passes of put. 0 means not drawn yet. The 81 numbers set the limit: a board may have no
        // more than nine columns and nine rows.
        auto& value = grain[size_t(place.y * 9 + place.x)];
        if (value == 0) value = dice.number() * 1.5;
        return value;
    }

    // Puts things on free cells, until there are so many. True when at least one found a place.
    bool put(int amount, const Order& order, const std::function<std::string(int)>& code, bool atRim = false) {
        int count = 0;
        while (count < amount) {
            std::vector<Spot> best;
            // Orders rule a place out by giving it 90 or more, as beside, the checkerboard and the
            // stripes do with their 99.
            double least = 90;
            for (int y = 0; y < sketch.rows(); y++) {
                for (int x = 0; x < sketch.cols(); x++) {
                    const double value = order(u({x, y}), v({x, y}));
                    if (value >= least) continue;
                    const auto places = alike({x, y});
                    const int room = amount - count;
                    // Twins go together or not at all. The first group may exceed the amount by
                    // two: 2 wanted on a fourfold board may become 4. Later groups must fit, so a
                    // last single thing needs a place that is its own mirror.
                    if (int(places.size()) > room + (count == 0 ? 2 : 0)) continue;
                    if (!std::all_of(places.begin(), places.end(), [&](Spot place) { return canTake(place, code(count), atRim); }))
                        continue;
                    best = places;
                    least = value;
                }
            }
            // With no place left, fewer things than asked for are still a success.
            if (best.empty()) break;
            // The code is asked for once for the group, so that twins get the same thing.
            const std::string thing = code(count);
            for (const auto place : best) sketch.at(place) = thing;
            count += int(best.size());
        }
        return count > 0;
    }

    // Without a twin.
    bool putAlone(const std::string& code, const Order& order) {
        isAlone = true;
        const bool isPut = put(1, order, [&](int) { return code; });
        isAlone = false;
        return isPut;
    }

    bool canTake(Spot place, const std::string& code, bool atRim) const {
        if (!sketch.isCell(place) || sketch.at(place) != "0") return false;
        // The middle column has u = 0 and belongs to neither half.
        if (side != 0 && u(place) * side <= 0) return false;
        // The whole column of a hat stays free of goals and guests, from top to bottom.
        if (isHatWay(place.x)) return false;
        if (!atRim && sketch.neighbours(place) <= 4) return false;
        if (code[0] == 'n' && sketch.neighbours(place) < 7) return false;  // a bomb on the rim is in too few words
        if (isStatic(code)) {
            // Letters must find a way down beside it. A hat that passes there never slides aside.
            const auto isFixed = [&](int x) { return sketch.isCell({x, place.y}) && isStatic(sketch.at({x, place.y})); };
            const auto isWall = [&](int x) { return !sketch.isCell({x, place.y}) || isFixed(x) || isHatWay(x); };
            const bool isLow = !sketch.isCell({place.x, place.y + 1});
            // The lowest cell is excused, as nothing below it needs letters.
            if (!isLow && isWall(place.x - 1) && isWall(place.x + 1)) return false;
            for (const int step : {-1, 1}) {
                // Looks after the neighbour as well: with a fixed thing in column 3 and a wall in
                // column 4, a new one in column 2 would close the last way past column 3.
                if (isFixed(place.x + step) && isWall(place.x + 2 * step)) return false;
            }
        }
        return true;
    }

    // Whether tiles can fall into the column.
    bool isOpen(int x) const {
        // Skips gaps from the top, so the column is closed only when it has no cell at all.
        int y = 0;
        while (y < sketch.rows() && !sketch.isCell({x, y})) y++;
        return y < sketch.rows();
    }

    bool isHatWay(int x) const { return std::find(hatColumns.begin(), hatColumns.end(), x) != hatColumns.end(); }

    // Chooses the columns, then writes each from its exit up. It runs before other goals, on a
    // fresh outline, because it overwrites cells without asking canTake. False when there are too
    // few columns or one is too short.
    bool addHats(double budget) {
        // With fewer than four things to do the game gives no moves after a loss: where that matters, hats stand in two storeys.
        const bool wantsFour = wish.goals.size() == 1 && Wave::targetOf(wish.level) < 0.8;
        // One hat only for a small budget beside another goal; a lone goal has at least two. From
        // 7.5 on, chance gives two or three.
        const int wanted = budget < 4.5 && wish.goals.size() > 1 ? 1 : budget < 7.5 ? 2 : 2 + dice.below(2);
        // The last cell of a column, with letters on both sides, becomes its exit.
        const auto exitOf = [&](int x) {
            Spot exit{x, sketch.rows() - 1};
            while (exit.y > 0 && !sketch.isCell(exit)) exit.y--;
            return exit;
        };
        std::vector<int> columns;
        for (int x = 1; x < sketch.cols() - 1; x++) {
            if (const int y = exitOf(x).y; sketch.isCell({x - 1, y}) && sketch.isCell({x + 1, y})) columns.push_back(x);
        }
        dice.shuffle(columns);
        const auto isNear = [&](int x) {
            // Two hats need at least one column between them. This also turns away a column that
            // was already taken as a twin.
            return std::any_of(hatColumns.begin(), hatColumns.end(), [&](int other) { return std::abs(other - x) < 2; });
        };
        for (const int x : columns) {
            const int twin = sketch.cols() - 1 - x, room = wanted - int(hatColumns.size());
            if (isNear(x)) continue;
            // On an even board a column comes with its mirror, and the middle one is taken only
            // while an odd number is open. Three hats on nine columns can thus stand in 1, 4 and
            // 7, whichever is drawn first.
            if (isEven && twin != x) {
                if (room < 2 || std::abs(twin - x) < 2 || isNear(twin)) continue;
                hatColumns.push_back(x), hatColumns.push_back(twin);
            } else if (room % 2 || !isEven) {
                if (room > 0) hatColumns.push_back(x);
            }
        }
        if (int(hatColumns.size()) < wanted) return false;

        // Each letter below a hat costs about a move. The middle one of three columns has those that are left over.
        std::ranges::sort(hatColumns);
        // With a budget of 9, a dice number of 0.5 and three hats, letters is 8 and each is 9 / 3
        // = 3. The middle column then gets 8 - 2 * 3 = 2.
        const int letters = int(budget - 2 + 2 * dice.number() - (wantsFour ? 1 : 0)), each = std::clamp((letters + 1) / wanted, 2, 4);
        const std::string safe = dice.below(2) ? "SALORA" : "ROSAMO";
        for (const int x : hatColumns) {
            const bool isMiddle = wanted == 3 && x == hatColumns[1];
            const int below = isMiddle ? std::clamp(letters - 2 * each, 2, 4) : each;
            std::vector<std::string> column{"va"};
            // Odd columns start one letter later, so that neighbours differ. The index reaches 3 +
            // 1 = 4 at most, within the six letters.
            for (int i = 0; i < below; i++) column.emplace_back(1, safe[size_t(i + x % 2)]);
            // A second hat goes halfway down, in both of two columns or only in the middle one of
            // three: four in all either way. Three letters become hat, letter, hat, two letters,
            // exit.
            if (wantsFour && (wanted == 2 || isMiddle)) column.insert(column.begin() + 1 + below / 2, "va");
            column.push_back("v");
            // The list runs from the hat down to the exit and is used up from its back while the
            // place climbs. A gap in the column ends it with false, after some cells have been
            // written.
            for (auto place = exitOf(x); !column.empty(); place.y--, column.pop_back()) {
                if (!sketch.isCell(place)) return false;
                sketch.at(place) = column.back();
            }
        }
        return true;
    }

    // Picks a grade, works out the amount from the budget and appends to `aims`. Goals without a
    // code carry their amount; beds carry 0, since what counts lies on the board.
    bool addGoal(const std::string& name, double budget, std::vector<Sketch::Goal>& aims) {
        std::vector<const Thing*> grades;
        for (const auto& thing : THINGS) {
            if (thing.name == name && thing.since <= wish.level) grades.push_back(&thing);
        }
        if (grades.empty()) throw std::runtime_error("nobody knows the goal " + name);
        // Plain ones most of the time; daily levels know nothing else.
        size_t grade = size_t(std::min(dice.below(int(grades.size())), dice.below(int(grades.size()) + 1)));
        // Boxes take their letters out of the game: a few strong ones leave more words than many thin ones.
        if (name == "boxes" && grades.size() > 1 && dice.below(5) > 0) grade = size_t(1 + dice.below(int(grades.size()) - 1));
        // Daily levels get at most the second grade of boxes and the first of anything else.
        if (DailyChallengeUtil::usesLevel(wish.level)) grade = std::min<size_t>(grade, grades[0]->type == "boxes" ? 1 : 0);
        const auto& thing = *grades[grade];
        // Never below 2, though `start` is often negative. Moss with 20 moves gives 1.5 * 20 - 2 =
        // 28.
        int amount = std::max(int(std::lround(thing.each * budget + thing.start)), 2);
        if (!thing.code) {
            if (name == "letters" && amount > 25) amount = amount / 5 * 5;
            if (name == "letter-s") {
                // More than five only with a machine that deals them.
                const std::string letter = wish.level > 200 && dice.below(3) == 0 ? "R" : "S";
                const bool hasMachine = wish.level > 463 && !DailyChallengeUtil::usesLevel(wish.level) && dice.below(2);
                if (hasMachine) {
                    int column = sketch.cols() / 2;
                    while (!isOpen(column)) column--;
                    // Machines count columns from 1, the board from 0.
                    sketch.machines.push_back(Value::Object{
                        {"type", "letter_specific_" + letter}, {"col", column + 1}, {"level", 1}, {"multiplier", 1}, {"chance", 50}});
                }
                // With 12 moves the amount is 5: a machine makes that 7, while without one 6 is
                // cut to 5.
                aims.push_back({"chars", hasMachine ? amount + 2 : std::clamp(amount + 1, 2, 5), letter});
                put(2, scattered(), [&](int) { return letter; });
                return true;
            }
            if (name == "blue" || name == "green") {
                // Weak players seldom make one of their own, and a green one hardly ever: most lie ready. A crowd of them would set itself
                // off.
                const std::string color = name == "blue" ? "s1" : "s2";
                // How many the player must make: one or two blue ones, but a green one only when
                // the goal is above 6.
                const int own = name == "blue" ? 1 + dice.below(2) : amount > 6;
                put(std::clamp(amount - own, 2, 6), scattered(), [&](int) { return color; });
                amount = own;
                // Counts what really lies there, since twins or lack of room can make put miss its
                // number. With two of their own and six on the board, the goal is 8.
                for (const auto& row : sketch.board) amount += int(std::ranges::count(row, color));
            }
            if (name == "words") sketch.wordSize = 4;
            if (name == "words" && wish.goals.size() > 1) amount = 2;  // a third would leave weak players no chance
            aims.push_back({std::string(thing.type), amount, ""});
            return true;
        }
        // Hardest ones in the middle of the picture, easier ones around.
        amount = std::max(amount, 3);
        const bool isMixed = grade > 0 && dice.below(2);
        const std::string hard = thing.code, soft = grades[size_t(std::max(int(grade) - 1, 0))]->code;
        // put starts at the heart of the pattern, so the first half of the things are hard and the
        // rest one grade softer: of 10, those from count 5 on.
        if (!put(amount, pattern(), [&](int count) { return isMixed && count * 2 >= amount ? soft : hard; })) return false;
        aims.push_back({std::string(thing.type), 0, ""});
        // Fewer than three would be no goal worth playing, and the board is given up.
        return sketch.supplyOf(aims.back().type) >= 3;
    }

    bool addMachine(const std::string& name) {
        static constexpr struct {
            // Sorted by `since`. The choice below relies on it, as it takes the first `known` rows
            // for those the level has reached.
            std::string_view name, type;
            int since, grade, multiplier, chance;
        } MACHINES[] = {{"blue machine", "blue_special", 81, 1, 1, 30}, {"number machine", "normal", 241, 1, 3, 50},
                        {"box machine", "boxes", 255, 1, 1, 15},        {"blocker machine", "mo", 281, 1, 1, 10},
                        {"illusion machine", "mutator", 361, 1, 1, 20}, {"green machine", "green_special", 621, 1, 1, 25},
                        {"bomb machine", "bomb", 641, 1, 1, 10},        {"pink machine", "pink_special", 781, 1, 1, 15}};
        const auto* machine = std::ranges::find_if(MACHINES, [&](auto& known) { return known.name == name; });
        if (machine == std::end(MACHINES)) {
            // A name that isn't in the table, such as "machines", leaves the choice to the level,
            // which must be above 81 so that at least one is known. Level 300 knows four, and the
            // newest, from 281, wins because 300 < 301.
            const int known = int(std::ranges::count_if(MACHINES, [&](auto& one) { return wish.level > one.since; }));
            // The newest has its chapter for itself.
            const bool isNew = wish.level < MACHINES[known - 1].since + 20;
            machine = &MACHINES[isNew ? known - 1 : dice.below(known)];
        }
        if (machine->type == "mo" && has("hats")) return false;  // blockers stop them
        int column = dice.below((sketch.cols() + 1) / 2);
        while (!isOpen(column)) column--;
        // The machine gets a twin in the mirrored column. For the middle column both are the same,
        // and isThere stops the second one.
        for (const int x : {column, sketch.cols() - 1 - column}) {
            const auto isThere = [&](const Value& other) { return other["col"].toInt() == x + 1; };
            if (!isOpen(x) || std::ranges::any_of(sketch.machines, isThere)) continue;
            sketch.machines.push_back(Value::Object{{"type", machine->type},
                                                    {"col", x + 1},
                                                    {"level", machine->grade},
                                                    {"multiplier", machine->multiplier},
                                                    {"chance", machine->chance}});
        }
        return true;
    }

    // Tiles sink in on one side, low, and come out on the other, above.
    bool addPortal() {
        std::vector<int> sides{1, 0};
        dice.shuffle(sides);
        // `left` is the distance from the edge, 0 or 1, on both sides. With nine columns, a
        // distance of 1 and the low end on the right, low is 7 and high is 1.
        const int left = dice.below(2), low = sides[0] ? sketch.cols() - 1 - left : left, high = sides[0] ? left : sketch.cols() - 1 - left;
        int y = sketch.rows() - 1;
        while (y > 2 && !sketch.isCell({low, y})) y--;
        // Both ends need a free cell, the upper one in the top row. A hat's column is refused, as
        // a portal would break its way.
        if (!sketch.isCell({high, 0}) || sketch.at({high, 0}) != "0" || sketch.at({low, y}) != "0" || isHatWay(low) || isHatWay(high))
            return false;
        sketch.at({high, 0}) = "v1a";
        sketch.at({low, y}) = "v1b";
        return true;
    }

    // A whole row that moves, round the edges: the one that carries most of what the goals want.
    bool addBelt() {
        // Starting at -1 lets a row without things win if there is no better one. Among equals the
        // upper row stays.
        int y = 0, most = -1;
        for (int row = 1; row < sketch.rows(); row++) {
            bool canMove = true;
            int things = 0;
            for (int x = 0; x < sketch.cols(); x++) {
                const auto& code = sketch.at({x, row});
                // One code outside this list bars the row, and so does a gap: a belt needs the
                // full width. The top row is never tried.
                canMove &= code == "0" || code == "m" || code == "j" || code == "b" || code == "c";
                things += code != "0";
            }
            if (canMove && things > most) y = row, most = things;
        }
        if (most < 0) return false;
        const std::string belt = dice.below(2) ? "yr" : "yl";
        // What lies on the belt stays, behind the bar: "b" becomes "yr|b".
        for (auto& code : sketch.board[size_t(y)]) code = code == "0" ? belt : belt + "|" + code;
        return true;
    }

    const Wish& wish;
    const double moves;
    bool isEven = false, isLevel = false, isTurned = false, isFourfold = false;
    bool isAlone = false;  // what is put there gets no twin
    int side = 0;          // the half that may be drawn on: -1 left, 1 right, 0 both
    std::vector<int> hatColumns;
    std::array<double, 81> grain{};
};

int cellsOf(const Shape& shape) {
    int count = 0;
    for (const auto& row : shape.rows) count += int(std::count_if(row.begin(), row.end(), [](char sign) { return sign != '-'; }));
    return count;
}

// Things that spoil each other.
bool canMeet(const std::string& guest, const Wish& wish, const std::vector<std::string>& there) {
    // One entry is enough for a pair, as the test below tries it both ways round.
    static constexpr const char* QUARRELS[][2] = {{"frogs", "bombs"},   {"ice", "bombs"}, {"ice", "frogs"}, {"belts", "hats"},
                                                  {"blockers", "hats"}, {"ice", "hats"},  {"belts", "ice"}};
    const auto isThere = [&](const std::string& name) {
        return std::find(there.begin(), there.end(), name) != there.end() ||
               std::find(wish.goals.begin(), wish.goals.end(), name) != wish.goals.end();
    };
    return std::none_of(std::begin(QUARRELS), std::end(QUARRELS),
                        [&](auto& pair) { return (guest == pair[0] && isThere(pair[1])) || (guest == pair[1] && isThere(pair[0])); });
}

}

// `moves` is the effort to fill and `variant` gives another outline and other dice for the same
// wish.
Sketch BoardPainter::paint(const Wish& wish, int variant, double moves, int lean) const {
    const bool isOwl = wish.goals.front() == "points";
    const auto suits = [&](const Shape& shape) {
        const int cells = cellsOf(shape);
        // Outlines named "great" are for full hundreds and for nothing else.
        if (isOwl) return shape.name.starts_with("great") == (wish.level % 100 == 0);
        // Giant outlines and the room "giant" belong only to each other; even the room "any"
        // doesn't get them.
        if (shape.name.starts_with("giant") || wish.room == "giant") return shape.name.starts_with(wish.room);
        // Narrow rooms allow 38 cells, or 46 when the first or last goal is boxes.
        return wish.room == "any" ||
               (wish.room == "wide" ? cells >= 42 : cells <= (wish.goals[0] == "boxes" || wish.goals.back() == "boxes" ? 46 : 38));
    };
    std::vector<Shape> shapes;
    std::ranges::copy_if(isOwl ? road.owls : road.shapes, std::back_inserter(shapes), suits);
    // Neighbours on the road step through all outlines, so that none comes back soon.
    const size_t step = isOwl ? size_t(wish.level / (wish.level % 100 ? 10 : 100)) : size_t(wish.level) * 37;
    // At least one outline must suit, or the remainder has no meaning. With 40 of them, level 10
    // takes number 370 % 40 = 10, level 11 number 7, and variant 1 of level 10 number 31.
    const auto& shape = shapes[(step + size_t(variant) * (isOwl ? 1 : 101)) % shapes.size()];

    Canvas canvas(wish, variant, moves);
    canvas.outline(shape);
    if (isOwl) {
        canvas.addOwl();
    } else if (!canvas.addGoals(lean)) {
        return {};
    }
    std::vector<std::string> there;
    for (const auto& guest : wish.guests) {
        // A guest that can't meet the others is left out and the board goes on, so of two that
        // quarrel the first in the wish stays.
        if (!canMeet(guest, wish, there)) continue;
        if (!canvas.addGuest(guest)) return {};
        there.push_back(guest);
    }
    // Comes last, because the game's answer depends on the goals and on all that lies on the
    // board.
    if (!isOwl && wish.level > 1400 && !canvas.chooseSaucers()) return {};
    canvas.sketch.name += ": " + shape.name;
    return canvas.sketch;
}
