#pragma once
#include "runtime/vector/svg/Art.h"
#include "runtime/vector/svg/Document.h"

namespace svg {

inline Matrix moved(double x, double y) { return {1, 0, 0, 1, x, y}; }

// Reads what elements look like and where they lie.
class Shapes {
public:
    explicit Shapes(Document& document) : document(document) {}

    bool outline(Node node, Path& path);  // false for what has none
    Matrix transform(const char* text);
    Matrix transformOf(Node node);  // from an element's inside to what is around it

private:
    Path pathData(const char* data);

    Document& document;
};

}
