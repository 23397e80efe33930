#pragma once

class LevelView;
class PieceView;

struct PowerStrike {
    // What the hammer and the wand do to a tile. Moss over it and a strong illusion wear down, and pass the blow on to the tiles around.
    static void hit(LevelView& board, PieceView& piece);
    // The same in a moment. The level isn't lost before its tiles have fallen: the blow is paid for, and may win it.
    static void hitSoon(LevelView& board, PieceView& piece);
};
