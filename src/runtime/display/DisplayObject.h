#pragma once
#include <string>

#include "runtime/core/CallList.h"
#include "runtime/display/Painter.h"
#include "runtime/display/Touch.h"
#include "runtime/time/Tween.h"

class Container;
class Stage;

// Anything that has a place in the display tree. Plain data: set the fields, and the next frame shows it.
class DisplayObject : public Tweenable {
public:
    std::string name;
    double x = 0, y = 0;            // where its pivot lies in the parent
    double pivotX = 0, pivotY = 0;  // the point in it about which it rotates and scales
    double scaleX = 1, scaleY = 1, rotation = 0;
    double alpha = 1;
    bool visible = true;
    bool touchable = true;  // false: touches pass through it and all that is inside
    CallList<const Touch&> onTouch;

    Container* parent() const { return above; }
    void removeFromParent();
    // The stage it is on, or none.
    Stage* stage() const;

    // Size in the parent, as it is drawn. Setting it scales.
    double width() const { return bounds().width; }
    double height() const { return bounds().height; }
    virtual void setWidth(double width);
    virtual void setHeight(double height);
    void setScale(double scale) { scaleX = scaleY = scale; }

    // The box of what it draws, in its own coordinates. Hidden parts don't count.
    virtual Rect contents() const = 0;
    // The same in the parent's coordinates.
    Rect bounds() const { return matrix() * contents(); }
    // The box that a parent counts for its own size, after `matrix`. With rotated parts it is tighter than `matrix * contents()`.
    virtual Rect painted(const Matrix& matrix) const { return matrix * contents(); }

    Matrix matrix() const;  // from its own coordinates to the parent's
    Matrix toStage() const;
    Point toGlobal(Point own) const { return toStage() * own; }
    Point toLocal(Point global) const { return toStage().inverse() * global; }

    double get(Prop prop) const override;
    void set(Prop prop, double value) override;

    // Takes it away for good: off the tree, no tweens, no listeners, no callbacks. A second time does nothing.
    virtual void destroy();

    // Called only by its parent, or by the renderer for the whole tree.
    void show(Painter& painter, const Look& above) const;
    // Only what is in it, without its own place, scale and opacity.
    void paintContents(Painter& painter, const Matrix& matrix) const { paint(painter, {matrix}); }
    virtual DisplayObject* hit(Point own);
    virtual void leaveStage() {}

protected:
    virtual void paint(Painter& painter, const Look& look) const = 0;

private:
    friend class Container;
    Container* above = nullptr;
};
