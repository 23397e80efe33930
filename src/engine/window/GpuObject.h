#pragma once
#include <unordered_map>

#include "engine/picture/ImageObject.h"
#include "engine/window/ButtonObject.h"

// A window, a panel or a row of a list: its clip drawn into one picture, and a button for each visible child whose name says so ("$close",
// "$play", "…button…"; BUTTON_NAMES in the .cpp has them all). Children that are hidden when it is made are left out.
class GpuObject : public Owner {
public:
    // Scales the clip, unless `scaleDisplay` is false, and moves its button children into `container`.
    GpuObject(Container& clip, double scale, bool scaleDisplay = true);

    const Ref<Container> container = make<Container>();  // its owner shows, moves and slides it
    std::unordered_map<std::string, Ref<ButtonObject>> dButtons;

    // "$close", "$cancel" and "$end" answer the back key as well. Does nothing when there is no such button.
    void addEventToButton(const std::string& name, const Callback& callback);
    Ref<ButtonObject> getButton(const std::string& name) const;
    void removeEvents();

    // Moves it to the middle of the stage, below a band of `offset` pixels.
    void center(int offset = 0);
    void updateButtonsIndex();  // moves the buttons above everything else in the window
    void refreshIndex();        // moves the window above everything else in its layer

    // Draws the clip again after it has changed.
    void updateImage(Container& clip, double scale);
    // Draws a button again after its child of the clip has changed. The button keeps its place and callback, but no longer answers the back
    // key.
    void updateButtonVisual(DisplayObject& child);

    void destroy(bool dispose = false);

private:
    double buttonScale(const std::string& name) const;
    std::vector<Ref<DisplayObject>> buttonsInOrder() const;

    const double scale;
    Ref<ImageObject> picture;
};
