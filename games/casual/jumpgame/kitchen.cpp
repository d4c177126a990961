/*
 * Paints the scene behind the row of blocks, and the two kinds of block themselves, from plain
 * shapes and named pictures. drawKitchen works from back to front and hands the window, shelves,
 * rack and lamps to the helpers, each placed by one anchor point. Nothing is stored between
 * frames: movement comes from the clock, from sway and from the distance travelled, and the season
 * from `heat`. The y axis points up, so a Rect starts at its lower edge.
 */
#include "games/casual/jumpgame/kitchen.h"

#include "platform/kit/scenery/parallax.h"
#include "platform/look/scenery.h"

namespace Tovani::Game::Casual::JumpGame {

using namespace engine;

namespace {

// Blends two seasons by `heat`: at 0 there are falling flakes and a white bank on the sill, at 1 a
// raised sun and a leafy bank. Values between show both, half faded.
void drawWindow(Painter& p, Vec2 at, const look::Palette& c, float heat) {
    const Rect pane = Rect::centred(at, {400, 440});
    p.roundBox(pane.grown(22), {220, 220, 30, 30}, white);
    p.roundBox(pane, {200, 200, 14, 14},
               Paint::vertical(pane, mix(mix(c.field, c.main, 0.4f), c.pop, heat), mix(c.sky, look::paper, heat)));
    p.picture("sun", at + Vec2{84, 40 + 60 * heat}, 150, white.alpha(heat));
    for (int i = 0; i < 9; ++i) {
        // Each flake starts at its own offset and wraps after 300 units, so it moves from 120
        // above the window's middle to 180 below it. The pane reaches 220 either way, which keeps
        // flakes inside it.
        const float fallen = look::wrapped(look::scatter(i, 300, 1) + static_cast<float>(Time::now) * 50, 300);
        p.circle({pane.x + 40 + look::scatter(i, 320), at.y + 120 - fallen}, 9, white.alpha(1 - heat));
    }
    p.roundBox({pane.x, pane.y, pane.w, 70}, {60, 30, 14, 14}, mix(white, mix(look::leaf, white, 0.35f), heat));
    p.rect({at.x - 7, pane.y, 14, pane.h}, white);
    p.rect({pane.x, at.y - 20, pane.w, 14}, white);
    look::lipBox(p, {pane.x - 56, pane.y - 36, pane.w + 112, 32}, 16, white, white, c.field, 12);
    p.picture("potted-plant", Vec2{pane.x + 50, pane.y + 56}, 140);
}

void drawShelves(Painter& p, Vec2 at, const look::Palette& c) {
    const Color wood = mix(look::sand, c.pop, 0.35f);
    const char* const goods[2][3]{{"teapot", "honey-pot", "cheese-wedge"}, {"ice-cream", "custard", "cooking"}};
    for (int row = 0; row < 2; ++row) {
        // Row 0 is the upper board, 90 above the anchor and 30 to the left; row 1 is 140 below it
        // and 30 to the right. The goods are drawn before their board, which then covers their
        // feet.
        const Vec2 board = at + Vec2{row * 60.0f - 30, 90 - row * 230.0f};
        for (int i = 0; i < 3; ++i)
            p.picture(goods[row][i], board + Vec2{(i - 1) * 136.0f, 68}, 118, white.alpha(0.8f));
        look::lipBox(p, Rect::centred(board, {450, 26}), 13, look::lit(wood), wood, mix(wood, c.deep, 0.2f), 10);
    }
}

// Pans, a ladle and a lid on a rail, which swing a little.
void drawRack(Painter& p, Vec2 at, const look::Palette& c) {
    const Color metal = mix(c.field, c.main, 0.45f), copper = mix(c.pop, white, 0.25f);
    p.line(at - Vec2{230, 0}, at + Vec2{230, 0}, 16, mix(c.main, c.deep, 0.25f));
    for (int i = 0; i < 4; ++i) {
        // The origin moves to the hook, so each utensil turns about the rail and not about its own
        // middle. The hooks are at -186, -62, 62 and 186, even on both sides.
        p.push(at + Vec2{i * 124.0f - 186, 0}, 3 * look::sway(1.7f, i));
        p.line({}, {0, -96}, 14, metal);
        // The second utensil ends in a half disc, so the inner circle that the others get is left
        // out for it.
        if (i == 1) p.pie({0, -104}, 40, 180, 360, metal);
        else p.circle({0, -150}, i == 2 ? 46 : 60, i == 2 ? metal : copper);
        if (i != 1) p.circle({0, -150}, i == 2 ? 30 : 44, mix(i == 2 ? metal : copper, white, 0.3f));
        p.pop();
    }
}

// It is lit while the face is hot.
void drawLamp(Painter& p, Vec2 at, float ceiling, const look::Palette& c, float heat) {
    p.line({at.x, ceiling}, at, 7, white.alpha(0.5f));  // it passes behind the score
    p.glow(at - Vec2{0, 80}, {260, 220}, look::sunLight.alpha(0.2f + 0.5f * heat));
    p.circle(at - Vec2{0, 78}, 30, mix(white, look::sunLight, heat));
    p.polygon({at + Vec2{-26, 4}, at + Vec2{26, 4}, at + Vec2{104, -78}, at + Vec2{-104, -78}},
              mix(c.pop, white, 0.15f));
    p.roundBox({at.x - 110, at.y - 92, 220, 22}, 11, mix(c.pop, c.deep, 0.2f));
}

}  // namespace

void drawKitchen(Painter& p, Rect all, const look::Palette& c, float travelled, float heat) {
    // Parallax: a smaller share makes a thing seem farther away. After 1000 units of travel the
    // wall has moved 250 and the cupboards 600. The span must be the length of the whole repeating
    // set, or gaps show where it comes round.
    const auto along = [&](float x, float share, float span) { return comingRound(x - travelled * share, span); };
    const Color wall = mix(c.sky, look::paper, heat * 0.8f);
    constexpr float counter = -640, tile = 135;
    // Five rows of 135 reach from the counter at -640 up to 35; the plain upper wall fills the
    // rest.
    const Rect tiles{all.x, counter, all.w, 5 * tile};
    p.rect(tiles, wall);
    const Rect upper{all.x, tiles.top(), all.w, all.top() - tiles.top()};
    p.rect(upper, Paint::vertical(upper, c.field, wall));
    for (int row = 0; row < 5; ++row)
        for (int i = row % 2; i < 10; i += 2)
            p.roundBox({along(i * tile, 0.25f, 10 * tile) - tile / 2, counter + row * tile + 4, tile - 8, tile - 8}, 20,
                       mix(wall, c.field, 0.3f));
    p.rect({all.x, tiles.top(), all.w, 16}, white);
    // Window, shelves, rack and lamps share one share and one span, so they keep their distances
    // and never slide over each other.
    drawWindow(p, {along(1130, 0.25f, 2500), 380}, c, heat);
    drawShelves(p, {along(500, 0.25f, 2500), 370}, c);
    drawRack(p, {along(1780, 0.25f, 2500), 560}, c);
    for (float x : {800.0f, 1475.0f, 2150.0f}) drawLamp(p, {along(x, 0.25f, 2500), 690}, all.top(), c, heat);

    const Rect cupboards{all.x, all.y, all.w, counter - all.y};
    p.rect(cupboards, Paint::vertical(cupboards, c.shaded(), c.deep));
    for (int i = 0; i < 5; ++i) {
        // Doors are 320 wide at a pitch of 360, which leaves gaps of 40, and five of them fill the
        // span of 1800. Each starts 60 below the area's lower edge, so its lower round corners
        // stay out of view.
        const Rect door{along(i * 360.0f, 0.6f, 1800) - 160, all.y - 60, 320, cupboards.h - 20};
        p.roundBox(door, 36, Paint::vertical(door, c.main, c.shaded()));
        p.roundBox(Rect::centred({door.centre().x, door.top() - 56}, {110, 22}), 11, c.pop);
    }
    // Drawn last, because it covers the seam between wall and cupboards; it is 30 wider at each
    // side to hide its ends.
    look::lipBox(p, {all.x - 30, counter - 36, all.w + 60, 44}, 10, white, c.sky, c.field, 14);
}

// `top` is the middle of the upper face; the body hangs 270 below it, as the stove's lower edge
// does.
void drawIce(Painter& p, Vec2 top, float width) {
    const Rect cube{top.x - width / 2, top.y - 270, width, 270};
    look::lipBox(p, cube, 56, mix(cold, white, 0.3f), cold, mix(cold, rgb(0x1C3D82), 0.5f), 22);
    p.roundBox(cube.grown(-30), 36, Paint::vertical(cube, white.alpha(0.4f), white.alpha(0.08f)));
    p.roundBox({cube.x, top.y - 46, width, 52}, 26, white);
    for (int i = 0; i < 6; ++i) {
        const float x = cube.x + 52 + i * (width - 104) / 5;
        // The icicles start 4 units inside the snow cap, so no gap shows between them, and are at
        // least 30 long.
        p.polygon({{x - 22, top.y - 42}, {x + 22, top.y - 42}, {x, top.y - 72 - look::scatter(i, 38)}}, white);
    }
    p.picture("ui/snow", top - Vec2{0, 174}, 140, white);
    p.sparkle(top + Vec2{width * 0.33f, -150}, 22 + 8 * look::sway(4), white);
}

void drawStove(Painter& p, Vec2 top, float width) {
    const Rect body{top.x - width / 2, top.y - 270, width, 240};
    // Flames come before the body and the burner strip, which hide their feet.
    for (int i = 0; i < 5; ++i) {
        const Vec2 foot = top + Vec2{(i - 2) * 66.0f, -8};
        const float tall = 62 + 14 * look::sway(9, i), lean = 8 * look::sway(6, i);
        // The same outline is drawn twice from one foot: full size in orange, then at 0.55 as the
        // bright core. Both lean together, as the lean is scaled too.
        for (float size : {1.0f, 0.55f})
            p.fill(Path()
                       .moveTo(foot + Vec2{lean, tall} * size)
                       .quadTo(foot + Vec2{-52, 8} * size, foot)
                       .quadTo(foot + Vec2{52, 8} * size, foot + Vec2{lean, tall} * size)
                       .close(),
                   size == 1 ? rgb(0xFF9E45) : look::sunLight);
    }
    look::lipBox(p, body, 56, mix(hot, look::sunLight, 0.22f), hot, look::shaded(hot), 22);
    p.roundBox({body.x + 14, top.y - 44, width - 28, 46}, 22, look::ink);
    p.roundBox({body.x + 50, top.y - 20, width - 100, 12}, 6, mix(hot, look::sunLight, 0.5f + 0.3f * look::sway(5)));
    p.roundBox(Rect::centred(top - Vec2{0, 160}, {200, 160}), 40, mix(hot, look::ink, 0.62f));
    p.picture("fire", top - Vec2{0, 160}, 128 + 5 * look::sway(7));
    // The side's sign mirrors the knob's place and its pointer, so both pointers lean outward.
    for (float side : {-1.0f, 1.0f}) {
        const Vec2 knob = top + Vec2{side * width * 0.365f, -116};
        p.circle(knob - Vec2{0, 6}, 27, look::shaded(hot));
        p.circle(knob, 27, look::paper);
        p.line(knob, knob + Vec2{side * 10, 15}, 8, hot);
    }
}

}  // namespace Tovani::Game::Casual::JumpGame
