#include "games/brain/ms/canyon.h"

#include "platform/look/scenery.h"

namespace Tovani::Game::Brain::MS {

using namespace engine;

namespace {

constexpr float groundLine = -672, horizon = groundLine + 56;

void drawMesa(Painter& p, float x, float width, float height, Color color) {
    const float half = width / 2, top = horizon + height, waist = horizon + height * 0.42f;
    const Vec2 corners[]{{x - half * 2, horizon - 30},
                         {x + half * 2, horizon - 30},
                         {x + half * 1.12f, waist},
                         {x + half, top},
                         {x - half, top},
                         {x - half * 1.12f, waist}};
    p.fill(Path::rounded(corners, 26), color);
}

/// Its depth shows as from an eye above the middle of the picture.
void drawSolid(Painter& p, const RoundShape& shape, float unit, Color front, Color side) {
    auto outline = shape.outline();
    for (Vec2& point : outline) point = (point + shape.at) * unit;
    const Vec2 depth{-shape.at.x * unit * 0.035f, 18};
    for (float share : {1.0f, 0.5f}) {
        p.push(depth * share);
        p.polygon(outline, side);
        p.pop();
    }
    const auto [low, high] = std::ranges::minmax(outline, {}, &Vec2::y);
    p.polygon(outline, Paint::linear({0, high.y}, front, {0, low.y}, mix(front, look::shaded(front), 0.75f)));
}

void drawStrata(Painter& p, const RoundShape& rock, float unit, Color color) {
    if (rock.kind != RoundShape::box || rock.degrees() != 0 || rock.size.y * unit < 130) return;
    const Rect face = Rect::centred(rock.at * unit, rock.size * unit);
    for (int i = 0; 70 + 84 * i < face.h - 50; ++i) {
        const float length = face.w * (0.3f + look::scatter(i, 0.3f));
        p.roundBox({i % 2 ? face.x + 12 : face.right() - 12 - length, face.top() - 70 - 84.0f * i, length, 14}, 7,
                   color);
    }
}

}  // namespace

void drawCanyon(Painter& p, Rect screen, const look::Palette& palette) {
    const Rect sky{screen.x, horizon, screen.w, screen.top() - horizon};
    look::drawSky(p, sky,
                  {.above = mix(palette.sky, palette.pop, 0.3f),
                   .below = palette.sky,
                   .light = {330, 480},
                   .reach = 380,
                   .sun = 84},
                  {{{-330, 520}, 260, 0.7f}, {{360, 190}, 190, 0.6f}, {{-60, screen.top() - 420}, 130, 0.5f}});
    const Color far = mix(palette.sky, palette.main, 0.13f), near = mix(palette.sky, palette.main, 0.26f);
    drawMesa(p, -380, 250, 640, far), drawMesa(p, 60, 110, 470, far), drawMesa(p, 450, 220, 560, far);
    drawMesa(p, -520, 170, 360, near), drawMesa(p, -140, 200, 250, near), drawMesa(p, 300, 120, 320, near);
    p.rect({screen.x, groundLine - 40, screen.w, horizon - groundLine + 40}, mix(palette.field, look::sunLight, 0.25f));
    const Rect cliff{screen.x, screen.y, screen.w, groundLine - 40 - screen.y};
    p.rect(cliff, Paint::vertical(cliff, palette.lit(), palette.main));
    for (int i = 0; i < 12; ++i)
        p.roundBox(Rect::centred(look::scatter(i, cliff.grown(-40)), {70 + look::scatter(i, 110, 2), 16}), 8,
                   palette.shaded().alpha(0.2f));
    p.ellipse({-430, screen.y}, {330, 96}, palette.shaded());
    p.ellipse({470, screen.y}, {280, 70}, palette.shaded());
    p.picture("cactus", {-420, screen.y + 160}, 190);
    p.picture("rock", {-280, screen.y + 96}, 84);
    p.picture("cactus", {440, screen.y + 116}, 130);
}

void drawRocks(Painter& p, const LevelMap& map, float unit, const look::Palette& palette) {
    for (const FindPath& path : map.paths)
        for (std::size_t i = 0; i + !path.loop < path.ListPoint.size(); ++i) {
            const Vec2 from = path.ListPoint[i] * unit, to = path.ListPoint[(i + 1) % path.ListPoint.size()] * unit;
            p.line(from, to, 7, mix(palette.field, palette.main, 0.5f));
            p.circle(from, 11, palette.main), p.circle(to, 11, palette.main);
        }
    const Color stone = mix(palette.main, look::sunLip, 0.15f);
    for (const RoundShape& wall : map.walls) {
        drawSolid(p, wall, unit, stone, mix(palette.lit(), look::sunLight, 0.3f));
        drawStrata(p, wall, unit, palette.shaded().alpha(0.3f));
    }
    for (const PlatformMove& platform : map.platforms) {
        drawSolid(p, platform.shape, unit, mix(palette.deep, palette.main, 0.2f), palette.main);
        p.push(platform.shape.at * unit, platform.shape.degrees(), {1, platform.mirrored ? -1.0f : 1.0f});
        for (float x : {-0.3f, 0.0f, 0.3f}) p.circle({x * platform.shape.size.x * unit, 3}, 8, look::sunLight);
        p.pop();
    }
}

void drawTouchArea(Painter& p, const LevelMap& map, float unit, const look::Palette& palette, float glow) {
    const Rect box = Rect::centred(map.touchArea.centre() * unit, map.touchArea.size() * unit);
    p.roundBox(box, 36, mix(white.alpha(0.5f), look::sunLight.alpha(0.7f), glow));
    p.dashedBox(box, 36, 8, 26, palette.pop);
}

void drawBall(Painter& p, Vec2 at, float radius, float degrees, const look::Palette& palette) {
    p.circle(at, radius,
             Paint::radial(at + Vec2{0.36f, 0.5f} * radius, radius * 1.6f, look::lit(look::berry),
                           mix(look::berry, palette.deep, 0.4f)));
    p.push(at, degrees, Vec2{radius, radius} / 30);
    p.line({-19, 0}, {19, 0}, 4, look::paper);
    for (float x : {-10.0f, 0.0f, 10.0f}) p.line({x, -7}, {x, 7}, 4, look::paper);
    p.pop();
}

void drawPouchBack(Painter& p, const BoxControl& box, float unit, float open, const look::Palette& palette) {
    p.push(box.foot * unit, 0, Vec2{1, 1} * (box.size * unit / 120));
    p.glow({}, {150, 24}, palette.deep.alpha(0.4f));
    p.ellipse({0, 142}, {106, 12 + 20 * open}, look::lit(palette.pop));
    p.ellipse({0, 140}, {88, 22 * open + 1}, mix(palette.pop, palette.deep, 0.75f));
    p.pop();
}

void drawPouchFront(Painter& p, const BoxControl& box, float unit, int level, const look::Palette& palette) {
    static const Path bag = Path::svg("M-104-142Q0-104 104-142C116-60 108 0 56 0H-56C-108 0-116-60-104-142Z"),
                      hem = Path::svg("M-99-141Q0-106 99-141");
    p.push(box.foot * unit, 0, Vec2{1, 1} * (box.size * unit / 120));
    p.fill(bag, Paint::linear({60, 140}, palette.pop, {-30, -30}, look::shaded(palette.pop)));
    p.stroke(hem, 20, look::lit(palette.pop));
    p.text(concat(level), {0, 58}, look::round(64, white));
    p.pop();
}

}  // namespace Tovani::Game::Brain::MS
