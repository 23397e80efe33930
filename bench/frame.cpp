#include <SDL.h>
#include <time.h>

#include "bench/Bench.h"
#include "runtime/core/Random.h"
#include "runtime/display/AssetManager.h"
#include "runtime/display/Image.h"
#include "runtime/display/Stage.h"
#include "runtime/display/TextField.h"
#include "runtime/gpu/Renderer.h"
#include "runtime/gpu/Window.h"
#include "runtime/storage/Files.h"
#include "runtime/time/Steps.h"

namespace {

constexpr int WIDTH = 1080, HEIGHT = 1920;
constexpr int WARM_UP = 150;  // the first frames of a window cost several times as much

// A full board in a chain of blasts: 81 tiles with their letters, 200 sparkles, 20 numbers, all of them moving.
void fillStage() {
    AssetManager assets;
    for (const auto* folder : {"2x", "gameplay_fonts"}) assets.load(Files::package / "assets" / folder);
    auto& looks = Random::looks();
    const auto& board = Stage::get().gpu;
    const auto move = [&](const Ref<DisplayObject>& object) {
        board->addChild(object);
        tween(object, 1 + looks.number()).to(Prop::y, object->y + 40).to(Prop::rotation, looks.number()).repeat().yoyo();
    };
    const double cell = WIDTH / 9.0, scale = cell / 48;
    for (int i = 0; i < 81; i++) {
        const auto tile = make<Container>();
        const auto base = make<Image>(assets.getTexture("Base.png"));
        base->setScale(scale / 2);
        tile->addChild(base);
        tile->addChild(make<TextField>(base->width(), base->height(), std::string(1, char('A' + i % 26)), "PieceBaseFont", 30 * scale));
        tile->x = i % 9 * cell;
        tile->y = 400 + i / 9 * cell;
        move(tile);
    }
    for (int i = 0; i < 200; i++) {
        const auto sparkle = make<Image>(assets.getTexture("particleStarMini.png"));
        sparkle->x = looks.below(WIDTH);
        sparkle->y = 400 + looks.below(WIDTH);
        move(sparkle);
    }
    for (int i = 0; i < 20; i++) {
        const auto score = make<TextField>(60 * scale, 21 * scale, std::to_string(100 + 10 * i), "AGBookRoundedScore", 12 * scale);
        score->x = looks.below(WIDTH - 100);
        score->y = 400 + looks.below(WIDTH);
        move(score);
    }
}

// Takes down the triangles that a tree is made of.
struct Notes : Painter {
    std::vector<SDL_Vertex> corners;
    SDL_Texture* page = nullptr;

    void picture(const Texture& texture, const Rect& area, const Look& look, uint32_t) override {
        const auto& [x, y, width, height] = texture.region;
        page = static_cast<SDL_Texture*>(texture.page->uploaded.get());
        const auto corner = [&](int right, int down) {
            const Point at = look.matrix * Point{area.x + right * area.width, area.y + down * area.height};
            return SDL_Vertex{{float(at.x), float(at.y)},
                              {255, 255, 255, 255},
                              {float((x + right * width) / texture.page->width), float((y + down * height) / texture.page->height)}};
        };
        for (const auto& [right, down] : {std::pair{0, 0}, {1, 0}, {1, 1}, {0, 0}, {1, 1}, {0, 1}}) corners.push_back(corner(right, down));
    }
    void fill(const Rect&, const Look&, uint32_t) override {}
    void clip(const Rect&, const Look&) override {}
    void unclip() override {}
};

// What one thread spends on a frame; without a graphics card the driver paints in others.
template <class Frame>
double cpuMilliseconds(Frame frame) {
    const auto now = [] {
        timespec time;
        clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
        return double(time.tv_sec) * 1e3 + double(time.tv_nsec) / 1e6;
    };
    constexpr int FRAMES = 100;
    const double begin = now();
    for (int i = 0; i < FRAMES; i++) frame();
    return (now() - begin) / FRAMES;
}

}

static const Bench frame("frame", [] {
    Window window({"Bench", {}, WIDTH, HEIGHT});
    fillStage();
    auto& renderer = window.renderer();
    const auto play = [&] {
        Steps::frame(Steps::STEP);
        renderer.draw(Stage::get());
    };
    for (int i = 0; i < WARM_UP; i++) play();

    // The same triangles of the same page, handed to SDL and nothing else.
    Notes notes;
    Stage::get().show(notes, {});
    auto* bareRenderer = SDL_GetRenderer(SDL_GL_GetCurrentWindow());
    const auto hand = [&] {
        SDL_RenderClear(bareRenderer);
        SDL_RenderGeometry(bareRenderer, notes.page, notes.corners.data(), int(notes.corners.size()), nullptr, 0);
        SDL_RenderPresent(bareRenderer);
    };

    // In turns, for other programs disturb both; the calmest moment counts.
    double ours = 1e9, bare = 1e9;
    for (int round = 0; round < 10; round++) {
        ours = std::min(ours, cpuMilliseconds(play));
        bare = std::min(bare, cpuMilliseconds(hand));
    }
    Bench::report("a frame of a board full of blasts", ours, "ms", 2);
    Bench::report("… times a bare loop with the same triangles", ours / bare, "", 1.3);
    Bench::report("… its draw calls", double(renderer.drawCalls()), "", 25);
    Stage::get().gpu->removeChildren();
});
