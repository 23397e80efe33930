#pragma once
#include <vector>

#include "runtime/display/Texture.h"

class Clip;
class DisplayObject;

// Draws displays into textures. Whoever wants one at a scale gives that scale to the display itself first: the texture is as large as the
// display then is, and shows its drawing from the origin to the right and down. Without a window textures are only sizes.
class TextureUtil {
public:
    // The fraction w × h of the display's size, from the point x, y of the drawing on. Throws when there is nothing to see.
    static Ref<Texture> getTextureWithScale(const DisplayObject& display, double scale = 1, double w = 1, double h = 1, double x = 0,
                                            double y = 0);
    // The piece `area` of the drawing, sharp where it will be seen: with its corner at `place`, between whole pixels perhaps, and so many
    // times enlarged.
    static Ref<Texture> getTextureOfArea(const DisplayObject& display, double scale, const Rect& area, Point place = {},
                                         double enlarged = 1);
    // One for each frame. The clip grows by the scale and is left on its last frame.
    static std::vector<Ref<Texture>> getTexturesFromMC(Clip& clip, double scale);

    static Ref<Texture> getTextureWithScaleAndBitmapData(Bitmap bitmap, double textureScale = 1);
    // What getTextureWithScale would show, as pixels.
    static Bitmap getBitmapDataWithScale(const DisplayObject& display, double scale = 1, double w = 1, double h = 1, double x = 0,
                                         double y = 0);
};
