#include "runtime/display/Png.h"

#include <cairo.h>

#include <algorithm>
#include <cstring>

#include "runtime/core/Log.h"
#include "runtime/display/PixelSurface.h"
#include "runtime/storage/Files.h"

namespace {

constexpr uint32_t MOST_PIXELS = 4096;  // pixels across and down

// By its header, which has width and height as the first of its fields, high byte first.
bool isTooLarge(std::string_view bytes) {
    const auto number = [&](size_t at) {
        uint32_t value = 0;
        for (const unsigned char byte : bytes.substr(at, 4)) value = value << 8 | byte;
        return value;
    };
    return bytes.size() < 24 || bytes.substr(12, 4) != "IHDR" || number(16) > MOST_PIXELS || number(20) > MOST_PIXELS;
}

}

std::optional<Bitmap> Png::read(std::string_view bytes, int enough) {
    if (isTooLarge(bytes)) return {};
    const auto take = [](void* rest, unsigned char* into, unsigned length) {
        auto& left = *static_cast<std::string_view*>(rest);
        if (left.size() < length) return CAIRO_STATUS_READ_ERROR;
        std::memcpy(into, left.data(), length);
        left.remove_prefix(length);
        return CAIRO_STATUS_SUCCESS;
    };
    std::optional<Bitmap> result;
    auto* surface = cairo_image_surface_create_from_png_stream(take, &bytes);
    const auto format = cairo_image_surface_get_format(surface);
    if (cairo_surface_status(surface) == CAIRO_STATUS_SUCCESS && (format == CAIRO_FORMAT_ARGB32 || format == CAIRO_FORMAT_RGB24)) {
        const int width = cairo_image_surface_get_width(surface), height = cairo_image_surface_get_height(surface);
        const int part = std::max(std::min(width, height) / enough, 1);
        result.emplace(width / part, height / part);
        const PixelSurface pixels(*result);
        auto* const to = cairo_create(pixels);
        cairo_scale(to, 1. / part, 1. / part);
        cairo_set_source_surface(to, surface, 0, 0);
        cairo_pattern_set_extend(cairo_get_source(to), CAIRO_EXTEND_PAD);
        cairo_set_operator(to, CAIRO_OPERATOR_SOURCE);
        cairo_paint(to);
        cairo_destroy(to);
    }
    cairo_surface_destroy(surface);
    return result;
}

std::optional<Bitmap> Png::readFile(const std::filesystem::path& file) {
    const auto bytes = Files::read(file);
    auto bitmap = bytes ? read(*bytes) : std::nullopt;
    if (!bitmap) trace("[ART] ", file.string(), ": ", bytes ? "broken" : "missing");
    return bitmap;
}

bool Png::write(const std::filesystem::path& file, const Bitmap& bitmap) {
    std::string bytes;
    const auto keep = [](void* all, const unsigned char* more, unsigned length) {
        static_cast<std::string*>(all)->append(reinterpret_cast<const char*>(more), length);
        return CAIRO_STATUS_SUCCESS;
    };
    const bool drawn = cairo_surface_write_to_png_stream(PixelSurface(bitmap), keep, &bytes) == CAIRO_STATUS_SUCCESS;
    return drawn && Files::write(file, bytes);
}
