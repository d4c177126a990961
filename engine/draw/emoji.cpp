/*
 * Finds emoji at the start of a text and fetches their pictures from a colour font through
 * HarfBuzz. take() shapes a whole letter, which may be several characters, and gives glyph numbers
 * that picture() turns into bitmaps. Both use one font, opened at the first need and kept.
 */
#include "engine/draw/emoji.h"

#include <harfbuzz/hb-ot.h>

#include <filesystem>

#include "engine/assets/assets.h"
#include "engine/assets/decode_bitmap.h"
#include "engine/core/log.h"
#include "engine/data/unicode.h"

namespace engine::emoji {
namespace {

constexpr float size = 0.86f;  // beside the letters, whose em they would overtop

hb_font_t* openFont() {
    for (const std::filesystem::path& folder :
         {assetFolder() / "fonts", std::filesystem::path("/usr/share/fonts/truetype/noto"),
          std::filesystem::path("/usr/share/fonts/noto"), std::filesystem::path("/system/fonts")}) {
        hb_blob_t* file = hb_blob_create_from_file((folder / "NotoColorEmoji.ttf").c_str());
        // A missing file gives an empty blob and a face without glyphs, so the count tells whether
        // the font is there. Each object keeps its own hold on the one it is made from, hence the
        // early destroys.
        hb_face_t* face = hb_face_create(file, 0);
        hb_blob_destroy(file);
        hb_font_t* font = hb_face_get_glyph_count(face) > 0 ? hb_font_create(face) : nullptr;
        hb_face_destroy(face);
        if (font) return font;
    }
    logError(
        "the font Noto Color Emoji is missing: install the package fonts-noto-color-emoji. Boxes are shown instead.");
    return nullptr;
}

hb_font_t* font() {
    // A failed search is kept too, so its message is logged once.
    static hb_font_t* shared = openFont();
    return shared;
}

float em() { return size / static_cast<float>(hb_face_get_upem(hb_font_get_face(font()))); }

}  // namespace

const std::vector<Sign>& take(std::string_view& text) {
    // Shared by all calls: the next take() overwrites what the last one returned.
    static std::vector<Sign> signs;
    static hb_buffer_t* buffer = hb_buffer_create();
    signs.clear();
    std::string_view rest = text, letter = takeLetter(rest), start = letter;
    hb_codepoint_t first = 0;
    if (!font() || !hb_font_get_nominal_glyph(font(), takeUtf8(start), &first)) return signs;

    hb_buffer_clear_contents(buffer);
    hb_buffer_add_utf8(buffer, letter.data(), static_cast<int>(letter.size()), 0, -1);
    hb_buffer_guess_segment_properties(buffer);
    hb_shape(font(), buffer, nullptr, 0);
    const hb_glyph_info_t* glyphs = hb_buffer_get_glyph_infos(buffer, nullptr);
    const hb_glyph_position_t* places = hb_buffer_get_glyph_positions(buffer, nullptr);
    for (unsigned i = 0; i < hb_buffer_get_length(buffer); ++i)
        if (glyphs[i].codepoint != 0 && places[i].x_advance > 0)
            signs.push_back({glyphs[i].codepoint, static_cast<float>(places[i].x_advance) * em()});
    // If only missing or zero-width glyphs came out, the text stays as it was.
    if (!signs.empty()) text = rest;
    return signs;
}

Bitmap picture(uint32_t glyph, float pixels, float& width, float& height) {
    hb_glyph_extents_t box{};
    hb_font_get_glyph_extents(font(), glyph, &box);
    width = static_cast<float>(box.width) * em() * pixels;
    // HarfBuzz measures the height downwards from the top edge, which makes it negative.
    height = static_cast<float>(-box.height) * em() * pixels;
    hb_blob_t* png = hb_ot_color_glyph_reference_png(font(), glyph);
    unsigned length = 0;
    const char* data = hb_blob_get_data(png, &length);
    Bitmap bitmap = decodeBitmap({data, length}, static_cast<int>(std::max(width, height) * 1.42f) + 1);
    hb_blob_destroy(png);
    return bitmap;
}

}  // namespace engine::emoji
