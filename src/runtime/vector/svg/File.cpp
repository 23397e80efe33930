/*
 * Turns an SVG file into ClipModels. File::open lists the labelled groups, and File::read takes
 * one of them, works out the looks it inherits, and lets fill and addPart go through its children:
 * what the game can reach becomes clips and texts, and the rest is flattened into Art drawings by
 * art and content. Parts are added from below, and a clip path is laid on with cut only once all
 * parts are there. The memories `fonts`, `alive` and `copies` last as long as the File, while
 * `depth` limits how far copies of copies are followed.
 */
#include "runtime/vector/svg/File.h"

#include <algorithm>
#include <charconv>

#include "runtime/core/Text.h"
#include "runtime/vector/svg/Scanner.h"

using std::string_view;

namespace svg {

namespace {

bool isUpright(const Matrix& m) { return std::abs(m.b) < 1e-9 && std::abs(m.c) < 1e-9; }

}

std::unique_ptr<File> File::open(const std::string& path, Complain complain) {
    std::unique_ptr<File> file(new File(path, std::move(complain)));
    if (!file->document.root()) return nullptr;
    file->findClips(file->document.root());
    return file;
}

void File::checkFont(const Font& font) {
    const auto name = Text::join(font.family, " ", font.weight);
    // A font is looked at once for each family and weight, so a missing one is complained about
    // only once per File.
    if (!fonts.insert(name).second || Letters::has(font)) return;
    document.report(Text::join("uses the font ", name, ", which the game doesn't have"));
}

// Labelled groups are clips. Layers and groups without a label only hold them.
void File::findClips(Node node) {
    for (const auto child : node) {
        if (isSilent(child) || string_view(child.name()) != "g") continue;
        const bool isLayer = string_view(child.attribute("inkscape:groupmode").value()) == "layer";
        if (isLayer || label(child).empty()) {
            findClips(child);
        } else if (!isNamed(child) && !isFrame(child)) {
            // What lies within a clip is not searched, so only the outermost clips are listed.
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
    document.reading = clip;
    depth = 0;
    // A name that isn't found stands for the whole sheet. Of two clips with the same label, the
    // first in the file is taken.
    const auto known = std::find_if(found.begin(), found.end(), [&](auto& entry) { return entry.first == clip; });
    const bool isSheet = known == found.end();
    const auto node = isSheet ? document.root() : known->second;
    // Whatever surrounds a clip on its sheet only places it there, but for looks that it inherits.
    std::vector<Node> around;
    for (auto above = node.parent(); above && !isSheet; above = above.parent()) around.push_back(above);
    Style style;
    Own ignored;
    // The list runs from the inside out, so it is walked backwards to let inner styles build on
    // outer ones. Opacity, hiding and clip paths of the surroundings end in `ignored`.
    for (auto above = around.rbegin(); above != around.rend(); ++above) style = styles.styleOf(*above, style, ignored);
    Own own;
    style = styles.styleOf(node, style, own);
    auto model = std::make_shared<ClipModel>();
    model->name = clip;
    model->origin = isSheet ? document.name : Text::join(document.name, ": ", clip);
    fill(*model, node, isSheet ? shapes.transformOf(node) : Matrix{}, style, 0);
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

// Sorts a child: one with a name becomes a text or a clip, one with nothing alive in it a drawing.
// Other groups and copies either become a clip, when something has to hold their opacity, clip
// path or frames, or are dissolved into the model.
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
    const Style style = styles.styleOf(child, outer, own);
    const bool isPlain = own.opacity == 1 && own.clip.empty();
    if (isFrame(child) && frame == 0) {
        const bool numbered = label(child).front() != '#';
        // A label with '#' takes the number after the last frame's: "#walk" after frame 4 becomes
        // 5 with the label "walk". From "7" the number itself is read, and if none can be read the
        // default stays.
        int number = model.frames.empty() ? 1 : model.frames.back().number + 1;
        if (numbered) std::from_chars(label(child).data(), label(child).data() + label(child).size(), number);
        model.frames.push_back({number, std::string(label(child).substr(numbered ? 0 : 1))});
        frame = int(model.frames.size());
        // A plain frame needs no clip of its own; its parts go into the model and carry the
        // frame's index.
        if (!isPlain || hasFrames(child)) return addClip(model, child, matrix, outer, frame);
    } else if (!isPlain || own.hidden || (!label(child).empty() && hasFrames(child))) {
        return addClip(model, child, matrix, outer, frame);
    }
    // A group of the artist's own: what is in it belongs to the clip.
    const Matrix inner = matrix * shapes.transformOf(child);
    if (isGroup(child)) return fill(model, child, inner, style, frame);
    // A copy may lead back to itself through other copies; the limit of 20 ends that.
    if (const auto used = document.target(child); used && depth < 20) {
        depth++;
        addPart(model, used, inner, style, frame);
        depth--;
    }
}

void File::addClip(ClipModel& model, Node child, const Matrix& matrix, const Style& outer, int frame) {
    auto made = std::make_shared<ClipModel>();
    const bool isOwnClip = isNamed(child) || (!isFrame(child) && hasFrames(child));
    if (isOwnClip) made->name = label(child);
    made->origin = isOwnClip ? Text::join(model.origin, model.origin.ends_with(".svg") ? ": " : ".", made->name) : model.origin;
    Own own;
    const Style style = styles.styleOf(child, outer, own);
    const bool isRect = string_view(child.name()) == "rect";
    Matrix place = matrix * shapes.transformOf(child), inner;
    // The clip of a rectangle begins at its corner, not at the origin of the group around it; the
    // outline is shifted back by as much further down.
    if (isRect) place = place * moved(length(child, "x"), length(child, "y"));
    // A named group shifted by 30 gets x 30 and keeps its contents where they are; a nameless one
    // stays at 0 and has its contents shifted by 30.
    if (!isOwnClip) std::swap(place, inner);  // what is in it has its place in the clip around it
    made->place = placeOf(place, made->name);
    // A frame that is hidden in the file still counts as visible, as its number decides when it
    // shows.
    made->place.visible = !own.hidden || isFrame(child);

    if (isGroup(child)) {
        fill(*made, child, inner, style, 0);
    } else if (const auto used = document.target(child); used && isGroup(used) && depth < 20) {
        depth++;
        Own usedOwn;
        const Style usedStyle = styles.styleOf(used, style, usedOwn);
        const Matrix usedInner = inner * shapes.transformOf(used);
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
    // Only the topmost part may take the drawing in; joining an earlier one would put it beneath
    // clips and texts that lie between.
    if (model.parts.empty() || !model.parts.back().drawing || model.parts.back().frame != frame) {
        model.parts.push_back({std::make_shared<Art>(), nullptr, nullptr, frame});
    }
    // The cast is allowed because this group was made here as a changeable Art. After cut the
    // topmost part would be the clipped group instead, and the drawing would be cut with it.
    std::const_pointer_cast<Art>(model.parts.back().drawing)->inside.push_back(placed);
}

void File::cut(ClipModel& model, const std::string& id, const Matrix& matrix) {
    const auto path = clipPath(id);
    if (!path) return;
    // clipPath has found the id, so these lookups can't add an empty entry.
    const auto shape = document.ids[id].first_child();
    const Matrix all = matrix * shapes.transformOf(document.ids[id]) * shapes.transformOf(shape);
    // One upright rectangle without round corners becomes the clipRect, which holds for clips and
    // texts too; other shapes can cut drawings only.
    if (string_view(shape.name()) == "rect" && !shape.next_sibling() && !shape.attribute("rx") && !shape.attribute("ry") &&
        isUpright(all)) {
        model.clipRect = all * Rect{length(shape, "x"), length(shape, "y"), length(shape, "width"), length(shape, "height")};
        return;
    }
    for (auto& part : model.parts) {
        if (!part.drawing) {
            document.report(Text::join("cuts ", part.clip ? part.clip->name : part.text->name, " with more than a rectangle"));
            continue;
        }
        auto whole = std::make_shared<Art>(), outlines = std::make_shared<Art>();
        // The drawings already include `matrix`, so the outlines need it as well to meet them.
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
    // Entered as false before looking further, so a copy that leads back here finds an answer
    // instead of going round for ever.
    const auto [known, isNew] = alive.try_emplace(node.hash_value(), false);
    if (!isNew) return known->second;
    bool any = isGroup(node) && std::any_of(node.begin(), node.end(), [&](Node child) { return isAlive(child); });
    if (string_view(node.name()) == "use") {
        const auto used = document.target(node);  // a copy of a named part is only a picture of it
        any = used && !isNamed(used) && isAlive(used);
    }
    return alive[node.hash_value()] = any;
}

// Takes a matrix apart into scale and rotation. With a, b, c, d of 0, 2, -3, 0 the determinant
// `size` is 6; divided by an `across` of 2 it gives 3 down, and the angle is a quarter turn.
// Mirroring in a turned matrix ends up as a negative scaleY. A skewed matrix is reported, and its
// skew is lost.
Place File::placeOf(const Matrix& m, const std::string& what) {
    if (isUpright(m)) return {m.tx, m.ty, m.a, m.d};
    const double across = m.scaleX(), size = m.a * m.d - m.b * m.c;
    if (std::abs(m.a * m.c + m.b * m.d) > 1e-3 * std::abs(size)) document.report(Text::join("has a skewed ", what));
    return {m.tx, m.ty, across, across > 0 ? size / across : 0, std::atan2(m.b, m.a)};
}

void File::addText(ClipModel& model, Node child, const Matrix& matrix, const Style& outer, int frame) {
    auto made = std::make_shared<TextModel>();
    made->name = label(child);
    Own own;
    const Style style = styles.styleOf(child, outer, own);
    auto pieces = wordsOf(child, style);
    if (pieces.empty()) pieces.push_back({"", style, length(child, "x"), length(child, "y")});

    // The first piece gives font, brush and anchor for the whole text; other styles in it are
    // dropped.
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
    // Baselines at 100 and 148 with three lines and a size of 20 give 48 / 2 / 20 = 1.2.
    if (lines > 1 && last > first) made->lineHeight = (last - first) / (lines - 1) / made->font.size;

    const Matrix own2parent = matrix * shapes.transformOf(child);
    // Stands in when there is no box: one size up from the first baseline, 1.25 sizes high,
    // without width.
    Rect box{made->anchorX, first - made->font.size, 0, 1.25 * made->font.size};
    for (const auto frameOfText : child.parent()) {
        if (label(frameOfText) != made->name + ".box") continue;
        const Rect drawn{length(frameOfText, "x"), length(frameOfText, "y"), length(frameOfText, "width"), length(frameOfText, "height")};
        // Leads from the box's coordinates out to the parent and back into the text's own.
        box = own2parent.inverse() * matrix * shapes.transformOf(frameOfText) * drawn;
        made->hasBox = true;
    }
    if (!made->hasBox) document.report(Text::join("has no ", made->name, ".box"));
    made->width = box.width;
    made->height = box.height;
    // From here on things count from the box's corner: baselines 100 and 148 have their middle at
    // 124, which in a box with y 80 is 44.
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
    const Style style = styles.styleOf(node, outer, own);
    if (own.hidden || own.opacity <= 0) return nullptr;
    const auto made = content(node, style, own.opacity);
    if (!made) return nullptr;
    made->matrix = shapes.transformOf(node);
    if (!own.clip.empty()) made->clip = clipPath(own.clip);
    return made;
}

// Gives null for an empty group, a shape without fill and line, or an element it can't draw, so
// callers add no hollow parts. `opacity` goes into the Art, while the node's matrix is left to the
// caller.
Ref<Art> File::content(Node node, const Style& style, double opacity) {
    const string_view tag = node.name();
    Path path;
    if (isGroup(node) || tag == "use") {
        auto group = std::make_shared<Art>();
        group->opacity = opacity;
        if (tag == "use") {
            if (const auto part = copyOf(document.target(node), style)) group->inside.push_back(part);
        }
        for (const auto child : node) {
            if (const auto part = art(child, style)) group->inside.push_back(part);
        }
        if (tag == "svg") group->clip = viewport(node);
        return group->inside.empty() ? nullptr : group;
    }
    if (tag == "text") return words(node, style, opacity);
    if (!shapes.outline(node, path)) {
        document.report(Text::join("uses <", tag, ">, which the game can't draw"));
        return nullptr;
    }
    if (path.data.empty() || (!style.brush.fill && !style.brush.stroke)) return nullptr;
    return std::make_shared<Art>(std::move(path), style.brush, opacity);
}

// The poses of an animation use the same parts again and again: they are read once, and shared.
Ref<const Art> File::copyOf(Node used, const Style& style) {
    if (!used || depth >= 20) return nullptr;
    const auto known = copies.find(used.hash_value());
    // Inherited looks change the result, so it is reused only for an equal style; another style
    // takes the entry over.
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
    // A viewBox counts before width and height, but only if all four numbers can be read;
    // otherwise nothing is cut.
    if (!scanner.done() && !(scanner.number(box.x) && scanner.number(box.y) && scanner.number(box.width) && scanner.number(box.height)))
        return nullptr;
    if (box.isEmpty()) return nullptr;
    Path path;
    path.rect(box);
    return std::make_shared<Art>(std::move(path), Brush());
}

std::vector<File::Words> File::wordsOf(Node node, const Style& style) {
    std::vector<Words> pieces;
    const auto walk = [&](const auto& walk, Node inside, const Style& look) -> void {
        for (const auto child : inside) {
            if (child.type() == pugi::node_pcdata || child.type() == pugi::node_cdata) {
                std::string text;
                for (const char c : string_view(child.value())) {
                    const char read = c == '\t' || c == '\n' || c == '\r' ? ' ' : c;
                    // Looks back into the piece before as well, so blanks on both sides of a
                    // tspan's edge become one, and none is left at the very beginning.
                    const bool afterBlank = text.empty() ? pieces.empty() || pieces.back().text.ends_with(' ') : text.back() == ' ';
                    if (read != ' ' || !afterBlank) text += read;
                }
                if (!text.empty()) pieces.push_back({text, look, {}, {}});
            } else if (string_view(child.name()) == "tspan") {
                Own own;
                const Style inner = styles.styleOf(child, look, own);
                const size_t first = pieces.size();
                if (!own.hidden) walk(walk, child, inner);
                if (pieces.size() == first) continue;
                // The position belongs to the first piece the tspan brought. Inner tspans have
                // already set theirs, and an outer one only fills what is open, while dx and dy
                // add up.
                auto& piece = pieces[first];
                if (const auto x = child.attribute("x"); x && !piece.x) piece.x = length(x.value());
                if (const auto y = child.attribute("y"); y && !piece.y) piece.y = length(y.value());
                piece.dx += length(child, "dx");
                piece.dy += length(child, "dy");
            } else if (!isSilent(child)) {
                document.report(Text::join("uses <", child.name(), "> in a text, which the game can't draw"));
            }
        }
    };
    walk(walk, node, style);
    // Blanks at the ends of lines only come from how the file is laid out.
    const auto startsLine = [&](size_t i) { return i == pieces.size() || pieces[i].x || pieces[i].y; };
    // From the end, so erasing doesn't disturb the pieces still to come. Empty pieces with a
    // position stay, as they stand for a line.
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
            // An x places everything up to the next x as one run: with an anchor of 0.5, x 200 and
            // a width of 80 it begins at 160.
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

// ---------------------------------------------------------------- clip paths

Ref<const Art> File::clipPath(const std::string& id) {
    const auto known = document.ids.find(id);
    if (known == document.ids.end() || string_view(known->second.name()) != "clipPath") {
        document.report(Text::join("refers to the clip path ", id, ", which is not there"));
        return nullptr;
    }
    const auto node = known->second;
    if (string_view(node.attribute("clipPathUnits").value()) == "objectBoundingBox")
        document.report(Text::join("has a clip path in parts of a box: ", id));
    auto all = std::make_shared<Art>();
    all->matrix = shapes.transformOf(node);
    for (auto child : node) {
        if (isSilent(child)) continue;
        Matrix matrix = shapes.transformOf(child);
        if (string_view(child.name()) == "use") {
            // Reassigns only the loop's own copy of the node; the transforms of the use and of its
            // target both apply.
            child = document.target(child);
            matrix = matrix * shapes.transformOf(child);
        }
        Path path;
        if (!shapes.outline(child, path)) {
            document.report(Text::join("cuts with <", child.name(), ">, which the game can't do"));
            continue;
        }
        Own own;
        Brush brush;
        // addOutlines takes the rule from the Art, so the one for clipping goes in as the brush's.
        // The brush is not painted with here, as a clip gives only its outlines.
        brush.evenOdd = styles.styleOf(child, {}, own).clipEvenOdd;
        auto part = std::make_shared<Art>(std::move(path), brush);
        part->matrix = matrix;
        all->inside.push_back(part);
    }
    return all;
}

}
