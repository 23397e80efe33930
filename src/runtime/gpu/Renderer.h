#pragma once
#include <SDL_render.h>

#include <vector>

#include "runtime/display/Painter.h"

class DisplayObject;
class TextureStore;

// Brings the display tree to a window. Pictures that follow each other on one page become one draw call, and a frame that looks like the
// last one is not drawn again.
class Renderer : public Painter {
public:
    // Triangles that one call draws: from the end of the run before up to `end`.
    struct Run {
        SDL_Texture* page;  // none for plain colours
        size_t end;
        bool operator==(const Run&) const = default;
    };
    struct Frame {
        std::vector<SDL_Vertex> corners;
        std::vector<Run> runs;
        bool operator==(const Frame& other) const;
    };

    // Throws where there is no graphics card, real or simulated.
    Renderer(const Ref<SDL_Window>& window, int width, int height);

    // False when nothing has changed since the last frame, or a visible picture isn't uploaded yet: the last frame stays.
    bool draw(const DisplayObject& tree);
    // The next frame is drawn in any case: something covered the window.
    void forget() { isStale = true; }
    // What the tree looks like, without showing it.
    Bitmap photograph(const DisplayObject& tree);

    // Of the last frame.
    const Frame& lastFrame() const { return shown; }
    size_t drawCalls() const { return shown.runs.size(); }
    size_t triangles() const { return shown.corners.size() / 3; }

    void picture(const Texture& texture, const Rect& area, const Look& look, uint32_t color) override;
    void fill(const Rect& area, const Look& look, uint32_t color) override;
    void clip(const Rect& area, const Look& look) override;
    void unclip() override;

private:
    void collect(const DisplayObject& tree);
    void submit() const;
    void add(SDL_Texture* page, const Rect& area, const Rect& piece, const Look& look, uint32_t color);
    // None until the whole page is uploaded.
    SDL_Texture* upload(Page& page);
    bool send(Page& page);

    const Rect screen;
    Ref<SDL_Renderer> renderer;
    Ref<TextureStore> textures;
    SDL_BlendMode premultiplied;
    Frame next, shown;
    bool isStale = true;
    int uploadBudget = 0;       // bytes that may still go to the card in this frame
    bool isIncomplete = false;  // a visible picture isn't uploaded yet, so the frame isn't shown
    std::vector<Rect> clips;    // on the screen, each within the one before
};
