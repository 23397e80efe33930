#include "runtime/vector/svg/Letters.h"

#include <fontconfig/fontconfig.h>
#include <pango/pangocairo.h>
#include <pango/pangofc-fontmap.h>

#include <algorithm>
#include <set>

#include "runtime/core/Log.h"
#include "runtime/storage/Files.h"
#include "runtime/vector/OptionalFonts.h"

namespace svg {

namespace {

PangoContext* contextWith(FcConfig* fonts) {
    std::error_code missing;
    for (const auto& file : std::filesystem::directory_iterator(Files::package / "art" / "fonts", missing)) {
        if (!FcConfigAppFontAddFile(fonts, reinterpret_cast<const FcChar8*>(file.path().c_str())))
            trace("[ART] broken font: ", file.path().filename().string());
    }
    if (missing) trace("[ART] there is no folder art/fonts");
    auto* map = pango_cairo_font_map_new_for_font_type(CAIRO_FONT_TYPE_FT);
    pango_fc_font_map_set_config(PANGO_FC_FONT_MAP(map), fonts);
    auto* context = pango_font_map_create_context(map);
    auto* options = cairo_font_options_create();
    cairo_font_options_set_hint_style(options, CAIRO_HINT_STYLE_NONE);
    cairo_font_options_set_hint_metrics(options, CAIRO_HINT_METRICS_OFF);
    pango_cairo_context_set_font_options(context, options);
    pango_context_set_round_glyph_positions(context, FALSE);
    cairo_font_options_destroy(options);
    return context;
}

// Only the files that ship with the game, so that it looks the same on every machine.
PangoContext* ownFonts() {
    static PangoContext* const made = [] {
        auto* fonts = FcConfigCreate();
        FcConfigSetCurrent(fonts);  // else pango first waits for all fonts of the machine: up to a second
        return contextWith(fonts);
    }();
    return made;
}

// The machine's fonts help out where a friend's name is written in letters that ours lack.
PangoContext* allFonts() {
    static PangoContext* const made = contextWith(FcInitLoadConfigAndFonts());
    return made;
}

// All letters are laid out in this size and scaled from there. For each size, pango would search for the font anew, in two new threads.
constexpr double LAYOUT_SIZE = 100;

Ref<PangoFontDescription> describe(const Font& font) {
    auto* description = pango_font_description_new();
    pango_font_description_set_family(description, font.family.c_str());
    pango_font_description_set_weight(description, PangoWeight(font.weight));
    pango_font_description_set_style(description, font.italic ? PANGO_STYLE_ITALIC : PANGO_STYLE_NORMAL);
    pango_font_description_set_absolute_size(description, LAYOUT_SIZE * PANGO_SCALE);
    return {description, pango_font_description_free};
}

}

Letters::Letters(const Font& font, std::string_view text, double wrapWidth)
    : scale(std::max(font.size, .01) / LAYOUT_SIZE) {  // cairo draws nothing any more after a size of 0
    const auto lay = [&](PangoContext* fonts) {
        layout = {pango_layout_new(fonts), [](PangoLayout* made) { g_object_unref(made); }};
        auto* attributes = pango_attr_list_new();
        // Joined letters would lose the dot of "fi".
        pango_attr_list_insert(attributes, pango_attr_font_features_new("liga=0, clig=0"));
        if (font.spacing != 0) pango_attr_list_insert(attributes, pango_attr_letter_spacing_new(int(font.spacing / scale * PANGO_SCALE)));
        pango_layout_set_attributes(layout.get(), attributes);
        pango_attr_list_unref(attributes);
        pango_layout_set_font_description(layout.get(), describe(font).get());
        if (wrapWidth > 0) pango_layout_set_width(layout.get(), int(std::min(wrapWidth / scale, 1e6) * PANGO_SCALE));
        pango_layout_set_text(layout.get(), text.data(), int(text.size()));
    };
    lay(ownFonts());
    isForeign = pango_layout_get_unknown_glyphs_count(layout.get()) > 0;
    if (isForeign) lay(allFonts());
}

int Letters::lines() const { return pango_layout_get_line_count(layout.get()); }

double Letters::width(int line) const {
    PangoRectangle box;
    pango_layout_line_get_extents(pango_layout_get_line_readonly(layout.get(), line), nullptr, &box);
    return double(box.width) / PANGO_SCALE * scale;
}

double Letters::width() const {
    double widest = 0;
    for (int i = 0; i < lines(); i++) widest = std::max(widest, width(i));
    return widest;
}

Path Letters::path(int line) const {
    // cairo keeps paths in steps of 1/256: drawn larger, they stay exact. And it leaves out letters that lie far outside the picture:
    // hence one without bounds.
    constexpr double ZOOM = 32;
    static cairo_t* const scratch = [] {
        auto* surface = cairo_recording_surface_create(CAIRO_CONTENT_ALPHA, nullptr);
        auto* made = cairo_create(surface);
        cairo_surface_destroy(surface);
        cairo_scale(made, ZOOM, ZOOM);
        cairo_set_tolerance(made, 1);
        return made;
    }();
    cairo_new_path(scratch);
    cairo_move_to(scratch, 0, 0);
    cairo_save(scratch);
    cairo_scale(scratch, scale, scale);
    pango_cairo_layout_line_path(scratch, pango_layout_get_line_readonly(layout.get(), line));
    cairo_restore(scratch);
    auto* copy = cairo_copy_path(scratch);
    Path path;
    path.data.assign(copy->data, copy->data + copy->num_data);
    cairo_path_destroy(copy);
    return path;
}

bool Letters::has(const Font& font) {
    const auto wanted = describe(font);
    auto* loaded = pango_context_load_font(ownFonts(), wanted.get());
    if (!loaded) return false;
    const Ref<PangoFontDescription> found(pango_font_describe(loaded), pango_font_description_free);
    g_object_unref(loaded);
    return pango_font_description_get_family(found.get()) == font.family &&
           pango_font_description_get_weight(found.get()) == pango_font_description_get_weight(wanted.get());
}

}

void OptionalFonts::add(std::string_view name) {
    static std::set<std::string> tried;
    const auto file = Files::package / "art" / "optional-fonts" / Text::join(name, ".ttf");
    std::error_code unreadable;
    if (!std::filesystem::exists(file, unreadable) || !tried.emplace(name).second) return;
    auto* const fonts = PANGO_FC_FONT_MAP(pango_context_get_font_map(svg::ownFonts()));
    if (FcConfigAppFontAddFile(pango_fc_font_map_get_config(fonts), reinterpret_cast<const FcChar8*>(file.c_str())))
        pango_fc_font_map_config_changed(fonts);
}
