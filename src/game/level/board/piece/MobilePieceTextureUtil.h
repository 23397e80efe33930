#pragma once
#include <string>

#include "runtime/core/Text.h"

// The names of a tile's pictures in the gameplay atlas, and of its fonts. "{0}" stands for a level.
struct MobilePieceTextureUtil {
    static constexpr std::string_view NORMAL = "Base.png";
    static constexpr std::string_view GREEN = "Green.png";
    static constexpr std::string_view BLUE = "Blue.png";
    static constexpr std::string_view PINK = "Pink.png";
    static constexpr std::string_view GOLD = "Gold.png";  // in a valid word
    static constexpr std::string_view BOMB = "Bomb.png";
    static constexpr std::string_view BOMB_WHITE = "Bomb_White.png";  // for the last three moves, coloured by the tile
    static constexpr std::string_view BOMB_ILLUSION = "BombIlussion.png";
    static constexpr std::string_view ROCK = "Rock.png";
    static constexpr std::string_view MOVING_BLOCKER = "MovingBlocker.png";
    static constexpr std::string_view HAT = "Hat.png";
    static constexpr std::string_view FIREWORKS = "Fireworks.png";
    static constexpr std::string_view WALKER = "walker.png";
    static constexpr std::string_view ILLUSION = "illusion{0}.png";      // 1 to 3
    static constexpr std::string_view MOSS = "Moss{0}.png";              // 1 on the ground, 2 and 3 over a tile
    static constexpr std::string_view MOSS_THICK = "mcExplosion60.png";  // every further layer
    static constexpr std::string_view BOX = "Box{0}.png";                // 1, the lowest layer, to 4
    static constexpr std::string_view PINK_ARROW = "PinkArrow.png";
    static constexpr std::string_view WALKER_DIRECTION = "walker_direction_{0}.png";  // d, u, l, r
    static constexpr std::string_view PARTICLE_STAR = "particleStar.png";
    static constexpr std::string_view PARTICLE_STAR_MINI = "particleStarMini.png";
    static constexpr std::string_view ICE_BLOCK = "Ice.png";
    static constexpr std::string_view PORTAL_EXIT = "PortalExit.png";
    static constexpr std::string_view PORTAL_ENTER = "PortalEnter.png";

    // Series of pictures, by the beginning of their names.
    static constexpr std::string_view ILLUSION_SPIRAL = "Spiral";
    static constexpr std::string_view TO_EXPLODE = "ToExplode";
    static constexpr std::string_view BOMB_IDLE = "bombIdle";
    static constexpr std::string_view BOMB_EXPLOSION = "mcExplosion";
    static constexpr std::string_view BOX_BREAK = "caixa_";
    static constexpr std::string_view WALKING = "mcWalker";

    static constexpr std::string_view BASE_FONT = "PieceBaseFont";
    static constexpr std::string_view BLUE_FONT = "PieceBlueFont";
    static constexpr std::string_view GREEN_FONT = "PieceGreenFont";
    static constexpr std::string_view PINK_FONT = "PiecePinkFont";
    static constexpr std::string_view GOLD_FONT = "PieceGoldFont";
    static constexpr std::string_view ILLUSION_FONT = "PieceIllusionFont";
    static constexpr std::string_view BOMB_FONT = "PieceBombFont";
    static constexpr std::string_view BOMB_TIMER_FONT = "BombTimerFont";

    // "illusion2.png".
    template <class Level>
    static std::string getPieceTexture(std::string_view name, const Level& level) {
        return Text::replace(std::string(name), "{0}", Text::of(level));
    }
};
