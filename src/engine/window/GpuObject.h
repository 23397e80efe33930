#pragma once
#include <unordered_map>

#include "engine/picture/ImageObject.h"
#include "engine/window/ButtonObject.h"

// A window, a panel or a row of a list: its clip drawn into one picture, and a button for each visible child whose name says so ("$close",
// "$play", "…button…"; BUTTON_NAMES in the .cpp has them all). What is hidden when it is made is not there at all.
class GpuObject : public Owner {
public:
    // The clip grows by `scale`, unless that has been done, and gives its buttons away.
    GpuObject(Container& clip, double scale, bool scaleDisplay = true);

    const Ref<Container> container = make<Container>();  // its owner shows, moves and slides it
    std::unordered_map<std::string, Ref<ButtonObject>> dButtons;

    // "$close", "$cancel" and "$end" answer the back key as well.
    void addEventToButton(const std::string& name, const Callback& callback);
    Ref<ButtonObject> getButton(const std::string& name) const;
    void removeEvents();

    // In the middle of the stage, below a band of `offset` pixels.
    void center(int offset = 0);
    // The buttons above everything else in the window; the window above everything else in its layer.
    void updateButtonsIndex();
    void refreshIndex();

    // After the clip, or the child that became a button, has changed its look. A new button keeps place and callback, but the back key is
    // lost to it.
    void updateImage(Container& clip, double scale);
    void updateButtonVisual(DisplayObject& child);

    void destroy(bool dispose = false);

private:
    double buttonScale(const std::string& name) const;
    std::vector<Ref<DisplayObject>> buttonsInOrder() const;

    const double scale;
    Ref<ImageObject> picture;
};
