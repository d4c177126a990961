/*
 * Paints the canyon and the pieces of a level on it. Backdrop and cliff are laid out in screen
 * units, while the level's shapes are multiplied by `unit` to get there. Colours come mostly from
 * the palette that is passed in. The pouch has a back and a front with the same transform, so that
 * a ball drawn between them seems to drop inside.
 */
#include "games/brain/ms/canyon.h"

#include "platform/kit/painting.h"
#include "platform/kit/scenery/far_bird.h"
#include "platform/look/scenery.h"

namespace Tovani::Game::Brain::MS {

using namespace engine;

namespace {

constexpr float groundLine = -672;

void drawEagles(Painter& p, Color color) {
    for (int i = 0; i < 3; ++i) {
        // The index goes into `sway` too, which sets the birds apart. Higher ones are smaller, 36,
        // 29 and 22, and so look farther off.
        const Vec2 at{-120 + 170 * look::sway(0.21f, i), 380 + 55.0f * i + 24 * look::sway(0.4f, i)};
        drawFarBird(p, at, 36 - 7.0f * i, look::sway(3, i), color);
    }
}

void drawCliff(Painter& p, Rect cliff, const look::Palette& palette) {
    p.rect(cliff, Paint::vertical(cliff, palette.shaded(), mix(palette.deep, palette.main, 0.25f)));
    for (int i = 0; i < 14; ++i)
        p.roundBox(Rect::centred(look::scatter(i, cliff.grown(-50)), {70 + look::scatter(i, 110, 2), 22}), 11,
                   palette.main.alpha(0.3f));
    // The mounds stand 135 apart and reach 96 to either side, so they overlap into one uneven
    // edge.
    for (int i = 0; i < 9; ++i)
        p.ellipse({cliff.x + 135.0f * i, cliff.top()}, {96, 16 + look::scatter(i, 16)},
                  mix(palette.main, look::sun, 0.4f));
    for (float side : {-1.0f, 1.0f}) {
        // The origin is a lower corner and x is mirrored on the right, so both thickets grow
        // inwards from the same picture. This takes the cliff to be centred on x = 0.
        p.push({side * cliff.w / 2, cliff.y}, 0, {-side, 1});
        const float size = side < 0 ? 330 : 270;
        p.picture("thicket", Rect{-4, -4, size, size});
        p.pop();
    }
}

/// Its depth shows as from an eye above the middle of the picture.
void drawSolid(Painter& p, const RoundShape& shape, float unit, Color front, Color side) {
    auto outline = shape.outline();
    for (Vec2& point : outline) point = (point + shape.at) * unit;
    // The side leans towards the middle: a shape 400 units to the right gets a shift of -14 across
    // and 18 up.
    const Vec2 depth{-shape.at.x * unit * 0.035f, 18};
    // The far copy goes first, then the one half way, which fills the gap between it and the
    // front.
    for (float share : {1.0f, 0.5f}) {
        p.push(depth * share);
        p.polygon(outline, side);
        p.pop();
    }
    // The heights are taken from the finished outline, so the shading also fits a tilted shape.
    const auto [low, high] = std::ranges::minmax(outline, {}, &Vec2::y);
    p.polygon(outline, Paint::linear({0, high.y}, front, {0, low.y}, mix(front, look::shaded(front), 0.75f)));
}

void drawStrata(Painter& p, const RoundShape& rock, float unit, Color color) {
    // The strips are laid out in an upright rectangle, which a tilted or round rock wouldn't fill.
    // A face 130 high has room for just one.
    if (rock.kind != RoundShape::box || rock.degrees() != 0 || rock.size.y * unit < 130) return;
    const Rect face = Rect::centred(rock.at * unit, rock.size * unit);
    // The first strip lies 70 below the top, the others 84 apart, ending 50 above the foot. Even
    // ones start from the right edge, odd ones from the left.
    for (int i = 0; 70 + 84 * i < face.h - 50; ++i) {
        const float length = face.w * (0.3f + look::scatter(i, 0.3f));
        p.roundBox({i % 2 ? face.x + 12 : face.right() - 12 - length, face.top() - 70 - 84.0f * i, length, 14}, 7,
                   color);
    }
}

}  // namespace

void drawCanyon(Painter& p, Rect screen, const look::Palette& palette) {
    const Rect land{screen.x, groundLine - 40, screen.w, screen.w};
    const Color glare = mix(palette.sky, look::sunLight, 0.35f), noon = mix(palette.sky, palette.pop, 0.4f);
    const Rect low{land.x, land.y, land.w, 960}, high{low.x, low.top(), low.w, screen.top() - low.top()};
    // `noon` ends this part and begins the sky above it, so the join at -712 + 960 = 248 doesn't
    // show.
    p.rect(low.grown(1), Paint::linear({0, low.top()}, noon, {0, -240}, glare));
    look::drawSky(p, high,
                  {.above = mix(palette.sky, palette.pop, 0.7f),
                   .below = noon,
                   .light = {290, 470},
                   .reach = 300,
                   .sun = 104,
                   .sunColor = mix(look::sunLight, white, 0.7f)},
                  {{{-330, 600}, 340, 0.85f}, {{400, 390}, 280, 0.85f}, {{-40, 110}, 220, 0.55f}});
    drawEagles(p, palette.deep.alpha(0.55f));
    // Static, so the painting is set up on the first call and kept for later frames.
    static const Painting buttes("canyon");
    buttes.draw(p, land);
    // Comes last, as it covers whatever of the backdrop reaches below the land.
    drawCliff(p, {screen.x, screen.y, screen.w, land.y - screen.y}, palette);
}

void drawRocks(Painter& p, const LevelMap& map, float unit, const look::Palette& palette) {
    for (const FindPath& path : map.paths)
        for (std::size_t i = 0; i + !path.loop < path.ListPoint.size(); ++i) {
            const Vec2 from = path.ListPoint[i] * unit, to = path.ListPoint[(i + 1) % path.ListPoint.size()] * unit;
            p.line(from, to, 7, palette.deep.alpha(0.6f));
            p.circle(from, 11, palette.deep), p.circle(to, 11, palette.deep);
        }
    const Color stone = mix(palette.main, palette.deep, 0.62f);
    for (const RoundShape& wall : map.walls) {
        drawSolid(p, wall, unit, stone, mix(palette.main, look::sun, 0.3f));
        drawStrata(p, wall, unit, palette.main.alpha(0.5f));
    }
    for (const PlatformMove& platform : map.platforms) {
        drawSolid(p, platform.shape, unit, mix(look::ink, palette.pop, 0.25f), palette.pop);
        // A mirrored platform has its y axis turned over, which moves the lamps from 3 above its
        // middle to 3 below.
        p.push(platform.shape.at * unit, platform.shape.degrees(), {1, platform.mirrored ? -1.0f : 1.0f});
        for (float x : {-0.3f, 0.0f, 0.3f}) p.circle({x * platform.shape.size.x * unit, 3}, 8, look::sunLight);
        p.pop();
    }
}

void drawTouchArea(Painter& p, const LevelMap& map, float unit, const look::Palette& palette, float glow) {
    const Rect box = Rect::centred(map.touchArea.centre() * unit, map.touchArea.size() * unit);
    p.roundBox(box, 36, mix(white.alpha(0.5f), look::sunLight.alpha(0.7f), glow));
    p.dashedBox(box, 36, 10, 26, mix(palette.pop, palette.deep, 0.3f));
}

void drawBall(Painter& p, Vec2 at, float radius, float degrees, const look::Palette& palette) {
    p.glow(at, Vec2{2.2f, 2.2f} * radius, white);
    p.circle(at, radius,
             Paint::radial(at + Vec2{0.36f, 0.5f} * radius, radius * 1.6f, look::lit(look::berry),
                           mix(look::berry, palette.deep, 0.4f)));
    // The seams are drawn for a radius of 30 and scaled, so 15 halves them. Only they turn with
    // the ball; the shading above was painted before the turn, so its light stays at the upper
    // right.
    p.push(at, degrees, Vec2{radius, radius} / 30);
    p.line({-19, 0}, {19, 0}, 4, look::paper);
    for (float x : {-10.0f, 0.0f, 10.0f}) p.line({x, -7}, {x, 7}, 4, look::paper);
    p.pop();
}

void drawPouchBack(Painter& p, const BoxControl& box, float unit, float open, const look::Palette& palette) {
    // The pouch is drawn for 120 screen units to a size of 1: size 1.5 at a unit of 80 gives scale
    // 1 again.
    p.push(box.foot * unit, 0, Vec2{1, 1} * (box.size * unit / 120));
    p.glow({}, {150, 24}, palette.deep.alpha(0.4f));
    p.ellipse({0, 142}, {106, 12 + 20 * open}, look::lit(palette.pop));
    // The dark mouth shrinks from a half height of 23 to 1 as `open` falls to 0, while the rim
    // around it goes from 32 to 12.
    p.ellipse({0, 140}, {88, 22 * open + 1}, mix(palette.pop, palette.deep, 0.75f));
    p.pop();
}

void drawPouchFront(Painter& p, const BoxControl& box, float unit, int level, const look::Palette& palette) {
    // Static, so the two outlines are parsed once. The hem follows the bag's upper edge and hides
    // it under a wide stroke.
    static const Path bag = Path::svg("M-104-142Q0-104 104-142C116-60 108 0 56 0H-56C-108 0-116-60-104-142Z"),
                      hem = Path::svg("M-99-141Q0-106 99-141");
    p.push(box.foot * unit, 0, Vec2{1, 1} * (box.size * unit / 120));
    p.fill(bag, Paint::linear({60, 140}, palette.pop, {-30, -30}, look::shaded(palette.pop)));
    p.stroke(hem, 20, look::lit(palette.pop));
    p.text(concat(level), {0, 58}, look::round(64, white));
    p.pop();
}

}  // namespace Tovani::Game::Brain::MS
