/*
 * Reads PNG files into bitmaps with premultiplied colours, the form cairo works with, and writes
 * such bitmaps back. `read` decodes a picture whole through libpng's simple interface and shrinks
 * it if the caller needs less. `readRows` avoids holding a whole picture: a `RowReader` keeps the
 * file open and each call goes on where the last one stopped, so rows come only in order.
 */
#include "runtime/display/Png.h"

#include <cairo.h>
#include <png.h>

#include <algorithm>
#include <csetjmp>
#include <cstdio>
#include <memory>

#include "runtime/core/Log.h"
#include "runtime/display/PixelSurface.h"
#include "runtime/storage/Files.h"

namespace {

constexpr uint32_t MOST_PIXELS = 4096;  // pixels across and down

// Colours multiplied by their opacity.
uint32_t premultiplied(uint32_t pixel) {
    const uint32_t alpha = pixel >> 24;
    // Two channels are multiplied in one go, 16 bits apart, and divided by 255 with rounding. For
    // 200 at opacity 128: 25600 + 128 is 25728, its upper byte 100 is added, and 25828 >> 8 gives
    // 100.
    const auto times = [alpha](uint32_t two) {  // channels, each with room for the product
        const uint32_t product = two * alpha + 0x800080;
        return (product + (product >> 8 & 0xFF00FF)) >> 8 & 0xFF00FF;
    };
    return alpha << 24 | times(pixel & 0xFF00FF) | (times(pixel >> 8 & 0xFF) << 8);
}

// Where something is wrong, the library leaves by a long jump: nothing that has to be cleared away may begin in these functions.
class RowReader {
public:
    explicit RowReader(const char* name) : file(std::fopen(name, "rb")) { isSound = file && begin(); }
    ~RowReader() {
        png_destroy_read_struct(&png, &info, nullptr);
        if (file) std::fclose(file);
    }

    int width() const { return isSound ? int(png_get_image_width(png, info)) : 0; }

    bool read(Bitmap& rows) {
        if (!isSound) return false;
        // The mark set in `begin` died when that function returned, so a new one must be set
        // before any row is read. Once reading has failed, later calls fail too.
        if (setjmp(png_jmpbuf(png))) return isSound = false;
        for (int y = 0; y < rows.height; y++)
            png_read_row(png, reinterpret_cast<png_bytep>(rows.pixels.data() + size_t(y) * size_t(rows.width)), nullptr);
        std::ranges::transform(rows.pixels, rows.pixels.begin(), premultiplied);
        return true;
    }

private:
    bool begin() {
        if (!info) return false;
        if (setjmp(png_jmpbuf(png))) return false;
        png_init_io(png, file);
        png_read_info(png, info);
        png_set_add_alpha(png, 0xFF, PNG_FILLER_AFTER);  // where every pixel is opaque, there is none
        // Bytes in the order blue, green, red, alpha make 0xAARRGGBB on a little-endian machine,
        // as `premultiplied` expects.
        png_set_bgr(png);
        png_read_update_info(png, info);
        // Rows go straight into the bitmap, one after the other, which works only with four bytes
        // a pixel and without interlacing.
        return png_get_rowbytes(png, info) == png_get_image_width(png, info) * sizeof(uint32_t) &&
               png_get_interlace_type(png, info) == PNG_INTERLACE_NONE;
    }

    std::FILE* const file;
    png_structp png = png_create_read_struct(PNG_LIBPNG_VER_STRING, nullptr, nullptr, nullptr);
    png_infop info = png_create_info_struct(png);
    bool isSound;
};

// The smallest whole part of a picture that still has `enough` pixels across and down.
Bitmap shrink(const Bitmap& picture, int enough) {
    // With `enough` 100, a picture of 1000 by 450 is divided by 4 and becomes 250 by 112. The
    // caller makes sure that the divisor is at least 2.
    const int part = std::min(picture.width, picture.height) / enough;
    Bitmap small(picture.width / part, picture.height / part);
    const PixelSurface from(picture), pixels(small);
    auto* const to = cairo_create(pixels);
    cairo_scale(to, 1. / part, 1. / part);
    cairo_set_source_surface(to, from, 0, 0);
    // Samples beyond the border repeat the last pixels; otherwise the edges would fade into
    // transparency.
    cairo_pattern_set_extend(cairo_get_source(to), CAIRO_EXTEND_PAD);
    cairo_set_operator(to, CAIRO_OPERATOR_SOURCE);
    cairo_paint(to);
    cairo_destroy(to);
    return small;
}

}

std::optional<Bitmap> Png::read(std::string_view bytes, int enough) {
    png_image file{};
    file.version = PNG_IMAGE_VERSION;
    const std::unique_ptr<png_image, decltype(&png_image_free)> held(&file, png_image_free);
    if (!png_image_begin_read_from_memory(&file, bytes.data(), bytes.size())) return {};
    if (file.width > MOST_PIXELS || file.height > MOST_PIXELS) return {};
    // Set after the header is read, since that step fills in the file's own format.
    file.format = PNG_FORMAT_BGRA;
    Bitmap bitmap(int(file.width), int(file.height));
    if (!png_image_finish_read(&file, nullptr, bitmap.pixels.data(), 0, nullptr)) return {};
    std::ranges::transform(bitmap.pixels, bitmap.pixels.begin(), premultiplied);
    return std::min(bitmap.width, bitmap.height) / enough > 1 ? shrink(bitmap, enough) : std::move(bitmap);
}

std::optional<Bitmap> Png::readFile(const std::filesystem::path& file) {
    const auto bytes = Files::read(file);
    auto bitmap = bytes ? read(*bytes) : std::nullopt;
    if (!bitmap) trace("[ART] ", file.string(), ": ", bytes ? "broken" : "missing");
    return bitmap;
}

std::optional<std::pair<int, int>> Png::sizeOf(const std::filesystem::path& file) {
    png_image picture{};
    picture.version = PNG_IMAGE_VERSION;
    const std::unique_ptr<png_image, decltype(&png_image_free)> held(&picture, png_image_free);
    if (png_image_begin_read_from_file(&picture, file.c_str())) return std::pair(int(picture.width), int(picture.height));
    trace("[ART] ", file.string(), ": ", picture.message);
    return {};
}

std::function<Bitmap(int count)> Png::readRows(const std::filesystem::path& file) {
    // Copies of the function share one reader, and so one place in the file; when the last copy
    // goes, the file is closed.
    return [reader = std::make_shared<RowReader>(file.c_str()), file](int count) {
        Bitmap rows(reader->width(), count);
        if (reader->read(rows)) return rows;
        trace("[ART] ", file.string(), ": missing or broken");
        return Bitmap();
    };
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
