#pragma once
#include <optional>
#include <vector>

#include "runtime/display/DisplayObject.h"

// Holds others; the last one lies on top.
class Container : public DisplayObject {
public:
    ~Container() override;

    std::optional<Rect> clipRect;  // in its own coordinates: what lies outside is neither seen nor touched

    const std::vector<Ref<DisplayObject>>& children() const { return inside; }
    // Adding takes the child from its old parent; a child that is here already goes to its new place.
    void addChild(const Ref<DisplayObject>& child) { addChildAt(child, inside.size()); }
    void addChildAt(const Ref<DisplayObject>& child, size_t index);
    void removeChild(DisplayObject& child);
    void removeChildren();
    // -1 when it is not here.
    int indexOf(const DisplayObject& child) const;
    // The first direct child of that name, or none.
    DisplayObject* find(std::string_view name) const;

    Rect contents() const override { return painted({}); }
    Rect painted(const Matrix& matrix) const override;
    void destroy() override;
    DisplayObject* hit(Point own) override;
    void leaveStage() override;

protected:
    void paint(Painter& painter, const Look& look) const override;

    std::vector<Ref<DisplayObject>> inside;
};
