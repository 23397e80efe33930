#pragma once
#include "runtime/display/DisplayObject.h"

class MobilePieceView;
struct Brush;

// The picture of a tile. It is painted from what the tile is at that moment, and moves by what has happened to it, so there is nothing to
// keep in step.
class MobilePieceImage : public DisplayObject {
public:
    explicit MobilePieceImage(const MobilePieceView& piece);

    Rect contents() const override;

protected:
    void paint(Painter& painter, const Look& look) const override;

private:
    struct Face;

    Brush pose(const Brush& brush) const;
    void paintLayers(const Brush& brush) const;
    void paintFace(const Brush& brush, const Face& face, const Rect& area, uint32_t color = 0xFFFFFF) const;
    double getBaseAlpha() const;
    uint32_t getBaseColor() const;
    void paintBase(const Brush& brush) const;
    void paintMoss(const Brush& brush, int first, int last) const;
    void paintLetter(const Brush& brush) const;
    void paintArrows(const Brush& brush) const;
    void paintBoxes(const Brush& brush) const;
    void paintBomb(const Brush& brush) const;
    void paintExplosion(const Brush& brush) const;

    struct Art;
    static const Art& art();

    const MobilePieceView& piece;
    const int multiplier;  // as it was made: what a machine adds is not told
};
