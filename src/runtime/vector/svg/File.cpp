#include "runtime/vector/svg/File.h"

#include <algorithm>
#include <charconv>
#include <cstring>
#include <filesystem>
#include <numbers>

#include "runtime/core/Text.h"

namespace svg {

namespace {

using Node = pugi::xml_node;
using std::string_view;

bool isBlank(char c) { return c == ' ' || c == '\n' || c == '\t' || c == '\r'; }

// Reads the numbers of SVG, which stand together as closely as they can: "M1-.5.5e1,3".
struct Scanner {
    const char *at, *end;
    explicit Scanner(string_view text) : at(text.data()), end(text.data() + text.size()) {}

    void skip() {
        while (at < end && (isBlank(*at) || *at == ',')) at++;
    }
    bool done() {
        skip();
        return at == end;
    }
    bool number(double& value) {
        skip();
        if (at < end && *at == '+') at++;
        const auto [next, error] = std::from_chars(at, end, value);
        if (error != std::errc()) return false;
        at = next;
        return true;
    }
    bool flag(double& value) {
        skip();
        if (at == end || (*at != '0' && *at != '1')) return false;
        value = *at++ - '0';
        return true;
    }
    string_view word() {
        skip();
        const char* from = at;
        while (at < end && (std::isalpha(static_cast<unsigned char>(*at)) || *at == '%')) at++;
        return {from, size_t(at - from)};
    }
};

string_view trimmed(string_view text) {
    while (!text.empty() && isBlank(text.front())) text.remove_prefix(1);
    while (!text.empty() && isBlank(text.back())) text.remove_suffix(1);
    return text;
}

// A length in user units. Percentages are parts of 1.
double length(string_view text, double otherwise = 0) {
    Scanner scanner(text);
    double value;
    if (!scanner.number(value)) return otherwise;
    const auto unit = scanner.word();
    static constexpr std::pair<const char*, double> UNITS[] = {{"%", .01}, {"pt", 4. / 3},    {"pc", 16},
                                                               {"in", 96}, {"mm", 96 / 25.4}, {"cm", 96 / 2.54}};
    for (const auto& [name, size] : UNITS) {
        if (unit == name) return value * size;
    }
    return value;
}

double length(Node node, const char* attribute, double otherwise = 0) { return length(node.attribute(attribute).value(), otherwise); }

string_view label(Node node) { return node.attribute("inkscape:label").value(); }

bool isGroup(Node node) {
    const string_view tag = node.name();
    return tag == "g" || tag == "svg" || tag == "symbol" || tag == "a";
}

// The game reaches for these.
bool isNamed(Node node) { return label(node).starts_with('$'); }

bool isFrame(Node node) {
    const auto name = label(node);
    return isGroup(node) && !name.empty() &&
           (name.front() == '#' || std::all_of(name.begin(), name.end(), [](char c) { return c >= '0' && c <= '9'; }));
}

bool hasFrames(Node node) {
    return std::any_of(node.begin(), node.end(), [](Node child) { return isFrame(child); });
}

bool isBox(Node node) { return isNamed(node) && label(node).ends_with(".box"); }

// Definitions, and what the editor notes for itself.
bool isSilent(Node node) {
    static const std::set<string_view> SILENT = {"defs",     "title",  "desc",   "metadata", "linearGradient", "radialGradient",
                                                 "clipPath", "symbol", "filter", "mask",     "pattern",        "marker"};
    const string_view tag = node.name();
    return node.type() != pugi::node_element || SILENT.contains(tag) || tag.find(':') != string_view::npos;
}

Matrix moved(double x, double y) { return {1, 0, 0, 1, x, y}; }

bool isUpright(const Matrix& m) { return std::abs(m.b) < 1e-9 && std::abs(m.c) < 1e-9; }

void addArc(Path& path, Point from, double rx, double ry, double turn, bool large, bool sweep, Point to) {
    if (from == to) return;
    rx = std::abs(rx);
    ry = std::abs(ry);
    if (rx == 0 || ry == 0) return path.lineTo(to);
    // As the middle of a circle of radius 1, on the way between the two points.
    const double cos = std::cos(turn), sin = std::sin(turn);
    const double dx = (from.x - to.x) / 2, dy = (from.y - to.y) / 2;
    const double x = (cos * dx + sin * dy) / rx, y = (-sin * dx + cos * dy) / ry;
    const double apart = x * x + y * y;
    if (apart > 1) {
        rx *= std::sqrt(apart);
        ry *= std::sqrt(apart);
    }
    const double reach = apart > 1 ? 0 : std::sqrt(1 / apart - 1) * (large == sweep ? -1 : 1), size = apart > 1 ? 1 / std::sqrt(apart) : 1;
    const double cx = reach * y, cy = -reach * x;
    const double begin = std::atan2(y * size - cy, x * size - cx);
    double sweeps = std::atan2(-y * size - cy, -x * size - cx) - begin;
    if (sweep && sweeps < 0) sweeps += 2 * std::numbers::pi;
    if (!sweep && sweeps > 0) sweeps -= 2 * std::numbers::pi;
    const Matrix onto = Matrix{cos, sin, -sin, cos, (from.x + to.x) / 2, (from.y + to.y) / 2} * Matrix{rx, 0, 0, ry, 0, 0} * moved(cx, cy);
    const int pieces = std::max(1, int(std::ceil(std::abs(sweeps) / (std::numbers::pi / 2) - 1e-9)));
    const double step = sweeps / pieces, handle = 4. / 3 * std::tan(step / 4);
    for (int i = 0; i < pieces; i++) {
        const double a = begin + i * step, b = a + step;
        path.curveTo(onto * Point{std::cos(a) - handle * std::sin(a), std::sin(a) + handle * std::cos(a)},
                     onto * Point{std::cos(b) + handle * std::sin(b), std::sin(b) - handle * std::cos(b)},
                     i + 1 == pieces ? to : onto * Point{std::cos(b), std::sin(b)});
    }
}

}

std::unique_ptr<File> File::open(const std::string& path, Complain complain) {
    std::unique_ptr<File> file(new File(std::filesystem::path(path).filename(), std::move(complain)));
    const auto result = file->document.load_file(path.c_str(), pugi::parse_default | pugi::parse_ws_pcdata_single);
    if (!result || !file->document.child("svg")) {
        file->complain(Text::join(file->name, ": ", result ? "no drawing in it" : result.description()));
        return nullptr;
    }
    file->index(file->document.child("svg"));
    file->findClips(file->document.child("svg"));
    return file;
}

void File::checkFont(const Font& font) {
    const auto name = Text::join(font.family, " ", font.weight);
    if (!fonts.insert(name).second || Letters::has(font)) return;
    report(Text::join("uses the font ", name, ", which the game doesn't have"));
}

void File::report(const std::string& what) { complain(Text::join(name, ": ", reading, " ", what)); }

void File::index(Node node) {
    if (const auto id = node.attribute("id")) ids.emplace(id.value(), node);
    for (const auto child : node) index(child);
}

// Labelled groups are clips. Layers and groups without a label only hold them.
void File::findClips(Node node) {
    for (const auto child : node) {
        if (isSilent(child) || string_view(child.name()) != "g") continue;
        const bool isLayer = string_view(child.attribute("inkscape:groupmode").value()) == "layer";
        if (isLayer || label(child).empty()) {
            findClips(child);
        } else if (!isNamed(child) && !isFrame(child)) {
            found.emplace_back(label(child), child);
        }
    }
}

std::vector<std::string> File::clips() const {
    std::vector<std::string> names;
    for (const auto& [clip, node] : found) names.push_back(clip);
    return names;
}

Ref<const ClipModel> File::read(const std::string& clip) {
    reading = clip;
    depth = 0;
    const auto known = std::find_if(found.begin(), found.end(), [&](auto& entry) { return entry.first == clip; });
    const bool isSheet = known == found.end();
    const auto node = isSheet ? document.child("svg") : known->second;
    // Whatever surrounds a clip on its sheet only places it there, but for looks that it inherits.
    std::vector<Node> around;
    for (auto above = node.parent(); above && !isSheet; above = above.parent()) around.push_back(above);
    Style style;
    Own ignored;
    for (auto above = around.rbegin(); above != around.rend(); ++above) style = styleOf(*above, style, ignored);
    Own own;
    style = styleOf(node, style, own);
    auto model = std::make_shared<ClipModel>();
    model->name = clip;
    model->origin = isSheet ? name : Text::join(name, ": ", clip);
    fill(*model, node, isSheet ? transformOf(node) : Matrix{}, style, 0);
    if (!own.clip.empty()) cut(*model, own.clip, {});
    model->place.alpha = own.opacity;
    return model;
}

// ---------------------------------------------------------------- clips

void File::fill(ClipModel& model, Node node, const Matrix& matrix, const Style& style, int frame) {
    for (const auto child : node) {
        if (!isSilent(child) && !isBox(child)) addPart(model, child, matrix, style, frame);
    }
}

void File::addPart(ClipModel& model, Node child, const Matrix& matrix, const Style& outer, int frame) {
    if (isNamed(child)) {
        if (string_view(child.name()) == "text") return addText(model, child, matrix, outer, frame);
        return addClip(model, child, matrix, outer, frame);
    }
    if (!isAlive(child)) {
        if (const auto drawn = art(child, outer)) addDrawing(model, drawn, matrix, frame);
        return;
    }
    Own own;
    const Style style = styleOf(child, outer, own);
    const bool isPlain = own.opacity == 1 && own.clip.empty();
    if (isFrame(child) && frame == 0) {
        const bool numbered = label(child).front() != '#';
        int number = model.frames.empty() ? 1 : model.frames.back().number + 1;
        if (numbered) std::from_chars(label(child).data(), label(child).data() + label(child).size(), number);
        model.frames.push_back({number, std::string(label(child).substr(numbered ? 0 : 1))});
        frame = int(model.frames.size());
        if (!isPlain || hasFrames(child)) return addClip(model, child, matrix, outer, frame);
    } else if (!isPlain || own.hidden || (!label(child).empty() && hasFrames(child))) {
        return addClip(model, child, matrix, outer, frame);
    }
    // A group of the artist's own: what is in it belongs to the clip.
    const Matrix inner = matrix * transformOf(child);
    if (isGroup(child)) return fill(model, child, inner, style, frame);
    if (const auto used = target(child)) addPart(model, used, inner, style, frame);
}

void File::addClip(ClipModel& model, Node child, const Matrix& matrix, const Style& outer, int frame) {
    auto made = std::make_shared<ClipModel>();
    const bool isOwnClip = isNamed(child) || (!isFrame(child) && hasFrames(child));
    if (isOwnClip) made->name = label(child);
    made->origin = isOwnClip ? Text::join(model.origin, model.origin.ends_with(".svg") ? ": " : ".", made->name) : model.origin;
    Own own;
    const Style style = styleOf(child, outer, own);
    const bool isRect = string_view(child.name()) == "rect";
    Matrix place = matrix * transformOf(child), inner;
    if (isRect) place = place * moved(length(child, "x"), length(child, "y"));
    if (!isOwnClip) std::swap(place, inner);  // what is in it has its place in the clip around it
    made->place = placeOf(place, made->name);
    made->place.visible = !own.hidden || isFrame(child);

    if (isGroup(child)) {
        fill(*made, child, inner, style, 0);
    } else if (const auto used = target(child); used && isGroup(used) && depth < 20) {
        depth++;
        Own usedOwn;
        const Style usedStyle = styleOf(used, style, usedOwn);
        const Matrix usedInner = inner * transformOf(used);
        fill(*made, used, usedInner, usedStyle, 0);
        if (!usedOwn.clip.empty()) cut(*made, usedOwn.clip, usedInner);
        own.opacity *= usedOwn.opacity;
        depth--;
    } else {
        // A single shape. Where it lies and how clear it is belongs to the clip.
        if (const auto drawn = content(child, style, 1)) {
            addDrawing(*made, drawn, isRect ? moved(-length(child, "x"), -length(child, "y")) : Matrix{}, 0);
        }
    }
    made->place.alpha = own.opacity;
    if (!own.clip.empty()) cut(*made, own.clip, inner);
    model.parts.push_back({nullptr, made, nullptr, frame});
}

// Neighbouring drawings are one part.
void File::addDrawing(ClipModel& model, const Ref<const Art>& art, const Matrix& matrix, int frame) {
    Ref<const Art> placed = art;
    if (matrix != Matrix{}) {
        auto group = std::make_shared<Art>();
        group->matrix = matrix;
        group->inside.push_back(art);
        placed = group;
    }
    if (model.parts.empty() || !model.parts.back().drawing || model.parts.back().frame != frame) {
        model.parts.push_back({std::make_shared<Art>(), nullptr, nullptr, frame});
    }
    std::const_pointer_cast<Art>(model.parts.back().drawing)->inside.push_back(placed);
}

void File::cut(ClipModel& model, const std::string& id, const Matrix& matrix) {
    const auto path = clipPath(id);
    if (!path) return;
    const auto shape = ids[id].first_child();
    const Matrix all = matrix * transformOf(ids[id]) * transformOf(shape);
    if (string_view(shape.name()) == "rect" && !shape.next_sibling() && !shape.attribute("rx") && !shape.attribute("ry") &&
        isUpright(all)) {
        model.clipRect = all * Rect{length(shape, "x"), length(shape, "y"), length(shape, "width"), length(shape, "height")};
        return;
    }
    for (auto& part : model.parts) {
        if (!part.drawing) {
            report(Text::join("cuts ", part.clip ? part.clip->name : part.text->name, " with more than a rectangle"));
            continue;
        }
        auto whole = std::make_shared<Art>(), outlines = std::make_shared<Art>();
        outlines->matrix = matrix;
        outlines->inside.push_back(path);
        whole->clip = outlines;
        whole->inside.push_back(part.drawing);
        part.drawing = whole;
    }
}

// Whether there is anything in it that the game can reach, or frames.
bool File::isAlive(Node node) {
    if (isSilent(node) || isBox(node)) return false;
    if (isNamed(node) || isFrame(node)) return true;
    const auto [known, isNew] = alive.try_emplace(node.hash_value(), false);
    if (!isNew) return known->second;
    bool any = isGroup(node) && std::any_of(node.begin(), node.end(), [&](Node child) { return isAlive(child); });
    if (string_view(node.name()) == "use") {
        const auto used = target(node);  // a copy of a named part is only a picture of it
        any = used && !isNamed(used) && isAlive(used);
    }
    return alive[node.hash_value()] = any;
}

Place File::placeOf(const Matrix& m, const std::string& what) {
    if (isUpright(m)) return {m.tx, m.ty, m.a, m.d};
    const double across = m.scaleX(), size = m.a * m.d - m.b * m.c;
    if (std::abs(m.a * m.c + m.b * m.d) > 1e-3 * std::abs(size)) report(Text::join("has a skewed ", what));
    return {m.tx, m.ty, across, across > 0 ? size / across : 0, std::atan2(m.b, m.a)};
}

void File::addText(ClipModel& model, Node child, const Matrix& matrix, const Style& outer, int frame) {
    auto made = std::make_shared<TextModel>();
    made->name = label(child);
    Own own;
    const Style style = styleOf(child, outer, own);
    auto pieces = wordsOf(child, style);
    if (pieces.empty()) pieces.push_back({"", style, length(child, "x"), length(child, "y")});

    const Style& look = pieces.front().style;
    checkFont(look.font);
    made->font = look.font;
    made->brush = look.brush;
    made->anchor = look.anchor;
    made->anchorX = pieces.front().x.value_or(0);
    const double first = pieces.front().y.value_or(0);
    double last = first;
    int lines = 1;
    for (const auto& piece : pieces) {
        if (&piece != &pieces.front() && (piece.x || piece.y)) {
            made->words += '\n';
            last = piece.y.value_or(last + piece.dy);
            lines++;
        }
        made->words += piece.text;
    }
    if (lines > 1 && last > first) made->lineHeight = (last - first) / (lines - 1) / made->font.size;

    const Matrix own2parent = matrix * transformOf(child);
    Rect box{made->anchorX, first - made->font.size, 0, 1.25 * made->font.size};
    for (const auto frameOfText : child.parent()) {
        if (label(frameOfText) != made->name + ".box") continue;
        const Rect drawn{length(frameOfText, "x"), length(frameOfText, "y"), length(frameOfText, "width"), length(frameOfText, "height")};
        box = own2parent.inverse() * matrix * transformOf(frameOfText) * drawn;
        made->hasBox = true;
    }
    if (!made->hasBox) report(Text::join("has no ", made->name, ".box"));
    made->width = box.width;
    made->height = box.height;
    made->anchorX -= box.x;
    made->baseline = (first + last) / 2 - box.y;
    made->place = placeOf(own2parent * moved(box.x, box.y), made->name);
    made->place.alpha = own.opacity;
    made->place.visible = !own.hidden;
    model.parts.push_back({nullptr, nullptr, made, frame});
}

// ---------------------------------------------------------------- drawings

Ref<const Art> File::art(Node node, const Style& outer) {
    if (isSilent(node) || isBox(node)) return nullptr;
    Own own;
    const Style style = styleOf(node, outer, own);
    if (own.hidden || own.opacity <= 0) return nullptr;
    const auto made = content(node, style, own.opacity);
    if (!made) return nullptr;
    made->matrix = transformOf(node);
    if (!own.clip.empty()) made->clip = clipPath(own.clip);
    return made;
}

Ref<Art> File::content(Node node, const Style& style, double opacity) {
    const string_view tag = node.name();
    Path path;
    if (isGroup(node) || tag == "use") {
        auto group = std::make_shared<Art>();
        group->opacity = opacity;
        if (tag == "use") {
            if (const auto part = copyOf(target(node), style)) group->inside.push_back(part);
        }
        for (const auto child : node) {
            if (const auto part = art(child, style)) group->inside.push_back(part);
        }
        if (tag == "svg") group->clip = viewport(node);
        return group->inside.empty() ? nullptr : group;
    }
    if (tag == "text") return words(node, style, opacity);
    if (!outline(node, path)) {
        report(Text::join("uses <", tag, ">, which the game can't draw"));
        return nullptr;
    }
    if (path.data.empty() || (!style.brush.fill && !style.brush.stroke)) return nullptr;
    return std::make_shared<Art>(std::move(path), style.brush, opacity);
}

// The poses of an animation use the same parts again and again: they are read once, and shared.
Ref<const Art> File::copyOf(Node used, const Style& style) {
    if (!used || depth >= 20) return nullptr;
    const auto known = copies.find(used.hash_value());
    if (known != copies.end() && known->second.first == style) return known->second.second;
    depth++;
    const auto made = art(used, style);
    depth--;
    copies[used.hash_value()] = {style, made};
    return made;
}

// A drawing in a drawing shows nothing outside its own sheet.
Ref<const Art> File::viewport(Node node) {
    Scanner scanner(node.attribute("viewBox").value());
    Rect box{0, 0, length(node, "width"), length(node, "height")};
    if (!scanner.done() && !(scanner.number(box.x) && scanner.number(box.y) && scanner.number(box.width) && scanner.number(box.height)))
        return nullptr;
    if (box.isEmpty()) return nullptr;
    Path path;
    path.rect(box);
    return std::make_shared<Art>(std::move(path), Brush());
}

bool File::outline(Node node, Path& path) {
    const string_view tag = node.name();
    if (tag == "path") {
        path = pathData(node.attribute("d").value());
    } else if (tag == "rect") {
        const Rect area{length(node, "x"), length(node, "y"), length(node, "width"), length(node, "height")};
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
        for (Point p; scanner.number(p.x) && scanner.number(p.y);) path.data.empty() ? path.moveTo(p) : path.lineTo(p);
        if (tag == "polygon" && !path.data.empty()) path.close();
    } else {
        return false;
    }
    return true;
}

Path File::pathData(const char* data) {
    Path path;
    Scanner scanner(data);
    Point at, start, control;
    char command = 0, before = 0;
    double v[7];
    while (!scanner.done()) {
        if (std::isalpha(static_cast<unsigned char>(*scanner.at))) {
            command = *scanner.at++;
        } else if (!command || command == 'z' || command == 'Z') {
            report(Text::join("has a broken path: ", Text::part(data, 0, 40)));
            break;
        }
        const char kind = char(std::toupper(static_cast<unsigned char>(command)));
        const Point origin = kind == command ? Point{} : at;
        static constexpr std::pair<char, int> COUNTS[] = {{'M', 2}, {'L', 2}, {'H', 1}, {'V', 1}, {'C', 6},
                                                          {'S', 4}, {'Q', 4}, {'T', 2}, {'A', 7}, {'Z', 0}};
        const auto* counted = std::find_if(std::begin(COUNTS), std::end(COUNTS), [&](auto& entry) { return entry.first == kind; });
        bool fine = counted != std::end(COUNTS);
        for (int i = 0; fine && i < counted->second; i++)
            fine = kind == 'A' && (i == 3 || i == 4) ? scanner.flag(v[i]) : scanner.number(v[i]);
        if (!fine) {
            report(Text::join("has a broken path: ", Text::part(data, 0, 40)));
            break;
        }
        const auto point = [&](int i) { return Point{origin.x + v[i], origin.y + v[i + 1]}; };
        const bool smoothC = before == 'C' || before == 'S', smoothQ = before == 'Q' || before == 'T';
        const Point mirrored{2 * at.x - control.x, 2 * at.y - control.y};
        const auto quadratic = [&](Point middle, Point to) {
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
                at = start;
                break;
        }
        before = kind;
    }
    return path;
}

std::vector<File::Words> File::wordsOf(Node node, const Style& style) {
    std::vector<Words> pieces;
    const auto walk = [&](const auto& walk, Node inside, const Style& look) -> void {
        for (const auto child : inside) {
            if (child.type() == pugi::node_pcdata || child.type() == pugi::node_cdata) {
                std::string text;
                for (const char c : string_view(child.value())) {
                    const char read = c == '\t' || c == '\n' || c == '\r' ? ' ' : c;
                    const bool afterBlank = text.empty() ? pieces.empty() || pieces.back().text.ends_with(' ') : text.back() == ' ';
                    if (read != ' ' || !afterBlank) text += read;
                }
                if (!text.empty()) pieces.push_back({text, look, {}, {}});
            } else if (string_view(child.name()) == "tspan") {
                Own own;
                const Style inner = styleOf(child, look, own);
                const size_t first = pieces.size();
                if (!own.hidden) walk(walk, child, inner);
                if (pieces.size() == first) continue;
                auto& piece = pieces[first];
                if (const auto x = child.attribute("x"); x && !piece.x) piece.x = length(x.value());
                if (const auto y = child.attribute("y"); y && !piece.y) piece.y = length(y.value());
                piece.dx += length(child, "dx");
                piece.dy += length(child, "dy");
            } else if (!isSilent(child)) {
                report(Text::join("uses <", child.name(), "> in a text, which the game can't draw"));
            }
        }
    };
    walk(walk, node, style);
    // Blanks at the ends of lines only come from how the file is laid out.
    const auto startsLine = [&](size_t i) { return i == pieces.size() || pieces[i].x || pieces[i].y; };
    for (size_t i = pieces.size(); i-- > 0;) {
        auto& text = pieces[i].text;
        if (startsLine(i + 1) && text.ends_with(' ')) text.pop_back();
        if (text.empty() && !pieces[i].x && !pieces[i].y) pieces.erase(pieces.begin() + long(i));
    }
    if (!pieces.empty()) {
        auto& first = pieces.front();
        if (!first.x) first.x = length(node, "x");
        if (!first.y) first.y = length(node, "y");
        first.dx += length(node, "dx");
        first.dy += length(node, "dy");
    }
    return pieces;
}

Ref<Art> File::words(Node node, const Style& style, double opacity) {
    const auto pieces = wordsOf(node, style);
    auto made = std::make_shared<Art>();
    made->opacity = opacity;
    Point pen;
    for (size_t i = 0; i < pieces.size(); i++) {
        if (pieces[i].x) {
            double width = 0;
            for (size_t k = i; k < pieces.size() && (k == i || !pieces[k].x); k++)
                width += Letters(pieces[k].style.font, pieces[k].text).width();
            pen.x = *pieces[i].x - width * pieces[i].style.anchor;
        }
        if (pieces[i].y) pen.y = *pieces[i].y;
        pen = {pen.x + pieces[i].dx, pen.y + pieces[i].dy};
        checkFont(pieces[i].style.font);
        const Letters letters(pieces[i].style.font, pieces[i].text);
        Path path;
        path.append(letters.path(0), pen);
        made->inside.push_back(std::make_shared<Art>(std::move(path), pieces[i].style.brush));
        pen.x += letters.width(0);
    }
    return pieces.empty() ? nullptr : made;
}

// ---------------------------------------------------------------- references and looks

Node File::target(Node use) {
    const string_view reference = use.attribute("xlink:href") ? use.attribute("xlink:href").value() : use.attribute("href").value();
    if (reference.empty()) return {};
    const auto found = ids.find(std::string(reference.substr(1)));
    if (reference.front() == '#' && found != ids.end()) return found->second;
    report(Text::join("refers to ", reference, ", which is not there"));
    return {};
}

Ref<const Art> File::clipPath(const std::string& id) {
    const auto known = ids.find(id);
    if (known == ids.end() || string_view(known->second.name()) != "clipPath") {
        report(Text::join("refers to the clip path ", id, ", which is not there"));
        return nullptr;
    }
    const auto node = known->second;
    if (string_view(node.attribute("clipPathUnits").value()) == "objectBoundingBox")
        report(Text::join("has a clip path in parts of a box: ", id));
    auto all = std::make_shared<Art>();
    all->matrix = transformOf(node);
    for (auto child : node) {
        if (isSilent(child)) continue;
        Matrix matrix = transformOf(child);
        if (string_view(child.name()) == "use") {
            child = target(child);
            matrix = matrix * transformOf(child);
        }
        Path path;
        if (!outline(child, path)) {
            report(Text::join("cuts with <", child.name(), ">, which the game can't do"));
            continue;
        }
        Own own;
        Brush brush;
        brush.evenOdd = styleOf(child, {}, own).clipEvenOdd;
        auto part = std::make_shared<Art>(std::move(path), brush);
        part->matrix = matrix;
        all->inside.push_back(part);
    }
    return all;
}

Ref<const Gradient> File::gradient(const std::string& id) {
    if (const auto known = gradients.find(id); known != gradients.end()) return known->second;
    auto& made = gradients[id];
    const auto node = ids.contains(id) ? ids[id] : Node();
    const string_view tag = node.name();
    if (tag != "linearGradient" && tag != "radialGradient") {
        report(Text::join("paints with ", id, ", which is no gradient"));
        return nullptr;
    }
    std::vector<Node> chain;  // what one doesn't say, the next one may
    for (auto next = node; next && chain.size() < 10; next = target(next)) chain.push_back(next);
    const auto value = [&](const char* attribute) -> string_view {
        for (const auto link : chain) {
            if (const auto found = link.attribute(attribute)) return found.value();
        }
        return {};
    };
    auto read = std::make_shared<Gradient>();
    read->round = tag == "radialGradient";
    read->inUserSpace = value("gradientUnits") == "userSpaceOnUse";
    read->matrix = transform(std::string(value("gradientTransform")).c_str());
    const auto spread = value("spreadMethod");
    read->extend = spread == "repeat" ? CAIRO_EXTEND_REPEAT : spread == "reflect" ? CAIRO_EXTEND_REFLECT : CAIRO_EXTEND_PAD;
    read->x1 = length(value("x1"), 0);
    read->y1 = length(value("y1"), 0);
    read->x2 = length(value("x2"), 1);
    read->y2 = length(value("y2"), 0);
    read->cx = length(value("cx"), .5);
    read->cy = length(value("cy"), .5);
    read->r = length(value("r"), .5);
    read->fx = length(value("fx"), read->cx);
    read->fy = length(value("fy"), read->cy);
    for (const auto link : chain) {
        for (const auto stop : link.children("stop")) {
            Gradient::Stop look;
            look.place = std::clamp(length(stop, "offset"), read->stops.empty() ? 0 : read->stops.back().place, 1.0);
            const auto set = [&](string_view property, string_view is) {
                if (property == "stop-color") look.color = paint(is, {}).color.value_or(0);
                if (property == "stop-opacity") look.opacity = length(is, 1);
            };
            for (const auto attribute : stop.attributes()) set(attribute.name(), attribute.value());
            for (const auto& pair : Text::split(stop.attribute("style").value(), ";")) {
                const size_t colon = pair.find(':');
                if (colon != std::string::npos)
                    set(trimmed(string_view(pair).substr(0, colon)), trimmed(string_view(pair).substr(colon + 1)));
            }
            read->stops.push_back(look);
        }
        if (!read->stops.empty()) break;
    }
    return made = read;
}

Paint File::paint(string_view value, const Style& style) {
    value = trimmed(value);
    if (value == "none" || value == "transparent") return {};
    if (value == "currentColor") return {style.color, nullptr};
    if (value.starts_with("url(")) {
        const auto id = value.substr(4, value.find(')') - 4);
        const auto bare = id.find('#') == string_view::npos ? id : id.substr(id.find('#') + 1);
        return {{}, gradient(std::string(bare.substr(0, bare.find_first_of("'\""))))};
    }
    if (value.starts_with('#')) {
        uint32_t digits = 0;
        const auto [end, error] = std::from_chars(value.data() + 1, value.data() + value.size(), digits, 16);
        if (error == std::errc() && end == value.data() + value.size() && value.size() == 7) return {digits, nullptr};
        if (error == std::errc() && value.size() == 4)
            return {(digits >> 8 & 15) * 0x110000 | (digits >> 4 & 15) * 0x1100 | (digits & 15) * 0x11, nullptr};
    }
    if (value.starts_with("rgb(")) {
        Scanner scanner(value.substr(4));
        double parts[3];
        if (scanner.number(parts[0]) && scanner.number(parts[1]) && scanner.number(parts[2])) {
            return {uint32_t(parts[0]) << 16 | uint32_t(parts[1]) << 8 | uint32_t(parts[2]), nullptr};
        }
    }
    static constexpr std::pair<string_view, uint32_t> NAMES[] = {
        {"black", 0},         {"white", 0xFFFFFF}, {"red", 0xFF0000},     {"green", 0x008000},  {"blue", 0x0000FF},
        {"yellow", 0xFFFF00}, {"gray", 0x808080},  {"grey", 0x808080},    {"orange", 0xFFA500}, {"purple", 0x800080},
        {"silver", 0xC0C0C0}, {"brown", 0xA52A2A}, {"magenta", 0xFF00FF}, {"cyan", 0x00FFFF},   {"pink", 0xFFC0CB}};
    for (const auto& [name, color] : NAMES) {
        if (value == name) return {color, nullptr};
    }
    report(Text::join("has an unknown colour: ", value));
    return {0u, nullptr};
}

File::Style File::styleOf(Node node, const Style& outer, Own& own) {
    Style style = outer;
    for (const auto attribute : node.attributes()) {
        if (string_view(attribute.name()) != "style") set(style, own, attribute.name(), attribute.value());
    }
    string_view rest = node.attribute("style").value();
    while (!rest.empty()) {
        const auto one = rest.substr(0, rest.find(';'));
        rest.remove_prefix(std::min(one.size() + 1, rest.size()));
        const size_t colon = one.find(':');
        if (colon != string_view::npos) set(style, own, trimmed(one.substr(0, colon)), trimmed(one.substr(colon + 1)));
    }
    return style;
}

void File::set(Style& style, Own& own, string_view property, string_view value) {
    auto& brush = style.brush;
    auto& pen = brush.pen;
    if (value == "inherit") return;
    if (property == "fill") {
        brush.fill = paint(value, style);
    } else if (property == "stroke") {
        brush.stroke = paint(value, style);
    } else if (property == "stroke-width") {
        pen.width = length(value, 1);
    } else if (property == "fill-opacity") {
        brush.fillOpacity = std::clamp(length(value, 1), 0.0, 1.0);
    } else if (property == "stroke-opacity") {
        brush.strokeOpacity = std::clamp(length(value, 1), 0.0, 1.0);
    } else if (property == "opacity") {
        own.opacity = std::clamp(length(value, 1), 0.0, 1.0);
    } else if (property == "stroke-linejoin") {
        pen.join = value == "round" ? CAIRO_LINE_JOIN_ROUND : value == "bevel" ? CAIRO_LINE_JOIN_BEVEL : CAIRO_LINE_JOIN_MITER;
    } else if (property == "stroke-linecap") {
        pen.cap = value == "round" ? CAIRO_LINE_CAP_ROUND : value == "square" ? CAIRO_LINE_CAP_SQUARE : CAIRO_LINE_CAP_BUTT;
    } else if (property == "paint-order") {
        const auto stroke = value.find("stroke"), fill = value.find("fill");
        brush.strokeFirst = stroke != string_view::npos && (fill == string_view::npos || stroke < fill);
    } else if (property == "display" || property == "visibility") {
        own.hidden = own.hidden || value == "none" || value == "hidden";
    } else if (property == "clip-path") {
        const size_t from = value.find('#');
        own.clip = from == string_view::npos ? "" : value.substr(from + 1, value.find_first_of("'\")", from) - from - 1);
    } else if (property == "fill-rule") {
        brush.evenOdd = value == "evenodd";
    } else if (property == "clip-rule") {
        style.clipEvenOdd = value == "evenodd";
    } else if (property == "stroke-miterlimit") {
        pen.miter = length(value, 4);
    } else if (property == "stroke-dashoffset") {
        pen.dashOffset = length(value);
    } else if (property == "stroke-dasharray") {
        pen.dashes.clear();
        Scanner scanner(value);
        double sum = 0;
        for (double dash; scanner.number(dash); sum += dash, scanner.word()) pen.dashes.push_back(dash);
        if (sum <= 0) pen.dashes.clear();
    } else if (property == "color") {
        style.color = paint(value, style).color.value_or(0);
    } else if (property == "font-family") {
        const auto first = trimmed(value.substr(0, value.find(',')));
        const bool quoted = first.size() > 1 && (first.front() == '\'' || first.front() == '"');
        style.font.family = quoted ? first.substr(1, first.size() - 2) : first;
    } else if (property == "font-size") {
        style.font.size = length(value, style.font.size);
    } else if (property == "font-weight") {
        style.font.weight = value == "normal" ? 400 : value == "bold" ? 700 : int(length(value, 400));
    } else if (property == "font-style") {
        style.font.italic = value != "normal";
    } else if (property == "letter-spacing") {
        style.font.spacing = length(value);
    } else if (property == "text-anchor") {
        style.anchor = value == "middle" ? .5 : value == "end" ? 1 : 0;
    } else if (property == "filter" || property == "mask" || property == "mix-blend-mode" || property.starts_with("marker")) {
        if (value != "none" && value != "normal") report(Text::join("uses ", property, ", which the game can't draw"));
    }
}

Matrix File::transform(const char* text) {
    Matrix all;
    Scanner scanner(text);
    while (!scanner.done()) {
        const auto kind = scanner.word();
        double v[6] = {};
        int count = 0;
        scanner.skip();
        if (scanner.at < scanner.end && *scanner.at == '(') scanner.at++;
        while (count < 6 && scanner.number(v[count])) count++;
        scanner.skip();
        if (scanner.at == scanner.end || *scanner.at++ != ')') {
            report(Text::join("has a broken transform: ", text));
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
            report(Text::join("has an unknown transform: ", text));
        }
    }
    return all;
}

// From an element's inside to what is around it.
Matrix File::transformOf(Node node) {
    Matrix matrix = transform(node.attribute("transform").value());
    const string_view tag = node.name();
    const bool isRoot = node.parent() == document;
    if (tag == "use") return matrix * moved(length(node, "x"), length(node, "y"));
    if (tag != "svg") return matrix;
    if (!isRoot) matrix = matrix * moved(length(node, "x"), length(node, "y"));
    Scanner scanner(node.attribute("viewBox").value());
    Rect box;
    if (!scanner.number(box.x) || !scanner.number(box.y) || !scanner.number(box.width) || !scanner.number(box.height) || box.isEmpty())
        return matrix;
    const double width = length(node, "width", box.width), height = length(node, "height", box.height);
    const double scale = std::min(width / box.width, height / box.height);
    return matrix * moved((width - box.width * scale) / 2, (height - box.height * scale) / 2) * Matrix{scale, 0, 0, scale, 0, 0} *
           moved(-box.x, -box.y);
}

}
