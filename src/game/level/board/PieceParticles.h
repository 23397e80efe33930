#pragma once
#include "game/level/rules/PieceModel.h"
#include "runtime/display/DisplayObject.h"
#include "runtime/time/Moment.h"

// Stars and lights over everything else: each is told once how it goes, and painted where it is by now. Places are those of the stage.
// Nobody sees them without a window, so there are none.
class PieceParticles : public DisplayObject {
public:
    static PieceParticles& getInstance() { return single<PieceParticles>(); }

    // A star rises from a golden tile.
    void sparkle(Point corner);
    // Stars fly in all directions from something that goes, or from a star of the result.
    void burst(Point middle, double size = 1);
    // A word has left a coloured tile.
    void celebrate(Point corner, uint32_t color);
    // What a coloured tile's blast looks like.
    void blast(Point middle, PieceModel::Color color, const std::vector<BlastLine>& lines);
    // Moss comes off, wood splinters.
    void crumble(Point middle, uint32_t color);
    // Behind something that flies.
    void trail(Point place);

    Rect contents() const override { return {}; }

protected:
    void paint(Painter& painter, const Look& look) const override;

private:
    struct Particle {
        const Ref<Texture>* picture;
        Point from, way = {};  // where it begins, and how far it goes
        double seconds = 1;
        Moment begin = Moment::now();
        double across = 1, down = 1;  // its size, in tiles' units …
        double grows = 1;             // … times this at the end
        double turn = 0, turns = 0;
        double alpha = 1;
        uint32_t color = 0xFFFFFF;
        bool shines = false;
        double (*fades)(double) = Ease::quintIn;
        double weight = 0;  // pulls it down
    };
    bool begin();
    void flash(Point middle, uint32_t color, double size, double seconds);

    std::vector<Particle> particles;
};
