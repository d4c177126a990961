/*
 * Paints a puppet theatre in plain layers, with y growing upwards and x running from -540 to 540
 * around the middle. The set is built from back to front: sky, hanging pictures, hills, towers,
 * props and then the boards, so that later layers hide the loose lower ends of earlier ones. The
 * dungeon fills the space below the cellar's top, and the house adds curtains, apron, footlights
 * and audience. Nothing is stored between calls: scrolling comes from the scenery that is passed
 * in, and idle motion from `look::sway`.
 */
#include "games/explore/king/theatre.h"

#include "games/explore/king/puppet.h"
#include "platform/kit/scenery/parallax.h"
#include "platform/look/scenery.h"

namespace Tovani::Game::Explore::King {

using namespace engine;

namespace {

// The floor reaches from 110 down to -120, the apron from there to -620, and the dungeon's wall on
// to -1480. Both the apron and the dungeon use `cellarTop`, so they meet without a gap.
constexpr float stageBack = 110, stageEdge = -120, cellarTop = -floorHeight, cellarFloor = -1480;
constexpr Color velvet = rgb(0xC9355F);

// Calls `draw` for the things of a row, `pitch` apart, that are in sight once it has moved so far.
template <class Draw>
void alongRow(float moved, float pitch, Draw draw) {
    // The range ends one pitch beyond the right edge, so a pitch of 250 covers -540 to 790.
    eachPassing(-540, 540 + pitch, moved, pitch, [&](int i, float x) { draw(i + 100, x); });
}

void drawTower(Painter& p, Vec2 foot, Vec2 size, Color wall, Color roof, bool town) {
    const float top = foot.y + size.y;
    p.roundBox({foot.x - size.x / 2, foot.y, size.x, size.y}, town ? 18 : 6, wall);
    if (!town) {
        // A tower 112 wide gets a roof about 123 high, which overhangs the wall by almost 16 on
        // both sides.
        const float tip = top + size.x * 1.1f;
        p.polygon({{foot.x - size.x * 0.64f, top - 4}, {foot.x + size.x * 0.64f, top - 4}, {foot.x, tip}}, roof);
        p.polygon({{foot.x, tip - 4}, {foot.x, tip + 36}, {foot.x + 46, tip + 20 + 5 * look::sway(4)}}, look::sunLight);
    }
    // The fourth row ends 307 below the top. On a house 270 high that is 37 below its foot, where
    // the boards painted later cover it.
    for (int row = 0; row < (town ? 4 : 1); ++row)
        p.roundBox(
            Rect::centred({foot.x, top - 64 - 76 * float(row)}, {town ? size.x * 0.6f : 30, town ? 30.0f : 52.0f}),
            {15, 15, 5, 5}, look::paper.alpha(0.8f));
}

void drawProp(Painter& p, int index, float x, const look::Palette& c) {
    const Color green = mix(look::leaf, c.field, 0.5f);
    // The index picks the kind, not the position, so a prop stays the same while it scrolls. Of
    // the 19 in a strip, 0, 3, 6 and so on are lamps.
    if (index % 3 == 0) {
        p.line({x, stageBack}, {x, 400}, 12, mix(c.main, c.field, 0.3f));
        p.glow({x, 420}, {90, 90}, look::sunLight.alpha(0.6f));
        return p.circle({x, 420}, 30, look::paper);
    }
    const float size = 62 + look::scatter(index, 34);
    for (const float side : {-1.0f, 1.0f})
        p.circle({x + side * size * 0.9f, stageBack + 14}, size * 0.7f, mix(green, c.main, 0.3f));
    p.circle({x, stageBack + 40}, size, green);
    // Three blossoms sit half the bush's size from a point near its centre, turned by -110, 0 and
    // 110 degrees.
    for (int i = 0; i < 3; ++i)
        p.circle(Vec2{x, stageBack + 50} + Vec2{0, size * 0.5f}.rotated(110 * float(i - 1)), 9, look::paper);
}

void drawCurtain(Painter& p, float top) {
    // The widest fold goes first and the narrowest last, so that a strip of each wider one stays
    // visible. Along the top they end at x = -362, -408, -454 and -500, and they are all gathered
    // near the edge at the tie.
    for (int fold = 3; fold >= 0; --fold) {
        const float f = float(fold), tie = 440, sway = 5 * look::sway(1.1f, fold);
        Path cloth;
        cloth.moveTo({-545, top}).lineTo({-500 + 46 * f, top});
        cloth.quadTo({-500 + 40 * f + sway, tie + 260}, {-532 + 10 * f, tie});
        cloth.quadTo({-524 + 16 * f, 200}, {-524 + 18 * f + sway, stageEdge}).lineTo({-545, stageEdge}).close();
        p.fill(cloth, fold % 2 ? velvet : mix(velvet, look::shaded(velvet), 0.8f));
    }
    p.line({-545, 452}, {-500, 436}, 22, look::sun);
}

}  // namespace

void drawSet(Painter& p, Rect view, const look::Palette& c, const BackgroundScene& scenery, bool town) {
    const float moved = scenery.travelled * unit;
    // The sky grows with the view, and its height is kept at 1 or more even if the view ends below
    // the back of the stage.
    const Rect sky{-540, stageBack, 1080, std::max(1.0f, view.top() - stageBack)};
    p.rect(sky, Paint::linear({0, 1300}, c.field, {0, 420}, c.sky));
    for (int i = 0; i < 7; ++i) {  // stars and a moon on threads
        // Seven things 186 apart need 1302, almost exactly the round of 1300, so the gap between
        // the last and the first is about as wide as the others.
        const Vec2 at{comingRound(float(i) * 186 - moved * 0.08f, 1300) + 8 * look::sway(1.3f, i),
                      sky.top() - 400 - look::scatter(i, std::max(120.0f, sky.h - 1050))};
        p.line({at.x, sky.top()}, at, 2, c.main.alpha(0.25f));
        // Number 4 has to be tested first, since it is even and would otherwise be a star.
        p.picture(i == 4  ? "crescent-moon"
                  : i % 2 ? "cloud"
                          : "star",
                  at,
                  i == 4  ? 140
                  : i % 2 ? 130
                          : 56,
                  white.alpha(0.85f));
    }
    // The factors on `moved` give the depth: 0.08 for the hanging pictures, 0.15 for the hills,
    // 0.4 for the towers and 1 for the carpet.
    alongRow(moved * 0.15f, 560, [&](int i, float x) {
        p.pie({x, stageBack}, 380 + look::scatter(i, 110), 0, 180, mix(c.sky, c.main, 0.14f));
    });
    const Color wall = mix(c.sky, c.main, 0.3f);
    alongRow(moved * 0.4f, 250, [&](int i, float x) {
        drawTower(p, {x, stageBack}, {town ? 180.0f : 112.0f, 270 + look::scatter(i, town ? 330 : 190)}, wall,
                  mix(c.sky, c.main, 0.5f), town);
    });
    // It has the towers' colour, and so joins their feet into one silhouette.
    p.rect({-540, stageBack, 1080, 150}, wall);
    // The pitch is a quarter of the towers' 250 and the speed is the same, so the battlements stay
    // fixed to them. They start 10 below the wall's top at 260, which leaves no seam.
    if (!town)
        alongRow(moved * 0.4f, 62.5f, [&](int, float x) { p.roundBox({x - 18, stageBack + 140, 36, 40}, 6, wall); });
    // Both strips run back from their end in steps of 3 scenery units. The limit of 720 lets props
    // leave sight before they are dropped: a bush of size 96 reaches about 154 to the side, less
    // than the spare 180.
    for (const float end : {scenery.sence01, scenery.sence02})
        for (int i = 0; i < 19; ++i)
            if (const float x = (end - 3 * float(i)) * unit; std::abs(x) < 720) drawProp(p, i, x, c);

    // This must follow the props, because the bushes dip below the back of the stage and the
    // boards cut them off there.
    const Rect boards{-540, stageEdge, 1080, stageBack - stageEdge};
    p.rect(boards, Paint::vertical(boards, rgb(0xE0AE7C), rgb(0xF2CB98)));
    p.rect({-540, -78, 1080, 150}, look::sun);
    p.rect({-540, -68, 1080, 130}, Paint::linear({0, 62}, c.shaded(), {0, -68}, c.main));
    alongRow(moved, 190,
             [&](int, float x) { p.polygon({{x - 34, -6}, {x, 12}, {x + 34, -6}, {x, -26}}, look::sun.alpha(0.4f)); });
}

void drawDungeon(Painter& p, const look::Palette& c) {
    // `cellarFloor` is negative, so the ground's height is 2100 - 1480 = 620.
    const Rect wall{-540, cellarFloor, 1080, cellarTop - cellarFloor}, ground{-540, -2100, 1080, 2100 + cellarFloor};
    p.rect(wall, Paint::vertical(wall, look::night, c.deep));
    for (int i = 0; i < 22; ++i)
        p.roundBox(Rect::centred(look::scatter(i, wall.grown(-40)), {150, 64}), 18, c.main.alpha(0.18f));
    p.rect(ground, Paint::vertical(ground, c.shaded(), c.deep));
    p.roundBox({60, -1060, 240, 250}, {120, 120, 16, 16}, c.field);
    for (float x : {120.0f, 180.0f, 240.0f}) p.line({x, -1060}, {x, -810}, 14, look::night);
    // The beam starts as wide as the window, 240, and spreads to 520 on the ground.
    p.polygon({{60, -1060}, {300, -1060}, {200, -1700}, {-320, -1700}}, c.sky.alpha(0.1f));
    p.glow({-130, -900}, Vec2{200, 200} * (1 + 0.06f * look::sway(9)), c.pop.alpha(0.5f));
    p.line({-130, -1000}, {-130, -920}, 20, rgb(0x9A5C36));
    p.picture("fire", {-130, -890}, 100);
    p.picture("spider-web", {460, -710}, 190, white.alpha(0.4f));
    p.roundBox({-560, -1240, 250, 60}, 20, c.shaded());
}

void drawHouse(Painter& p, float top, const look::Palette& c, float cheer) {
    for (const float side : {-1.0f, 1.0f}) {
        // The curtain is only drawn for the left; a scale of -1 mirrors it for the right.
        p.push({}, 0, {side, 1});
        drawCurtain(p, top);
        p.pop();
    }
    for (int i = -3; i <= 3; ++i) {
        p.ellipse({180 * float(i), top}, {112, 72}, look::sun);
        p.ellipse({180 * float(i), top}, {104, 60}, velvet);
    }
    const Rect apron{-540, cellarTop, 1080, stageEdge - cellarTop};
    p.rect(apron, Paint::vertical(apron, c.shaded(), c.deep));
    p.rect({-540, stageEdge - 34, 1080, 34}, look::sunLip);
    p.rect({-540, stageEdge - 22, 1080, 22}, look::sun);
    for (int i = -2; i <= 2; ++i) {
        p.glow({216 * float(i), stageEdge + 20}, {110, 70}, look::paper.alpha(0.45f));
        p.pie({216 * float(i), stageEdge - 2}, 32, 0, 180, look::sunLip);
    }
    for (int i = 0; i < 8; ++i) {
        // With `cheer` at 0 only the slow sway of 4 is left; at 1 the fast leap is added in full.
        const float leap = cheer * (34 + 22 * look::sway(14, i)) + 4 * look::sway(1.5f, i);
        const Vec2 head{-490 + 140 * float(i), cellarTop + 50 + look::scatter(i, 26) + leap};
        const Color shade = mix(c.deep, look::night, 0.75f);
        for (const float side : {-1.0f, 1.0f})
            p.ellipse(head + Vec2{side * 34, 50}, i % 3 == 0 ? Vec2{15, 46} : Vec2{20, 20}, shade);
        p.circle(head, 56, shade);
        // The body ends 30 below the head's centre, well inside its radius of 56, so they stay
        // joined in a leap.
        p.roundBox({head.x - 66, cellarTop - 30, 132, head.y - cellarTop}, {40, 40, 0, 0}, shade);
    }
}

}  // namespace Tovani::Game::Explore::King
