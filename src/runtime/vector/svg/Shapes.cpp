/*
 * Turns the shape elements of SVG into paths, and its transforms into matrices. Path data is read
 * command by command, with the current point, the start of the subpath and the last control point
 * carried along; arcs and quadratic curves end up as cubic ones. Broken data is reported to the
 * document, and what was read before it still counts. Positions and sizes from attributes go
 * through length(), so they may have units.
 */
#include "runtime/vector/svg/Shapes.h"

#include <algorithm>
#include <numbers>

#include "runtime/core/Text.h"
#include "runtime/vector/svg/Scanner.h"

using std::string_view;

namespace svg {

namespace {

void addArc(Path& path, Point from, double rx, double ry, double turn, bool large, bool sweep, Point to) {
    if (from == to) return;
    rx = std::abs(rx);
    ry = std::abs(ry);
    if (rx == 0 || ry == 0) return path.lineTo(to);
    // As the middle of a circle of radius 1, on the way between the two points.
    const double cos = std::cos(turn), sin = std::sin(turn);
    const double dx = (from.x - to.x) / 2, dy = (from.y - to.y) / 2;
    const double x = (cos * dx + sin * dy) / rx, y = (-sin * dx + cos * dy) / ry;
    // Seen from the middle, `from` is now at x, y and `to` at -x, -y. Above 1, the radii are too
    // small to span both. From 0, 0 to 10, 0 with radii of 4, x is -1.25 and apart 1.5625, so both
    // radii grow by 1.25 to 5.
    const double apart = x * x + y * y;
    if (apart > 1) {
        rx *= std::sqrt(apart);
        ry *= std::sqrt(apart);
    }
    // The centre lies at a right angle to the line between the points, on the side that the two
    // flags choose. Where the radii grew, it is the middle itself, and `size` corrects x and y,
    // which were still measured with the old radii.
    const double reach = apart > 1 ? 0 : std::sqrt(1 / apart - 1) * (large == sweep ? -1 : 1), size = apart > 1 ? 1 / std::sqrt(apart) : 1;
    const double cx = reach * y, cy = -reach * x;
    const double begin = std::atan2(y * size - cy, x * size - cx);
    double sweeps = std::atan2(-y * size - cy, -x * size - cx) - begin;
    // The difference of two angles may run the wrong way round. With `sweep`, -90 degrees becomes
    // 270.
    if (sweep && sweeps < 0) sweeps += 2 * std::numbers::pi;
    if (!sweep && sweeps > 0) sweeps -= 2 * std::numbers::pi;
    const Matrix onto = Matrix{cos, sin, -sin, cos, (from.x + to.x) / 2, (from.y + to.y) / 2} * Matrix{rx, 0, 0, ry, 0, 0} * moved(cx, cy);
    // One curve covers a quarter turn at most, to stay close to the ellipse. The 1e-9 keeps a
    // rounding error from splitting an exact quarter in two.
    const int pieces = std::max(1, int(std::ceil(std::abs(sweeps) / (std::numbers::pi / 2) - 1e-9)));
    const double step = sweeps / pieces, handle = 4. / 3 * std::tan(step / 4);
    for (int i = 0; i < pieces; i++) {
        const double a = begin + i * step, b = a + step;
        // The last piece ends on `to` itself, so that rounding leaves no gap before the next
        // command.
        path.curveTo(onto * Point{std::cos(a) - handle * std::sin(a), std::sin(a) + handle * std::cos(a)},
                     onto * Point{std::cos(b) + handle * std::sin(b), std::sin(b) - handle * std::cos(b)},
                     i + 1 == pieces ? to : onto * Point{std::cos(b), std::sin(b)});
    }
}

}

// True says that the tag is a shape, even if its path stays empty, as for a circle of radius 0.
// `path` has to come in empty: polygons tell by that whether a point is their first.
bool Shapes::outline(Node node, Path& path) {
    const string_view tag = node.name();
    if (tag == "path") {
        path = pathData(node.attribute("d").value());
    } else if (tag == "rect") {
        const Rect area{length(node, "x"), length(node, "y"), length(node, "width"), length(node, "height")};
        // Either radius stands in for the other when it is missing; without both, the corners are
        // square.
        const double rx = length(node, "rx", length(node, "ry"));
        if (!area.isEmpty()) path.rect(area, rx, length(node, "ry", rx));
    } else if (tag == "circle" || tag == "ellipse") {
        const double r = length(node, "r"), rx = length(node, "rx", r), ry = length(node, "ry", r);
        if (rx > 0 && ry > 0) path.ellipse({length(node, "cx"), length(node, "cy")}, rx, ry);
    } else if (tag == "line") {
        path.moveTo({length(node, "x1"), length(node, "y1")});
        path.lineTo({length(node, "x2"), length(node, "y2")});
    } else if (tag == "polygon" || tag == "polyline") {
        Scanner scanner(node.attribute("points").value());
        // A last x without its y is dropped.
        for (Point p; scanner.number(p.x) && scanner.number(p.y);) path.data.empty() ? path.moveTo(p) : path.lineTo(p);
        if (tag == "polygon" && !path.data.empty()) path.close();
    } else {
        return false;
    }
    return true;
}

Path Shapes::pathData(const char* data) {
    Path path;
    Scanner scanner(data);
    Point at, start, control;
    char command = 0, before = 0;
    double v[7];
    while (!scanner.done()) {
        if (std::isalpha(static_cast<unsigned char>(*scanner.at))) {
            command = *scanner.at++;
        } else if (!command || command == 'z' || command == 'Z') {
            // Numbers without a letter repeat the last command. Z takes none, so repeating it
            // would never get past them, and the loop would not end.
            document.report(Text::join("has a broken path: ", Text::part(data, 0, 40)));
            break;
        }
        const char kind = char(std::toupper(static_cast<unsigned char>(command)));
        // Small letters count from the current point. This is a copy, so moving `at` below does
        // not shift the other points of the same command.
        const Point origin = kind == command ? Point{} : at;
        static constexpr std::pair<char, int> COUNTS[] = {{'M', 2}, {'L', 2}, {'H', 1}, {'V', 1}, {'C', 6},
                                                          {'S', 4}, {'Q', 4}, {'T', 2}, {'A', 7}, {'Z', 0}};
        const auto* counted = std::find_if(std::begin(COUNTS), std::end(COUNTS), [&](auto& entry) { return entry.first == kind; });
        bool fine = counted != std::end(COUNTS);
        for (int i = 0; fine && i < counted->second; i++)
            fine = kind == 'A' && (i == 3 || i == 4) ? scanner.flag(v[i]) : scanner.number(v[i]);
        if (!fine) {
            document.report(Text::join("has a broken path: ", Text::part(data, 0, 40)));
            break;
        }
        const auto point = [&](int i) { return Point{origin.x + v[i], origin.y + v[i + 1]}; };
        const bool smoothC = before == 'C' || before == 'S', smoothQ = before == 'Q' || before == 'T';
        // The last control point, reflected at the current point: 8, 3 seen from 10, 0 gives 12,
        // -3. It means something only right after a curve of the same family; otherwise S and T
        // use the current point.
        const Point mirrored{2 * at.x - control.x, 2 * at.y - control.y};
        const auto quadratic = [&](Point middle, Point to) {
            // The same curve as a cubic has its handles two thirds of the way from each end to the
            // middle point. From 0, 0 over 3, 3 to 6, 0, they are 2, 2 and 4, 2.
            const auto handle = [&](Point end) { return Point{end.x + 2. / 3 * (middle.x - end.x), end.y + 2. / 3 * (middle.y - end.y)}; };
            path.curveTo(handle(at), handle(to), to);
            control = middle;
            at = to;
        };
        switch (kind) {
            case 'M':
                path.moveTo(start = at = point(0));
                command = command == 'M' ? 'L' : 'l';  // more pairs are lines
                break;
            case 'L': path.lineTo(at = point(0)); break;
            case 'H': path.lineTo(at = {origin.x + v[0], at.y}); break;
            case 'V': path.lineTo(at = {at.x, origin.y + v[0]}); break;
            case 'C':
                path.curveTo(point(0), point(2), point(4));
                control = point(2);
                at = point(4);
                break;
            case 'S':
                path.curveTo(smoothC ? mirrored : at, point(0), point(2));
                control = point(0);
                at = point(2);
                break;
            case 'Q': quadratic(point(0), point(2)); break;
            case 'T': quadratic(smoothQ ? mirrored : at, point(0)); break;
            case 'A': {
                const Point to = point(5);
                addArc(path, at, v[0], v[1], v[2] * std::numbers::pi / 180, v[3] != 0, v[4] != 0, to);
                at = to;
                break;
            }
            case 'Z':
                path.close();
                // A command after Z without a new M goes on from where the closed subpath began.
                at = start;
                break;
        }
        before = kind;
    }
    return path;
}

// Transforms multiply from left to right, so the last one written meets a point first:
// "translate(10) scale(2)" takes 1, 0 to 12, 0.
Matrix Shapes::transform(const char* text) {
    Matrix all;
    Scanner scanner(text);
    while (!scanner.done()) {
        const auto kind = scanner.word();
        // Numbers left out stay 0: translate(5) moves only sideways, and rotate(90) turns around
        // 0, 0.
        double v[6] = {};
        int count = 0;
        scanner.skip();
        if (scanner.at < scanner.end && *scanner.at == '(') scanner.at++;
        while (count < 6 && scanner.number(v[count])) count++;
        scanner.skip();
        if (scanner.at == scanner.end || *scanner.at++ != ')') {
            document.report(Text::join("has a broken transform: ", text));
            break;
        }
        if (kind == "matrix") {
            all = all * Matrix{v[0], v[1], v[2], v[3], v[4], v[5]};
        } else if (kind == "translate") {
            all = all * moved(v[0], v[1]);
        } else if (kind == "scale") {
            all = all * Matrix{v[0], 0, 0, count > 1 ? v[1] : v[0], 0, 0};
        } else if (kind == "rotate") {
            const double turn = v[0] * std::numbers::pi / 180, cos = std::cos(turn), sin = std::sin(turn);
            all = all * moved(v[1], v[2]) * Matrix{cos, sin, -sin, cos, 0, 0} * moved(-v[1], -v[2]);
        } else if (kind == "skewX" || kind == "skewY") {
            const double skew = std::tan(v[0] * std::numbers::pi / 180);
            all = all * (kind == "skewX" ? Matrix{1, 0, skew, 1, 0, 0} : Matrix{1, skew, 0, 1, 0, 0});
        } else {
            // Only this one is passed over; those after it still count.
            document.report(Text::join("has an unknown transform: ", text));
        }
    }
    return all;
}

Matrix Shapes::transformOf(Node node) {
    Matrix matrix = transform(node.attribute("transform").value());
    const string_view tag = node.name();
    const bool isRoot = node.parent().type() == pugi::node_document;
    if (tag == "use") return matrix * moved(length(node, "x"), length(node, "y"));
    if (tag != "svg") return matrix;
    // The outermost svg has no place inside another, so its x and y are ignored.
    if (!isRoot) matrix = matrix * moved(length(node, "x"), length(node, "y"));
    Scanner scanner(node.attribute("viewBox").value());
    Rect box;
    if (!scanner.number(box.x) || !scanner.number(box.y) || !scanner.number(box.width) || !scanner.number(box.height) || box.isEmpty())
        return matrix;
    const double width = length(node, "width", box.width), height = length(node, "height", box.height);
    // The smaller scale shows the whole box, and the room left over is split evenly. A box of 100
    // by 50 in 200 by 200 is scaled by 2 and moved down by 50.
    const double scale = std::min(width / box.width, height / box.height);
    return matrix * moved((width - box.width * scale) / 2, (height - box.height * scale) / 2) * Matrix{scale, 0, 0, scale, 0, 0} *
           moved(-box.x, -box.y);
}

}
