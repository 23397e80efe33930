#pragma once
#include <cairo.h>

#include <mutex>
#include <optional>
#include <string>
#include <vector>

#include "runtime/core/Owner.h"
#include "runtime/display/Geometry.h"

// What is read from SVG files, before it comes alive.
namespace svg {

// An outline of lines and curves, as cairo takes it but in full precision.
struct Path {
    std::vector<cairo_path_data_t> data;

    void moveTo(Point to);
    void lineTo(Point to);
    void curveTo(Point a, Point b, Point to);
    void close();
    void rect(const Rect& area, double rx = 0, double ry = 0);
    void ellipse(Point middle, double rx, double ry);
    void append(const Path& other, Point offset);

    void addTo(cairo_t* to) const;
    // The box around it after `matrix`.
    Rect box(const Matrix& matrix = {}) const;
};

struct Gradient {
    struct Stop {
        double place = 0;
        uint32_t color = 0;
        double opacity = 1;
    };
    bool round = false, inUserSpace = false;
    double x1 = 0, y1 = 0, x2 = 1, y2 = 0;              // straight
    double cx = .5, cy = .5, r = .5, fx = .5, fy = .5;  // round
    Matrix matrix;
    cairo_extend_t extend = CAIRO_EXTEND_PAD;
    std::vector<Stop> stops;
};

// A colour, a gradient, or nothing.
struct Paint {
    std::optional<uint32_t> color;
    Ref<const Gradient> gradient;

    explicit operator bool() const { return color || gradient; }
    bool operator==(const Paint&) const = default;
    // `box` is what the gradient spans.
    Ref<cairo_pattern_t> pattern(double opacity, const Rect& box) const;
};

struct Pen {
    double width = 1, miter = 4, dashOffset = 0;
    std::vector<double> dashes;
    cairo_line_cap_t cap = CAIRO_LINE_CAP_BUTT;
    cairo_line_join_t join = CAIRO_LINE_JOIN_MITER;

    bool operator==(const Pen&) const = default;
};

// How shapes and letters are painted.
struct Brush {
    Paint fill{0u, nullptr}, stroke;
    double fillOpacity = 1, strokeOpacity = 1;
    Pen pen;
    bool evenOdd = false, strokeFirst = false;

    bool operator==(const Brush&) const = default;
};

// Part of a drawing as its file has it, shared by all clips that show it: a group of others, or one painted outline.
class Art {
public:
    Matrix matrix;
    double opacity = 1;
    Ref<const Art> clip;  // only what lies inside its outlines is seen
    std::vector<Ref<const Art>> inside;

    Art() = default;
    // Where there is one paint only, that carries the opacity: many times quicker to draw.
    Art(Path path, const Brush& brush, double opacity = 1);

    void draw(cairo_t* to, double alpha = 1) const;
    // The box of what is painted, after `outer`: shadows and outlines count, unpainted shapes don't.
    Rect bounds(const Matrix& outer = {}) const;

private:
    void drawInside(cairo_t* to) const;
    void addOutlines(cairo_t* to) const;
    Rect outlineBox(const Matrix& outer) const;
    Rect strokeBox(const Matrix& all, const Rect& box) const;
    Rect measure(const Matrix& all) const;

    Path path;
    Ref<cairo_pattern_t> fill, stroke;
    Pen pen;
    bool evenOdd = false, strokeFirst = false;
    mutable std::once_flag isMeasured;  // by whichever thread needs it first
    mutable Rect ownBounds;
};

cairo_matrix_t cairoMatrix(const Matrix& matrix);

}
