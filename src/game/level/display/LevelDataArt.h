#pragma once
#include "runtime/display/Image.h"

class Clip;

// The drawings around the board as pictures, at their scale there. What is the same in every level is drawn once and kept. Without a window
// they are empty: measuring a drawing lays out its texts, for which a thread is started, and with a second thread a robot plays a third
// slower.
struct LevelDataArt {
    static Ref<Clip> getClip(const std::string& name);
    // Of a clip that nobody changes; several frames of it are several pictures.
    static Ref<Image> getImage(const std::string& name, int frame = 1);
    static Ref<Texture> getTexture(const std::string& name, int frame = 1);
    // Of one that has been given its words.
    static Ref<Image> getImage(Clip& clip);

    // Whole pixels keep pictures sharp.
    static void place(DisplayObject& object, double x, double y);
};
