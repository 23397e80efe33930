/*
 * Holds outlines as lists of cairo path data and paints them as a tree: each Art draws its
 * children first, then its own outline, under its own matrix, clip and opacity. Brushes become
 * cairo patterns when an Art is constructed, so drawing only sets and uses them. Boxes are
 * computed along the same tree, and draw uses them to keep the layers for faded parts small. An
 * Art's upright box is measured once and kept, so its matrix, children and clip must be settled
 * before bounds is first asked for.
 */
#include "runtime/vector/svg/Art.h"

namespace svg {

namespace {

// The length counts the header itself, so a line has 2 entries and a curve 4; walking a path adds
// it to get to the next header.
cairo_path_data_t header(cairo_path_data_type_t type, int length) {
    cairo_path_data_t data;
    data.header = {type, length};
    return data;
}

cairo_path_data_t point(Point p) {
    cairo_path_data_t data;
    data.point = {p.x, p.y};
    return data;
}

// How far a curve with these four coordinates reaches beyond its ends.
void reach(double a, double b, double c, double d, double& low, double& high) {
    low = std::min({low, a, d});
    high = std::max({high, a, d});
    // A curve never leaves the hull of its four points, so handles within the range so far can't
    // widen it.
    if (b >= low && b <= high && c >= low && c <= high) return;
    // The derivative, divided by 3, is square * t * t + linear * t + constant, and its zeros are
    // where the curve turns. For 0, 2, 2, 0 these are 0, -4 and 2, so t is 0.5 and the curve
    // reaches 1.5, not 2.
    const double square = d - 3 * c + 3 * b - a, linear = 2 * (c - 2 * b + a), constant = b - a;
    const auto add = [&](double t) {
        // A division by a `linear` of zero gives infinity or NaN, and this form of the test turns
        // away both.
        if (!(t > 0 && t < 1)) return;
        const double s = 1 - t, value = s * s * s * a + 3 * s * s * t * b + 3 * s * t * t * c + t * t * t * d;
        low = std::min(low, value);
        high = std::max(high, value);
    };
    if (std::abs(square) < 1e-12) return add(-constant / linear);
    // Without real zeros the root counts as 0; the t that results still gives a point on the
    // curve, so the box can't grow too large.
    const double root = std::sqrt(std::max(linear * linear - 4 * square * constant, 0.0));
    add((-linear + root) / (2 * square));
    add((-linear - root) / (2 * square));
}

// One scale for matrices that stretch unevenly: 2 across and 8 down give 4.
double average(const Matrix& matrix) { return std::sqrt(std::abs(matrix.a * matrix.d - matrix.b * matrix.c)); }

}

cairo_matrix_t cairoMatrix(const Matrix& m) { return {m.a, m.b, m.c, m.d, m.tx, m.ty}; }

void Path::moveTo(Point to) { data.insert(data.end(), {header(CAIRO_PATH_MOVE_TO, 2), point(to)}); }
void Path::lineTo(Point to) { data.insert(data.end(), {header(CAIRO_PATH_LINE_TO, 2), point(to)}); }
void Path::curveTo(Point a, Point b, Point to) { data.insert(data.end(), {header(CAIRO_PATH_CURVE_TO, 4), point(a), point(b), point(to)}); }
void Path::close() { data.push_back(header(CAIRO_PATH_CLOSE_PATH, 1)); }

// How far the handles of a curve lie from its ends to make a quarter of a circle.
static constexpr double QUARTER = 0.5522847498;

void Path::rect(const Rect& area, double rx, double ry) {
    const double x = area.x, y = area.y, right = x + area.width, bottom = y + area.height;
    // Radii stop at half the side, so 15 by 15 on a box of 100 by 20 becomes 15 by 10; if either
    // is 0, all corners are sharp.
    rx = std::min(rx, area.width / 2);
    ry = std::min(ry, area.height / 2);
    if (rx <= 0 || ry <= 0) {
        moveTo({x, y});
        lineTo({right, y});
        lineTo({right, bottom});
        lineTo({x, bottom});
        return close();
    }
    // Measured from the corner, not from the ends of the curve: a radius of 10 leaves the handles
    // about 4.48 from it.
    const double hx = rx * (1 - QUARTER), hy = ry * (1 - QUARTER);
    moveTo({x + rx, y});
    lineTo({right - rx, y});
    curveTo({right - hx, y}, {right, y + hy}, {right, y + ry});
    lineTo({right, bottom - ry});
    curveTo({right, bottom - hy}, {right - hx, bottom}, {right - rx, bottom});
    lineTo({x + rx, bottom});
    curveTo({x + hx, bottom}, {x, bottom - hy}, {x, bottom - ry});
    lineTo({x, y + ry});
    curveTo({x, y + hy}, {x + hx, y}, {x + rx, y});
    close();
}

void Path::ellipse(Point middle, double rx, double ry) {
    const auto [x, y] = middle;
    const double hx = rx * QUARTER, hy = ry * QUARTER;
    moveTo({x + rx, y});
    curveTo({x + rx, y + hy}, {x + hx, y + ry}, {x, y + ry});
    curveTo({x - hx, y + ry}, {x - rx, y + hy}, {x - rx, y});
    curveTo({x - rx, y - hy}, {x - hx, y - ry}, {x, y - ry});
    curveTo({x + hx, y - ry}, {x + rx, y - hy}, {x + rx, y});
    close();
}

void Path::append(const Path& other, Point offset) {
    size_t i = data.size();
    data.insert(data.end(), other.data.begin(), other.data.end());
    for (; i < data.size(); i += size_t(data[i].header.length)) {
        for (int p = 1; p < data[i].header.length; p++) {
            auto& at = data[i + size_t(p)].point;
            at = {at.x + offset.x, at.y + offset.y};
        }
    }
}

void Path::addTo(cairo_t* to) const {
    const cairo_path_t whole{CAIRO_STATUS_SUCCESS, const_cast<cairo_path_data_t*>(data.data()), int(data.size())};
    if (!data.empty()) cairo_append_path(to, &whole);
}

Rect Path::box(const Matrix& matrix) const {
    double left = 1e300, top = 1e300, right = -1e300, bottom = -1e300;
    Point at;
    // Points are moved before they are measured, which keeps the box tight even after a rotation.
    const auto moved = [&](size_t i) { return matrix * Point{data[i].point.x, data[i].point.y}; };
    for (size_t i = 0; i < data.size(); i += size_t(data[i].header.length)) {
        const auto type = data[i].header.type;
        if (type == CAIRO_PATH_CLOSE_PATH) continue;
        const bool curve = type == CAIRO_PATH_CURVE_TO;
        const Point to = moved(i + (curve ? 3 : 1));
        const Point a = curve ? moved(i + 1) : to, b = curve ? moved(i + 2) : to;
        if (type == CAIRO_PATH_MOVE_TO) {
            at = to;  // counts with what is drawn from there
            continue;
        }
        reach(at.x, a.x, b.x, to.x, left, right);
        reach(at.y, a.y, b.y, to.y, top, bottom);
        at = to;
    }
    return left > right ? Rect{} : Rect{left, top, right - left, bottom - top};
}

Ref<cairo_pattern_t> Paint::pattern(double opacity, const Rect& box) const {
    if (!*this || opacity <= 0) return nullptr;
    const auto part = [](uint32_t rgb, int shift) { return double(rgb >> shift & 255) / 255; };
    cairo_pattern_t* made;
    if (gradient) {
        const auto& g = *gradient;
        // A box without width or height would give a matrix that can't be inverted below, so
        // nothing is painted with it.
        const bool flat = !g.inUserSpace && (box.width <= 0 || box.height <= 0);
        if (g.stops.empty() || flat) return nullptr;
        made = g.round ? cairo_pattern_create_radial(g.fx, g.fy, 0, g.cx, g.cy, g.r) : cairo_pattern_create_linear(g.x1, g.y1, g.x2, g.y2);
        for (const auto& stop : g.stops) {
            cairo_pattern_add_color_stop_rgba(made, stop.place, part(stop.color, 16), part(stop.color, 8), part(stop.color, 0),
                                              stop.opacity * opacity);
        }
        const Matrix spans = g.inUserSpace ? Matrix{} : Matrix{box.width, 0, 0, box.height, box.x, box.y};
        // cairo wants the way from the user's coordinates to the gradient's. With a box 200 wide
        // at x 50, the gradient's 0.5 lies at 150, and the inverse leads 150 back to 0.5.
        const auto inverse = cairoMatrix((spans * g.matrix).inverse());
        cairo_pattern_set_matrix(made, &inverse);
        cairo_pattern_set_extend(made, g.extend);
    } else {
        made = cairo_pattern_create_rgba(part(*color, 16), part(*color, 8), part(*color, 0), opacity);
    }
    return Ref<cairo_pattern_t>(made, cairo_pattern_destroy);
}

Art::Art(Path given, const Brush& brush, double all)
    : path(std::move(given)), pen(brush.pen), evenOdd(brush.evenOdd), strokeFirst(brush.strokeFirst) {
    const bool fills = brush.fill && brush.fillOpacity > 0, strokes = brush.stroke && brush.strokeOpacity > 0 && pen.width > 0;
    // With both paints an opacity of 0.5 stays on the whole, which draw then fades as a layer, so
    // the fill doesn't show through the line. With one, a fill opacity of 0.8 becomes 0.4 in the
    // pattern, and no layer is needed.
    const double each = fills && strokes ? 1 : all;
    opacity = fills && strokes ? all : 1;
    const Rect box = path.box();
    if (fills) fill = brush.fill.pattern(brush.fillOpacity * each, box);
    if (strokes) stroke = brush.stroke.pattern(brush.strokeOpacity * each, box);
}

void Art::draw(cairo_t* to, double alpha) const {
    alpha *= opacity;
    if (alpha <= 0) return;
    cairo_save(to);
    if (alpha < 1) {
        // A layer of its own, no larger than it has to be.
        cairo_matrix_t now;
        cairo_get_matrix(to, &now);
        // Taken before `own` is applied, as bounds brings in this Art's matrix itself.
        const Rect box = bounds({now.xx, now.yx, now.xy, now.yy, now.x0, now.y0});
        cairo_identity_matrix(to);
        const double x = std::floor(box.x), y = std::floor(box.y);
        cairo_rectangle(to, x, y, std::ceil(box.x + box.width) - x, std::ceil(box.y + box.height) - y);
        cairo_clip(to);
        cairo_set_matrix(to, &now);
        cairo_push_group(to);
    }
    const auto own = cairoMatrix(matrix);
    cairo_transform(to, &own);
    if (clip) {
        cairo_new_path(to);
        clip->addOutlines(to);
        cairo_clip(to);
    }
    drawInside(to);
    if (alpha < 1) {
        cairo_pop_group_to_source(to);
        cairo_paint_with_alpha(to, alpha);
    }
    cairo_restore(to);
}

void Art::drawInside(cairo_t* to) const {
    for (const auto& part : inside) part->draw(to);
    if (!fill && !stroke) return;
    cairo_new_path(to);
    path.addTo(to);
    const auto paintFill = [&] {
        if (!fill) return;
        cairo_set_source(to, fill.get());
        cairo_set_fill_rule(to, evenOdd ? CAIRO_FILL_RULE_EVEN_ODD : CAIRO_FILL_RULE_WINDING);
        cairo_fill_preserve(to);
    };
    if (!strokeFirst) paintFill();
    if (stroke) {
        cairo_set_source(to, stroke.get());
        cairo_set_line_width(to, pen.width);
        cairo_set_line_cap(to, pen.cap);
        cairo_set_line_join(to, pen.join);
        cairo_set_miter_limit(to, pen.miter);
        cairo_set_dash(to, pen.dashes.data(), int(pen.dashes.size()), pen.dashOffset);
        cairo_stroke_preserve(to);
    }
    if (strokeFirst) paintFill();
    // The path is not part of what cairo_restore brings back, so without this it would be left
    // over for whoever draws next.
    cairo_new_path(to);
}

void Art::addOutlines(cairo_t* to) const {
    cairo_matrix_t before;
    cairo_get_matrix(to, &before);
    const auto own = cairoMatrix(matrix);
    cairo_transform(to, &own);
    if (!path.data.empty()) cairo_set_fill_rule(to, evenOdd ? CAIRO_FILL_RULE_EVEN_ODD : CAIRO_FILL_RULE_WINDING);
    path.addTo(to);
    for (const auto& part : inside) part->addOutlines(to);
    // Only the matrix goes back: cairo_save and cairo_restore would also drop the fill rule, which
    // the cairo_clip in draw still needs.
    cairo_set_matrix(to, &before);
}

Rect Art::outlineBox(const Matrix& outer) const {
    Rect box = path.box(outer * matrix);
    for (const auto& part : inside) box = box.with(part->outlineBox(outer * matrix));
    return box;
}

Rect Art::strokeBox(const Matrix& all, const Rect& box) const {
    const double width = pen.width * average(all), reach = width / 2;
    if (pen.join != CAIRO_LINE_JOIN_MITER) return {box.x - reach, box.y - reach, box.width + width, box.height + width};
    // Sharp corners reach further out than half the line.
    auto* const surface = cairo_image_surface_create(CAIRO_FORMAT_A8, 1, 1);
    auto* const scratch = cairo_create(surface);
    cairo_surface_destroy(surface);
    const auto moved = cairoMatrix(all);
    cairo_set_matrix(scratch, &moved);
    cairo_new_path(scratch);
    path.addTo(scratch);
    // cairo keeps the path as already transformed, so after this the outline stays where it is
    // while the width is read in pixels.
    cairo_identity_matrix(scratch);
    cairo_set_line_width(scratch, width);
    cairo_set_miter_limit(scratch, pen.miter);
    double left, top, right, bottom;
    cairo_stroke_extents(scratch, &left, &top, &right, &bottom);
    cairo_destroy(scratch);
    return {left, top, right - left, bottom - top};
}

Rect Art::bounds(const Matrix& outer) const {
    // Upright scaling can simply carry the kept box over; under rotation or skew the box of a
    // turned box would come out too large, so the tree is measured anew.
    if (outer.b != 0 || outer.c != 0) return measure(outer * matrix);
    std::call_once(isMeasured, [this] { ownBounds = measure(matrix); });
    return outer * ownBounds;
}

Rect Art::measure(const Matrix& all) const {
    Rect box;
    if (fill || stroke) {
        box = path.box(all);
        if (stroke) box = box.with(strokeBox(all, box));
    }
    for (const auto& part : inside) box = box.with(part->bounds(all));
    return clip ? box.within(clip->outlineBox(all)) : box;
}

}
