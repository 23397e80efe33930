#pragma once
#include <cairo.h>

#include "runtime/display/Bitmap.h"

// A bitmap's own pixels as cairo wants them, not a copy. cairo has no kind of surface that is only read.
class PixelSurface {
public:
    explicit PixelSurface(const Bitmap& bitmap)
        : surface(cairo_image_surface_create_for_data(reinterpret_cast<unsigned char*>(const_cast<uint32_t*>(bitmap.pixels.data())),
                                                      CAIRO_FORMAT_ARGB32, bitmap.width, bitmap.height, bitmap.width * 4)) {}
    PixelSurface(const PixelSurface&) = delete;
    PixelSurface& operator=(const PixelSurface&) = delete;
    ~PixelSurface() {
        cairo_surface_finish(surface);
        cairo_surface_destroy(surface);
    }
    operator cairo_surface_t*() const { return surface; }

private:
    cairo_surface_t* const surface;
};
