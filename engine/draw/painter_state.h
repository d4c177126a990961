#pragma once
#include <array>
#include <span>
#include <unordered_map>
#include <vector>

#include "engine/draw/atlas.h"
#include "engine/draw/batch.h"
#include "engine/draw/drawn_texts.h"
#include "engine/draw/painter.h"
#include "engine/draw/text_layout.h"
#include "engine/draw/triangulate.h"

namespace engine {

/// A size that went out of hand, infinite or no number, isn't drawn: it could stop the app.
template <class... Numbers>
bool finite(Numbers... all) {
    return std::isfinite((all + ...));
}
inline bool drawable(Rect box) { return box.w > 0 && box.h > 0 && finite(box.x, box.y, box.w, box.h); }
inline bool drawable(std::span<const Vec2> points) {
    return std::ranges::all_of(points, [](Vec2 p) { return finite(p.x, p.y); });
}

/// What stands behind the Painter: transforms, clips, the atlas and the batch.
struct Painter::State {
    State();

    // --- set by the renderer ---
    void beginFrame(int pixelWidth, int pixelHeight);
    /// Everything until the next call is seen through `toClip`, inside `box`.
    void beginSurface(const Matrix& toClip, PixelBox box, bool depthTest);

    // --- place and colour ---
    void place(const Affine& world);
    FlatVertex vertex(Vec2 p, uint32_t color, uint16_t u = Atlas::white, uint16_t v = Atlas::white) const {
        return {x * p.x + y * p.y + origin, u, v, color};
    }
    /// With tint and alpha applied, premultiplied, 8 bits each.
    uint32_t packed(Color color) const;

    std::vector<Affine> stack;
    Matrix toClip;
    Vec4 x, y, origin;                    ///< local axes in clip space
    Vec2 pixel{1, 1};                     ///< size of a screen pixel along the local axes
    float restPixel = 1;                  ///< the same before any object's transform
    float halfWidth = 1, halfHeight = 1;  ///< of the drawable, in pixels
    std::vector<Color> tints;
    std::vector<float> alphas;
    Color tint;

    struct Clip {
        PixelBox box;
        bool marked;
    };
    std::vector<Clip> clips;

    // --- textures ---
    void useWhite();
    void usePage(int page) { batch.state.texture = atlas.texture(page); }
    Atlas atlas;
    Batch batch;

    // --- soft triangles: a shape is collected in `soft` and `triangles`, then painted ---
    struct Soft {
        Vec2 p;
        float cover, u = Atlas::white, v = Atlas::white;
    };
    std::vector<Soft> soft;
    std::vector<uint32_t> triangles;
    uint32_t corner(Vec2 p, float cover) {
        soft.push_back({p, cover});
        return uint32_t(soft.size() - 1);
    }
    void triangle(uint32_t a, uint32_t b, uint32_t c) { triangles.insert(triangles.end(), {a, b, c}); }
    /// Collects the counter-clockwise `outline`, seen whole from `eye` (or from its first corner), with a soft edge.
    void loop(const Vec2* eye, const Paint& paint);
    /// Collects an ellipse, or a box of which some corners are round: lower left, lower right, upper left, upper right.
    /// False if it isn't of the kind that is drawn from textures.
    bool softBox(Rect box, Vec2 radii, const Paint& paint, std::array<bool, 4> round = {true, true, true, true});
    bool isLarge = false, textured = false;  ///< the collected shape
    /// The soft edge alone: for each point an inner and an outer corner.
    void fringe(std::span<const Vec2> points, Vec2 inset);
    void paint(const Paint& paint);
    bool isOutOfSight() const;  ///< the collected shape
    /// The collected shape cut from a live texture lying over `box`.
    void paintTexture(uint32_t texture, Rect box, Color tint);
    void fill(Loops& loops, const Paint& paint);

    // --- bands: cross-sections one after another ---
    void section(Vec2 left, Vec2 leftNormal, Vec2 right, Vec2 rightNormal, float cover = 1);
    void cap(Vec2 end, Vec2 outwards, float half, bool first, float cover);
    bool bandOpen = false;

    std::vector<Vec2> outline, dash;     ///< scratch of the shape functions
    int roundSteps(float radius) const;  ///< pieces of a full circle
    void boxOutline(Rect box, Corners corners);

    // --- soft pieces and letters in the atlas ---
    const AtlasSpot& shadowCorner(float cornerShare, Vec2 halfSize);
    const AtlasSpot& disc();
    struct Letter {
        AtlasSpot spot;
        float left = 0, top = 0, w = 0, h = 0;  ///< pixels
    };
    const Letter& letter(const TextGlyph& glyph, float pixels, float outline);
    void drawLetter(const TextGlyph& glyph, Vec2 at, float outline, uint32_t color);

    std::unordered_map<uint64_t, Letter> letters;
    std::unordered_map<int, AtlasSpot> shadows;
    AtlasSpot discSpot;
    TextLayout layout;
    std::unique_ptr<DrawnTexts> drawnTexts;  ///< only when asked for
    void keepText(std::string_view text, Vec2 at, const TextStyle& style);

    struct Filling {
        std::vector<Vec2> points;
        std::vector<uint32_t> ends, triangles;
    };
    std::unordered_map<uint64_t, Filling> fillings;  ///< by the path's points
    Loops loops;
};

}  // namespace engine
