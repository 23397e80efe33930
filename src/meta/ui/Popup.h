#pragma once
#include "engine/window/GpuObject.h"

class ClassicButton;
class Clip;
class Quad;

// What every window does alike. It darkens the game, slides in and out with its sound, locks the map or the level beneath, and keeps
// touches and the back key from the windows below. When it has gone, all is as it was found, in whatever order windows close.
//
//     popup = make<Popup>(*clip, Popup::Options{.bar = Popup::Bar::hidden, .onClosed = {this, &QuestView::destroy}});
//     popup->window->addEventToButton("$close", {popup, &Popup::hide});
class Popup : public Owner {
public:
    // The top bar with lives and gold.
    enum class Bar {
        covered,  // stays as it is, under the darkness
        shown,    // above the darkness; the window stands below it
        hidden,
    };

    struct Options {
        double darkness = 0.6;  // at 0 there is none, and what lies beneath on the front layer can be touched
        double delay = 0;       // seconds before it comes; the lock holds at once
        Bar bar = Bar::covered;
        bool hasSound = true;
        bool hidesOthers = false;  // the windows beneath fade out for as long as this one is open; their darkness stays
        Callback onShown{};        // it has slid in
        Callback onClosed{};       // it has gone, by hide() or destroy()
    };

    // The clip with its texts filled in: it is drawn at getScale() and centred. Bind its buttons afterwards.
    Popup(Clip& clip, Options options);
    // A window of several parts, which its owner has drawn and placed. It has no `window`.
    Popup(Ref<Container> content, Options options);
    void build();

    // The clip itself is the window, scaled and centred, and stays alive: its texts and parts may change at any time.
    static Ref<Popup> live(const Ref<Clip>& clip, Options options);
    // Makes a part of a live clip a button, until the window closes. One named "$close" answers the back key too.
    void addButton(Clip& part, const Callback& onClick);

    // Pixels per unit of the art: getWindowScale(), or less for a clip that wouldn't fit the stage.
    static double getScale(const Clip& clip, Bar bar = Bar::covered);

    const double scale;
    const Ref<GpuObject> window;     // picture and buttons
    const Ref<Container> container;  // what slides; whatever else moves with the window is added here
    // The darkness and the container above it. What stands beside the window is added here: they rise and go together.
    const Ref<Container> layer = make<Container>();

    void hide();     // slides out, deaf to touches, and is destroyed
    void destroy();  // at once
    bool isClosing = false;

    static bool isAnyOpen();  // one that still slides out counts
    // Adds the object to the layer, above all but the windows.
    static void addBeneath(Container& layer, const Ref<DisplayObject>& object);
    // Shows or hides the top bar as the topmost window that isn't Bar::covered wants it. Without one, the bar is shown only on the map.
    static void restoreBar();

private:
    void darken();
    void applyBar();
    void onSeen();
    void refreshTouchable();
    void removeButtons();
    void swallowBackKey() {}
    static void refreshVisibility();

    Options options;
    Ref<Quad> black;
    bool isSeen = false;                      // long enough for a touch to be meant for it
    bool isHidden = false;                    // by a window above it
    std::vector<Ref<ClassicButton>> buttons;  // of a live clip
};
