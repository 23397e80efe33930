#pragma once
#include <vector>

#include "runtime/display/Image.h"

class Container;

// A picture of a display, drawn once at its scale. Large ones are four tiles that act as one; all show the same texture.
// It belongs to no container itself: show() puts its tiles where they are wanted.
class ImageObject : public Tweenable {
public:
    ImageObject() = default;
    // The display has been scaled already. With nothing to see on it there are no tiles, and nothing below does anything.
    explicit ImageObject(const DisplayObject& display, double scale = 1);
    void createFromTexture(const Ref<Texture>& texture);

    double x() const { return get(Prop::x); }
    double y() const { return get(Prop::y); }
    double alpha() const { return get(Prop::alpha); }
    double width() const { return get(Prop::width); }
    double height() const { return get(Prop::height); }
    void setX(double x) { set(Prop::x, x); }
    size_t numChildren() const { return tiles.size(); }
    Container* parent() const { return tiles.empty() ? nullptr : tiles.front()->parent(); }

    void show(Container* parent);
    void hide();
    // For good. With `dispose` unset, the tiles live on for whoever else holds them.
    void destroy(bool dispose = true);

    // Every touch on the picture, from the first contact on.
    void addClickEvent(Callback callback);
    void removeClickEvent();

    // Its place among its parent's children.
    void refreshIndex(size_t index);

    double get(Prop prop) const override;
    void set(Prop prop, double value) override;

private:
    void onTouch(const Touch& touch);

    std::vector<Ref<Image>> tiles;  // top left, top right, bottom left, bottom right; or just one
    Callback clickCallback;
};
