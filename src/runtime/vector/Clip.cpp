/*
 * Builds the children of a clip from its model, then finds, switches, measures and paints them.
 * build makes what all frames share and shows the first frame. After that goToAndStop and the
 * Player both go through showFrame, which swaps children in and out and keeps those it takes out
 * in parts. A path is looked up among the children of the moment, and a failed lookup gets an
 * empty object from missing. painted and paint both apply masks and clipRect.
 */
#include "runtime/vector/Clip.h"

#include <charconv>

#include "runtime/core/Log.h"
#include "runtime/time/Steps.h"
#include "runtime/vector/ClipText.h"
#include "runtime/vector/PaintList.h"
#include "runtime/vector/svg/ClipModel.h"

// Advances the frames. Steps::onDisplay holds this player and not the clip, so a playing clip can be freed.
struct Clip::Player : Owner {
    Player(Clip& clip, double framesPerSecond) : clip(clip), framesPerSecond(framesPerSecond) {}
    void build() { Steps::onDisplay.add({this, &Player::advance}); }
    void advance(double seconds) {
        if (!clip.stage()) return;
        frames += seconds * framesPerSecond;
        // The thousandth makes up for rounding in the sum: .9999 counts as a whole frame. What
        // remains, even slightly below zero, goes into the next call.
        const int whole = int(frames + 1e-3);
        frames -= whole;
        // Frames count from 1 but the remainder from 0. Of 5 frames, 3 steps from frame 4 give (4
        // - 1 + 3) % 5 + 1 = 2.
        if (whole > 0) clip.showFrame((clip.current - 1 + whole) % clip.totalFrames() + 1);
    }

    Clip& clip;
    double framesPerSecond, frames = 0;
};

namespace {

void put(DisplayObject& object, const std::string& name, const svg::Place& place) {
    object.name = name;
    object.x = place.x;
    object.y = place.y;
    object.scaleX = place.scaleX;
    object.scaleY = place.scaleY;
    object.rotation = place.rotation;
    object.alpha = place.alpha;
    object.visible = place.visible;
}

Ref<DisplayObject> create(const svg::ClipModel::Part& part) {
    if (part.drawing) return make<Drawing>(part.drawing);
    if (part.text) {
        const auto text = make<ClipText>(part.text);
        put(*text, part.text->name, part.text->place);
        return text;
    }
    const auto clip = make<Clip>(part.clip);
    put(*clip, part.clip->name, part.clip->place);
    return clip;
}

// Looks also into groups without a name: they only cut or fade what is in them.
DisplayObject* findIn(const Container& container, std::string_view name) {
    if (auto* found = container.find(name)) return found;
    for (const auto& child : container.children()) {
        const auto* group = child->name.empty() ? dynamic_cast<const Clip*>(child.get()) : nullptr;
        if (auto* found = group ? findIn(*group, name) : nullptr) return found;
    }
    return nullptr;
}

// "$play.$text" looks for "$play" and then for "$text" in what it found. The first match counts:
// when the rest isn't in it, no other child of that name is tried.
DisplayObject* findPath(const Container& container, std::string_view path) {
    const auto name = path.substr(0, path.find('.'));
    auto* found = findIn(container, name);
    if (!found || name.size() == path.size()) return found;
    const auto* inner = dynamic_cast<const Container*>(found);
    return inner ? findPath(*inner, path.substr(name.size() + 1)) : nullptr;
}

}

Clip::Clip(Ref<const svg::ClipModel> given) : model(given ? std::move(given) : std::make_shared<svg::ClipModel>()) {
    name = model->name;
    clipRect = model->clipRect;
    parts.resize(model->parts.size());
}

Clip::~Clip() { stop(); }

void Clip::build() {
    for (size_t i = 0; i < parts.size(); i++) {
        if (model->parts[i].frame == 0) addChild(parts[i] = create(model->parts[i]));
    }
    if (!model->frames.empty()) showFrame(1);
}

// Silent for an empty clip that replaces a missing one: the log has told of that already.
void Clip::complain(std::string_view has, std::string_view what) const {
    if (!model->origin.empty()) trace("[ART] ", model->origin, has, what);
}

template <class T>
T& Clip::part(std::string_view path, const char* kind) {
    auto* found = findPath(*this, path);
    if (auto* right = dynamic_cast<T*>(found)) return *right;
    // The kind is in the key because one path may be asked for as a clip and as a text, and the
    // cast below needs the right class. The object stays in the map, so that later calls get the
    // same one without another line in the log.
    auto& empty = missing[Text::join(path, kind)];
    if (!empty) {
        complain(found ? " has another kind of " : " has no ", path);
        if constexpr (std::is_same_v<T, ClipText>) {
            empty = make<ClipText>();
        } else {
            empty = make<Clip>();
        }
        empty->name = path.substr(path.rfind('.') + 1);
    }
    return static_cast<T&>(*empty);
}

