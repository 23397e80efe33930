#pragma once
#include <map>

#include "runtime/display/Container.h"

class ClipText;
namespace svg {
struct ClipModel;
}

// A drawing made in an SVG editor, alive: its named children can be hidden, moved, and given other words at any time, and it may have
// frames of which one shows. On the classic layer it is shown as it is; windows are drawn from it into pictures.
//
// A clip's children are what lies directly in it and, in their place, what lies in the frame that shows. A child named "$mask" is not
// seen: the next one shows only inside it.
class Clip : public Container {
public:
    explicit Clip(Ref<const svg::ClipModel> model = nullptr);
    ~Clip() override;
    void build();

    // The part inside, also further down: child("$play.$text"). One that is missing is an empty part, outside the tree, and a line in the
    // log, so that a window with a fault in its art still opens.
    DisplayObject& child(std::string_view path);
    Clip& clip(std::string_view path);
    ClipText& text(std::string_view path);
    bool hasChild(std::string_view path) const;

    // Frames count from 1 and may have names; a clip without frames has one. A number beyond the last frame shows the last.
    int totalFrames() const;
    int currentFrame() const { return current; }
    bool hasFrame(std::string_view label) const;
    void goToAndStop(int frame);
    void goToAndStop(std::string_view label);
    // Lets the frames run in a circle while it is on the stage.
    void play(double framesPerSecond = 24);
    void stop();

    // Reaches at least from its own corner to the end of what is painted, for pictures of it begin there: a drawing that begins further
    // in would lose its end.
    Rect contents() const override;
    Rect painted(const Matrix& matrix) const override;

protected:
    void paint(Painter& painter, const Look& look) const override;

private:
    struct Player;

    template <class T>
    T& part(std::string_view path, const char* kind);
    void complain(std::string_view has, std::string_view what) const;
    void showFrame(int frame);
    const DisplayObject* maskOf(size_t child) const;

    Ref<const svg::ClipModel> model;
    std::vector<Ref<DisplayObject>> parts;  // as in the model; those of other frames once they have been seen
    int current = 1;
    size_t shown = 0;  // which of the model's frames
    Ref<Player> player;
    std::map<std::string, Ref<DisplayObject>, std::less<>> missing;
};
