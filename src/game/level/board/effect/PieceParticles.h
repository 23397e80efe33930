#pragma once
#include "game/level/rules/PieceModel.h"
#include "runtime/display/DisplayObject.h"
#include "runtime/time/Moment.h"

// Stars, lights and crumbs over the board: each is told once how it goes, and painted where it is by now. Places are those of the stage.
// Nobody sees them without a window, so there are none.
class PieceParticles : public DisplayObject {
public:
    static PieceParticles& getInstance() { return single<PieceParticles>(); }

    // A star rises from a golden tile.
    void sparkle(Point middle);
    // Stars fly in all directions from something that goes, or from a star of the result.
    void burst(Point middle, double size = 1);
    // A tile has become something else.
    void celebrate(Point middle, PieceModel::Color color);
    // Blue and green open as a flower with a petal for each neighbour; pink sends rays along its lines.
    void blast(Point middle, PieceModel::Color color, const std::vector<BlastLine>& lines);
    // Of a bomb, of a rocket.
    void detonate(Point middle, double size);
    // Moss comes off; from the ground, its whole patch does.
    void scatterLeaves(Point middle, bool fromGround);
    void scatterSplinters(Point middle);
    // Where something lands, or vanishes.
    void puff(Point middle);
    // Behind a star that flies; behind a rocket.
    void trail(Point place);
    void exhaust(Point place, double angle);

    Rect contents() const override { return {}; }

protected:
    void paint(Painter& painter, const Look& look) const override;

private:
    struct Particle {
        const Ref<Texture>* picture;
        Point from, way = {};  // where it begins, and how far it goes in the units of the art
        double weight = 0;     // pulls it so much further down
        double seconds = 1;
        Moment begin = Moment::now();
        Point size = {1, 1}, lastSize = size;
        double (*grows)(double) = Ease::quadOut;
        Point middle = {};  // of the picture, from the point around which it turns and grows
        double turn = 0, turns = 0;
        double alpha = 1;
        double (*fades)(double) = Ease::quintIn;
        uint32_t color = 0xFFFFFF;
        bool shines = false;
    };
    bool begin();
    // In a crowd nobody misses a crumb: only one of so many is made.
    int getCrowding() const;
    void flash(Point middle, uint32_t color, double size, double seconds);
    void ring(Point middle, uint32_t color, double size, double seconds);
    // So many fly apart, up to `reach`.
    void scatter(const Ref<Texture>& picture, Point middle, int count, double reach, double size, double weight, uint32_t color = 0xFFFFFF);

    std::vector<Particle> particles;
};
