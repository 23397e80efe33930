#pragma once
#include "runtime/display/DisplayObject.h"

namespace svg {
class Art;
}

// Shapes between two named children of a clip. On the screen it is drawn once, as large as it is seen; then the picture moves. Until the
// worker has drawn the next one, the last one stays.
class Drawing : public DisplayObject {
public:
    explicit Drawing(Ref<const svg::Art> art = nullptr) : shapes(std::move(art)) {}

    Rect contents() const override;
    Rect painted(const Matrix& matrix) const override;

protected:
    void paint(Painter& painter, const Look& look) const override;
    virtual const Ref<const svg::Art>& art() const { return shapes; }

private:
    // What was drawn last, and how.
    struct Picture {
        Ref<const svg::Art> art;
        Ref<Texture> texture;
        Matrix onto;  // from here to the pixels of the screen
        Rect area;
    };
    bool fits(const Picture& picture, const Matrix& matrix, bool exactly) const;
    Picture draw(const Matrix& matrix) const;

    Ref<const svg::Art> shapes;
    mutable Picture picture, next;
    mutable Matrix seen;  // where it was in the last frame
};
