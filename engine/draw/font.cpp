/*
 * Finds the fonts, answers for their metrics and draws letters as coverage pictures with FreeType.
 * The public functions go through faceOf(), which opens a face at its first use and falls back
 * from the wanted weight to Bold and then to a scalable font the system has. Without one they
 * still answer: glyph 0, half an em, an empty picture. rasterise() sets the size on the shared
 * face, and glyph numbers hold only for the face that gave them.
 */
#include "engine/draw/font.h"

#include <ft2build.h>
#include FT_FREETYPE_H
#include FT_GLYPH_H
#include FT_OUTLINE_H
#include FT_STROKER_H
#include FT_TRUETYPE_TABLES_H

#include <cstring>
#include <filesystem>
#include <string>
#include <unordered_map>

#include "engine/assets/assets.h"
#include "engine/core/log.h"

namespace engine::font {
namespace {

constexpr float roundThickening = 0.024f;
constexpr float fullWidth = 0.95f;

struct FontFace {
    FT_Face face = nullptr;
    float thickening = 0;  // em, all round
    float capHeight = 0.73f;
    std::unordered_map<char32_t, uint32_t> glyphs;
    std::unordered_map<uint32_t, float> advances;
};

FT_Library library() {
    static FT_Library shared = [] {
        FT_Library made = nullptr;
        FT_Init_FreeType(&made);
        return made;
    }();
    return shared;
}

// FreeType maps the file, so opening costs nothing like its size.
FT_Face openSimplified(const std::string& path) {
    auto isSimplified = [](FT_Face face) { return face->family_name && std::strstr(face->family_name, "CJK SC"); };
    FT_Face face = nullptr;
    constexpr int usualPlace = 2;
    // A collection holds several faces. The usual place is tried first; if another face is there,
    // the search starts over from 0.
    if (FT_New_Face(library(), path.c_str(), usualPlace, &face) == 0) {
        if (isSimplified(face)) return face;
        FT_Done_Face(face);
    }
    if (FT_New_Face(library(), path.c_str(), 0, &face) != 0) return nullptr;
    for (long i = 1, count = face->num_faces; i < count && !isSimplified(face); ++i) {
        FT_Face other = nullptr;
        if (FT_New_Face(library(), path.c_str(), i, &other) != 0) continue;
        // After the swap `face` is the simplified one, which ends the loop, and `other` is the one
        // to close. If none matches, face 0 stays.
        if (isSimplified(other)) std::swap(face, other);
        FT_Done_Face(other);
    }
    return face;
}

FT_Face openNoto(const char* weight) {
    std::string file = std::string("NotoSansCJK-") + weight + ".ttc";
    for (const std::string& folder : {(assetFolder() / "fonts").string(), std::string("/usr/share/fonts/opentype/noto"),
                                      std::string("/usr/share/fonts/noto-cjk"), std::string("/system/fonts")})
        if (std::error_code none; std::filesystem::exists(folder + "/" + file, none))
            if (FT_Face face = openSimplified(folder + "/" + file)) return face;
    return nullptr;
}

FT_Face openAny() {
    std::error_code failure;
    for (const char* root : {"/usr/share/fonts", "/system/fonts"})
        for (std::filesystem::recursive_directory_iterator it(root, failure), end; !failure && it != end;
             it.increment(failure)) {
            std::string ending = it->path().extension().string();
            FT_Face face = nullptr;
            if ((ending == ".ttf" || ending == ".otf" || ending == ".ttc") &&
                FT_New_Face(library(), it->path().c_str(), 0, &face) == 0) {
                // Letters are drawn at arbitrary sizes, so fonts that have only fixed bitmaps are
                // passed over.
                if (FT_IS_SCALABLE(face)) return face;
                FT_Done_Face(face);
            }
        }
    return nullptr;
}

FontFace& faceOf(Face which) {
    static FontFace faces[3];
    static bool tried[3];
    FontFace& f = faces[int(which)];
    if (tried[int(which)]) return f;
    // Set before the search, so a missing font costs one search and not one for each letter.
    tried[int(which)] = true;

    // Indexed by the number of the Face, so the order must follow that enum.
    constexpr const char* weights[]{"Bold", "Regular", "Black"};
    f.face = openNoto(weights[int(which)]);
    if (!f.face) {
        static bool told = false;
        if (!told)
            logError(
                "the font Noto Sans CJK (", weights[int(which)],
                ") is missing: install the packages fonts-noto-cjk and fonts-noto-cjk-extra. Another font is used.");
        told = true;
        f.face = openNoto("Bold");
        if (!f.face) f.face = openAny();
    }
    if (!f.face) return f;
    if (which == Face::Round) f.thickening = roundThickening;
    auto* os2 = static_cast<TT_OS2*>(FT_Get_Sfnt_Table(f.face, FT_SFNT_OS2));
    // 733 units of 1000 give 0.733; fonts without the entry keep the default of 0.73.
    if (os2 && os2->sCapHeight > 0) f.capHeight = float(os2->sCapHeight) / f.face->units_per_EM;
    return f;
}

struct StrokerHolder {
    FT_Stroker stroker = nullptr;
    StrokerHolder() { FT_Stroker_New(library(), &stroker); }
};

/// Adds the shape to what the bitmap holds; the first one sets its box.
void draw(FT_Glyph& shape, GlyphBitmap& into) {
    // On success the bitmap takes the place of the outline in `shape`, and the outline is freed;
    // the caller's FT_Done_Glyph() then frees whichever is there.
    if (FT_Glyph_To_Bitmap(&shape, FT_RENDER_MODE_NORMAL, nullptr, true) != 0) return;
    auto* drawn = reinterpret_cast<FT_BitmapGlyph>(shape);
    const FT_Bitmap& bitmap = drawn->bitmap;
    if (into.coverage.empty()) {
        into.w = int(bitmap.width), into.h = int(bitmap.rows);
        into.left = drawn->left, into.top = drawn->top;
        into.coverage.resize(size_t(into.w) * into.h);
    }
    for (int y = 0; y < int(bitmap.rows); ++y)
        for (int x = 0; x < int(bitmap.width); ++x) {
            // `top` counts upwards, rows downwards: in a box with top 32, the first row of a shape
            // with top 30 lands in row 2.
            int toX = x + drawn->left - into.left, toY = y + into.top - drawn->top;
            if (toX < 0 || toY < 0 || toX >= into.w || toY >= into.h) continue;
            uint8_t& to = into.coverage[size_t(toY) * into.w + toX];
            to = std::max(to, bitmap.buffer[y * bitmap.pitch + x]);
        }
}

}  // namespace

uint32_t glyph(Face which, char32_t character) {
    FontFace& f = faceOf(which);
    if (!f.face) return 0;
    // A character without a glyph is remembered as 0, so it isn't looked up again either.
    auto [entry, isNew] = f.glyphs.try_emplace(character, 0);
    if (isNew) entry->second = FT_Get_Char_Index(f.face, character);
    return entry->second;
}

float advance(Face which, uint32_t glyph) {
    FontFace& f = faceOf(which);
    if (!f.face) return 0.5f;
    auto [entry, isNew] = f.advances.try_emplace(glyph, 0.0f);
    if (isNew) {
        FT_Load_Glyph(f.face, glyph, FT_LOAD_NO_SCALE);
        // In Face::Round a letter of 0.556 em gets 0.556 + 2 * 0.024 = 0.604; one of 1 em stays at
        // 1.
        float em = float(f.face->glyph->metrics.horiAdvance) / f.face->units_per_EM;
        // Thickened digits and Latin letters stand as far apart as before; full-width ones keep their square.
        entry->second = em < fullWidth ? em + 2 * f.thickening : em;
    }
    return entry->second;
}

float capHeight(Face which) { return faceOf(which).capHeight; }

GlyphBitmap rasterise(Face which, uint32_t glyph, float pixels, float outline) {
    static StrokerHolder holder;
    FontFace& f = faceOf(which);
    GlyphBitmap result;
    if (!f.face) return result;
    // FreeType takes the size in 64ths of a point, and at 72 dots an inch a point is a pixel.
    FT_Set_Char_Size(f.face, 0, FT_F26Dot6(pixels * 64), 72, 72);
    if (FT_Load_Glyph(f.face, glyph, FT_LOAD_NO_HINTING | FT_LOAD_NO_BITMAP) != 0) return result;

    FT_Glyph shape = nullptr;
    if (FT_Get_Glyph(f.face->glyph, &shape) != 0) return result;
    if (f.thickening > 0 && advance(which, glyph) < fullWidth) {
        // advance() has added the thickening for both sides; moving the letter right by one share
        // centres it in the wider space.
        FT_Vector aside{FT_Pos(f.thickening * pixels * 64), 0};
        FT_Glyph_Transform(shape, nullptr, &aside);
    }
    float thickness = f.thickening + outline;
    FT_Glyph band = nullptr;  // the whole stroke: covers what thick borders leave open where they cross themselves
    if (thickness > 0 && shape->format == FT_GLYPH_FORMAT_OUTLINE) {
        FT_Stroker_Set(holder.stroker, FT_Fixed(thickness * pixels * 64), FT_STROKER_LINECAP_ROUND,
                       FT_STROKER_LINEJOIN_ROUND, 0);
        if (outline > 0) {
            // Stroking without destroying leaves `shape` alone and puts a new glyph into `band`.
            // After a failure `band` would still be `shape` and be freed twice, hence the null.
            band = shape;
            if (FT_Glyph_Stroke(&band, holder.stroker, false) != 0) band = nullptr;
        }
        // Replaces `shape` by its outer border and frees the original, so the band has to be made
        // before.
        FT_Glyph_StrokeBorder(&shape, holder.stroker, false, true);
    }
    draw(shape, result);
    if (band) {
        draw(band, result);
        FT_Done_Glyph(band);
    }
    FT_Done_Glyph(shape);
    return result;
}

}  // namespace engine::font
