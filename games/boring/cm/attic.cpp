/*
 * Paints the attic, the chalk lines and the ghosts from the state of the hunt, without changing
 * any of it. The room is built from back to front: wall planks, floor, window, roof and posts,
 * lumber, then the strip below the borders with its candles. The chalk and the ghosts have
 * functions of their own, which read progress such as a line's remaining time or how far a ghost
 * is caught, and turn it into width, colour and size.
 */
#include "games/boring/cm/attic.h"

#include "engine/scene/camera.h"
#include "engine/scene/ease.h"
#include "platform/look/pieces.h"
#include "platform/look/scenery.h"

namespace Tovani::Game::Boring::CM {

using namespace engine;

namespace {

void drawWindow(Painter& p, const look::Palette& c, Color beam) {
    constexpr Vec2 at{0.2f, 2.1f};
    // The shaft of moonlight comes first so that the window covers its upper end; it fades from a
    // tenth to a fiftieth on its way down.
    p.polygon({at + Vec2{-0.85f, 0.3f}, at + Vec2{0.9f, -0.2f}, {0.5f, -4.5f}, {-3, -4.5f}},
              Paint::linear(at, white.alpha(0.1f), {-1, -4.5f}, white.alpha(0.02f)));
    p.circle(at, 0.95f, Paint::linear(at + Vec2{0, 1}, c.sky, at - Vec2{0, 1}, mix(c.sky, c.field, 0.4f)));
    p.picture("crescent-moon", at + Vec2{0.38f, 0.38f}, 0.55f);
    for (int i = 0; i < 3; ++i)
        p.sparkle(at + Vec2{-0.5f, 0.3f}.rotated(85.0f * i), 0.08f + 0.03f * look::sway(2, i), look::paper);
    // The crossbars and the frame follow the moon and stars, so they lie in front of them and the
    // ring hides the edge of the pane.
    p.line(at - Vec2{0.95f, 0}, at + Vec2{0.95f, 0}, 0.08f, beam);
    p.line(at - Vec2{0, 0.95f}, at + Vec2{0, 0.95f}, 0.08f, beam);
    p.ring(at, 1, 0.18f, beam);
}

void drawLumber(Painter& p, const look::Palette& c) {
    const Color dim = white.alpha(0.5f), trunk = mix(c.deep, c.main, 0.3f);
    p.picture("spider-web", Vec2{-2.3f, 1.7f}, 1.3f, white.alpha(0.25f));
    p.picture("package", Vec2{-2.4f, -3.25f}, 1.3f, dim);
    p.picture("books", Vec2{-2.35f, -2.4f}, 0.8f, dim);
    p.picture("guitar", Vec2{-1.45f, -3.2f}, 1.3f, dim);
    look::lipBox(p, {1.35f, -3.75f, 1.6f, 0.95f}, 0.22f, mix(trunk, c.field, 0.1f), trunk, c.deep, 0.08f);
    p.rect({1.35f, -3.2f, 1.6f, 0.06f}, c.deep);
    p.roundBox({2.04f, -3.36f, 0.22f, 0.3f}, 0.06f, mix(trunk, c.pop, 0.45f));
}

void drawCandles(Painter& p, const look::Palette& c, int ghosts) {
    for (int i = 0; i < Hunt::mostEnemys; ++i) {
        const Vec2 foot{0.62f * (i - 2), -5.3f}, wick = foot + Vec2{0, 0.46f};
        // One candle goes out for each ghost, starting from the right: with 2 ghosts the last two
        // are dark, and with none all of them burn.
        const bool lit = i < Hunt::mostEnemys - ghosts;
        if (lit) p.glow(wick, {0.6f, 0.6f}, c.pop.alpha(0.45f));
        p.roundBox({foot.x - 0.11f, foot.y, 0.22f, 0.4f}, 0.06f, lit ? look::paper : c.sky);
        p.roundBox({foot.x - 0.21f, foot.y - 0.05f, 0.42f, 0.1f}, 0.05f, c.main);
        if (lit) p.ellipse(wick + Vec2{0.015f * look::sway(9, i), 0.08f}, {0.075f, 0.13f}, c.pop);
    }
}

}  // namespace

void drawAttic(Painter& p, const look::Palette& c, int ghosts) {
    const Rect seen = Camera::main()->visible();
    constexpr float floor = -3.5f;
    const Color beam = mix(c.deep, c.main, 0.17f);
    for (int i = 0; i < 8; ++i) {
        const Rect plank{seen.x + 0.8f * i, floor, 0.8f, seen.top() - floor};
        const float shade = i % 2 ? 0.04f : 0;
        p.rect(plank, Paint::vertical(plank, mix(c.deep, c.sky, 0.5f + shade), mix(c.deep, c.sky, 0.2f + shade)));
    }
    p.rect({seen.x, seen.y, seen.w, floor - seen.y}, beam);
    // Joints lie 0.8 apart at the wall and 1.1 apart at the lower border, so the boards fan out
    // and the floor seems to come forward.
    for (int i = -4; i <= 4; ++i) p.line({0.8f * i, floor}, {1.1f * i, borders.y}, 0.03f, c.deep);
    drawWindow(p, c, beam);
    // The two sides mirror each other about x = 0: a dark slope above the rafter that climbs to
    // the ridge at 6.2, and a post standing at the border.
    for (float side : {-1.0f, 1.0f}) {
        p.polygon({{side * 3.3f, 2.6f}, {0, 6.2f}, {0, seen.top() + 1}, {side * 3.3f, seen.top() + 1}}, c.deep);
        p.line({side * 3.3f, 2.6f}, {0, 6.2f}, 0.34f, beam);
        p.rect({side * 3.12f - 0.17f, borders.y, 0.34f, borders.h}, mix(beam, c.field, 0.08f));
    }
    look::lipBox(p, {-3.3f, borders.top() + 0.08f, 6.6f, 0.24f}, 0.05f, mix(beam, c.field, 0.2f), beam, c.deep, 0.08f);
    drawLumber(p, c);
    // Covers whatever reaches below the borders, floor joints included, so it has to come after
    // the room and before the candles that stand on it.
    p.rect({seen.x, seen.y, seen.w, borders.y - seen.y}, c.deep);
    p.rect({seen.x, borders.y - 0.12f, seen.w, 0.12f}, mix(beam, c.field, 0.2f));
    drawCandles(p, c, ghosts);
}

void drawChalk(Painter& p, const look::Palette& c, const Creator& creator) {
    for (const Maker& line : creator.lines) {
        // A line needs two points to have a length; a single one shows merely as the sparkle at
        // the tip.
        if (line.points.size() < 2) continue;
        const bool next = &line == &creator.lines.front();
        // The front line is the next to go and fades over its last 0.6 seconds: with 0.3 left the
        // share is 0.5, which halves the glow and thins the core from 0.09 to 0.065. The others
        // are drawn at full strength.
        const float left = next ? clamp01((Creator::timeToDestroy - creator.time) / 0.6f) : 1;
        p.line(line.points, 0.24f, c.pop.alpha(0.2f * left));
        p.line(line.points, 0.04f + 0.05f * left, mix(c.pop, white, 0.5f).alpha(0.3f + 0.7f * left));
    }
    // The last line is looked at only while drawing, so a creator in that state must hold at least
    // one line.
    if (creator.drawing && !creator.lines.back().points.empty())
        p.sparkle(creator.lines.back().points.back(), 0.26f + 0.06f * look::sway(20), white);
}

void drawGhost(Painter& p, const look::Palette& c, const MonsterMovement& ghost, float ahead) {
    const Color sheets[]{white, mix(c.field, white, 0.35f), mix(c.sky, white, 0.65f), mix(c.pop, white, 0.5f)};
    // The kind is used directly as an index into four colours, so it must lie between 0 and 3.
    // Past the turning time the main colour replaces it, whatever the kind.
    const Color sheet = ghost.time > MonsterMovement::timeToTurn ? c.main : sheets[ghost.kind];
    const bool held = ghost.time > 0.1f;
    const float caught = ghost.time / MonsterMovement::timeToDestroy;
    // The ghost pops in with a slight overshoot during its first 0.3 seconds. Cubing the caught
    // share keeps the shrinking late: half caught it is still about 1.02, fully caught 0.63.
    const float size = ease::outBack(clamp01(ghost.age / 0.3f)) * (1.08f - 0.45f * caught * caught * caught);
    // The place is carried on by `ahead` along the velocity for the picture alone; the ghost
    // itself is not moved.
    const Vec2 at = ghost.at + ghost.velocity * ahead;
    p.glow(at, {0.8f, 0.8f}, (held ? c.pop : sheet).alpha(0.25f + 0.4f * caught));
    // The arc grows from the top as the catch goes on: at a quarter it spans 0 to 90 degrees, at
    // the end the full circle.
    if (held) p.arc(at, 0.54f, 0.06f, 90 - 360 * caught, 90, c.main);
    p.push(at + Vec2{held ? 0.03f * look::sway(55) : 0, 0}, -9 * ghost.velocity.x, {size, size});
    const Paint cloth = Paint::linear({0.2f, 0.3f}, sheet, {-0.3f, -0.5f}, mix(sheet, c.sky, 0.35f));
    for (float side : {-1.0f, 1.0f}) {
        p.ellipse({side * 0.36f, (held ? 0.1f : -0.05f) + 0.03f * look::sway(6, ghost.kind)}, {0.1f, 0.07f}, cloth);
        // Ears, horns and the tuft mark kinds 1, 2 and 3, while kind 0 has none. They are drawn
        // before the body, which hides where they join it.
        if (ghost.kind == 1) p.circle({side * 0.2f, 0.33f}, 0.1f, cloth);
        if (ghost.kind == 2) p.polygon({{side * 0.08f, 0.34f}, {side * 0.28f, 0.2f}, {side * 0.27f, 0.5f}}, c.main);
    }
    if (ghost.kind == 3) p.line({0, 0.36f}, {0.08f, 0.48f}, 0.09f, cloth);
    p.roundBox({-0.33f, -0.26f, 0.66f, 0.64f}, {0.33f, 0.33f, 0, 0}, cloth);
    for (int i = 0; i < 3; ++i)
        p.circle({0.22f * (i - 1), -0.25f + 0.025f * look::sway(7, i + ghost.kind)}, 0.11f, cloth);
    // Eyes and cheeks shift a little along the velocity, so the ghost looks where it is going.
    const Vec2 gaze = ghost.velocity * 0.04f;
    for (float side : {-1.0f, 1.0f}) {
        p.ellipse(gaze + Vec2{side * 0.12f, 0.1f}, {0.05f, held ? 0.09f : 0.07f}, c.deep);
        p.ellipse(gaze + Vec2{side * 0.21f, -0.02f}, {0.055f, 0.035f}, c.main.alpha(0.45f));
    }
    // A held ghost opens its mouth in a round; a free one smiles with the lower half of a disc.
    if (held) p.ellipse({0, -0.1f}, {0.055f, 0.075f}, c.deep);
    else p.pie(gaze - Vec2{0, 0.03f}, 0.075f, 180, 360, c.deep);
    p.pop();
}

}  // namespace Tovani::Game::Boring::CM