DisplayObject& Clip::child(std::string_view path) { return part<DisplayObject>(path, ""); }
Clip& Clip::clip(std::string_view path) { return part<Clip>(path, " clip"); }
ClipText& Clip::text(std::string_view path) { return part<ClipText>(path, " text"); }
// Sees what is in the frame that shows, not in the others. Unlike child, it makes nothing and logs
// nothing.
bool Clip::hasChild(std::string_view path) const { return findPath(*this, path); }

int Clip::totalFrames() const {
    int last = 1;
    for (const auto& frame : model->frames) last = std::max(last, frame.number);
    return last;
}

void Clip::goToAndStop(int frame) {
    stop();
    showFrame(frame);
}

bool Clip::hasFrame(std::string_view label) const {
    return std::ranges::any_of(model->frames, [&](auto& frame) { return frame.label == label; });
}

void Clip::goToAndStop(std::string_view label) {
    for (const auto& frame : model->frames) {
        if (frame.label == label) return goToAndStop(frame.number);
    }
    complain(" has no frame ", label);
}

void Clip::play(double framesPerSecond) {
    stop();
    if (totalFrames() > 1) player = make<Player>(*this, framesPerSecond);
}

void Clip::stop() {
    if (!player) return;
    player->end();
    player.reset();
}

// Leaves the player alone: Player::advance calls this, and stop could free the player in the
// middle of its own call.
void Clip::showFrame(int frame) {
    current = std::clamp(frame, 1, totalFrames());
    // A frame that wasn't drawn looks like the one before it.
    size_t wanted = 0;
    for (size_t i = 0; i < model->frames.size(); i++) {
        const int number = model->frames[i].number;
        // wanted is a place in the model's frames plus 1, and 0 is none. With frames 1, 5 and 10,
        // a current of 7 gives 2, the frame numbered 5. They needn't be in order.
        if (number <= current && (wanted == 0 || number > model->frames[wanted - 1].number)) wanted = i + 1;
    }
    if (wanted == shown) return;
    shown = wanted;
    const DisplayObject* below = nullptr;
    for (size_t i = 0; i < parts.size(); i++) {
        const auto& from = model->parts[i];
        auto& part = parts[i];
        // A part's frame is such a place plus 1 as well, not a frame number; 0 means that it is in
        // all frames.
        if (from.frame != 0 && size_t(from.frame) != shown) {
            if (part) removeChild(*part);
            continue;
        }
        if (from.frame != 0) {
            // A part is made once and used again, so what was changed in it is still there when
            // its frame returns.
            if (!part) part = create(from);
            addChildAt(part, below ? size_t(indexOf(*below) + 1) : 0);
        }
        // A part that was taken out of this clip can't tell where the next one goes.
        if (part->parent() == this) below = part.get();
    }
}

const DisplayObject* Clip::maskOf(size_t child) const {
    return child > 0 && inside[child - 1]->name == "$mask" ? inside[child - 1].get() : nullptr;
}

Rect Clip::contents() const {
    const Rect box = painted({});
    if (box.isEmpty()) return box;
    // A box from 10 to 30 becomes 0 to 30. One from -5 to 15 has the corner in it already and
    // stays.
    const double x = std::min(box.x, 0.0), y = std::min(box.y, 0.0);
    return {x, y, std::max(box.x + box.width, 0.0) - x, std::max(box.y + box.height, 0.0) - y};
}

Rect Clip::painted(const Matrix& matrix) const {
    Rect all;
    for (size_t i = 0; i < inside.size(); i++) {
        const auto& child = *inside[i];
        if (!child.visible || child.name == "$mask") continue;
        const Rect box = child.painted(matrix * child.matrix());
        const auto* mask = maskOf(i);
        all = all.with(mask ? box.within(mask->painted(matrix * mask->matrix())) : box);
    }
    return clipRect ? all.within(matrix * *clipRect) : all;
}

void Clip::paint(Painter& painter, const Look& look) const {
    // In pixels a clip fades as one. On the screen each part fades by itself.
    auto* list = look.alpha < 1 && inside.size() > 1 ? dynamic_cast<PaintList*>(&painter) : nullptr;
    if (list) list->beginLayer(painted(look.matrix));
    // In a layer the parts are painted in full and endLayer fades them once. Two parts at .5 would
    // otherwise cover .75 where they overlap.
    const Look inner{look.matrix, list ? 1 : look.alpha};
    if (clipRect) painter.clip(*clipRect, inner);
    for (size_t i = 0; i < inside.size(); i++) {
        if (inside[i]->name == "$mask") continue;
        const auto* mask = maskOf(i);
        // The mask cuts with the rectangle around it, in this clip's own units, since inner
        // already carries look.matrix.
        if (mask) painter.clip(mask->painted(mask->matrix()), inner);
        inside[i]->show(painter, inner);
        if (mask) painter.unclip();
    }
    if (clipRect) painter.unclip();
    if (list) list->endLayer(look.alpha);
}
