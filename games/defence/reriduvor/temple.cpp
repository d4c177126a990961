/*
 * Paints the round court from back to front, in screen units with y upwards and the goddess at the
 * origin. drawTemple covers the whole background, so it has to be called before the other three
 * public painters, which add the goddess, the guard and the imps. Those read the state of the
 * rules without changing it, and multiply its positions by `unit`. Much of the movement comes from
 * look::sway; the rest follows the age, speed and swell that are passed in.
 */
#include "games/defence/reriduvor/temple.h"

#include "engine/scene/stage.h"
#include "platform/kit/painting.h"
#include "platform/kit/sheet.h"
#include "platform/look/hud.h"
#include "platform/look/scenery.h"

namespace Tovani::Game::ReridUvor {

using namespace engine;

namespace {

// In screen units; it makes 28 of the rules' units at 16 each.
constexpr float courtRadius = 448;
// The value goes to the "figures" sheet as it stands, so the order here has to match the order of
// the pictures there.
enum Figure { guard, roaringGuard, goddess, lotus };

void drawFigure(Painter& p, Figure figure, Vec2 at, float side, float degrees = 0) {
    Sheet{"figures"}.draw(p, figure, at, side, white, degrees);
}

void drawBrazier(Painter& p, Vec2 foot) {
    const Vec2 flame = foot + Vec2{0, 236};
    p.glow(foot - Vec2{0, 50}, {60, 90}, look::sunLight.alpha(0.35f));
    p.glow(flame, {130, 130}, look::sunLight.alpha(0.55f));
    // Painted before the brazier, whose bowl then hides the lower end of the fire. The foot's x
    // goes into the sway so that the two braziers don't share one argument.
    p.picture("fire", flame, 104 + 5 * look::sway(7, static_cast<int>(foot.x)));
    p.picture("brazier", foot + Vec2{0, 100}, 220);
}

void drawPond(Painter& p, const look::Palette& c, float shore) {
    const Color dark = mix(c.pop, look::night, 0.68f);
    // The water reaches 20 above the shore, over the lower edge of the sky, so no gap can show
    // between them.
    p.rect({-620, -1600, 1240, 1600 + shore + 20}, Paint::linear({0, shore}, c.pop, {0, -900}, dark));
    look::drawRipples(p, {-540, -1100, 1080, 1080 + shore}, 26, c.sky.alpha(0.2f));
    for (int side : {-1, 1})
        for (int i = 0; i < 3; ++i) {
            constexpr Vec2 places[]{{500, 215}, {450, -440}, {400, -860}};
            // The scale of -1 mirrors the left bank. The term 20 * side * i lifts the right
            // lotuses and lowers the left ones, so the banks aren't exact mirror images: at i = 2
            // they lie 80 apart in height.
            p.push(places[i] * Vec2{1.0f * side, 1} + Vec2{6 * look::sway(0.8f, i + side), 20.0f * side * i}, 0,
                   {1.0f * side, 1});
            drawFigure(p, lotus, {}, 190 + 70.0f * i);
            p.pop();
        }
}

void drawStairs(Painter& p, Color stone, Color shade) {
    // From the lowest step upwards: a box is 70 high but the steps are 56 apart, so each higher
    // one covers the top 14 of the one below it.
    for (int step = 13; step >= 0; --step) {
        const float half = 120 + 7.0f * step, y = -500 - 56.0f * step;
        look::lipBox(p, {-half, y, 2 * half, 70}, 10, mix(stone, shade, 0.3f + 0.03f * step),
                     mix(stone, shade, 0.2f + 0.03f * step), mix(stone, shade, 0.6f + 0.03f * step), 18);
    }
}

}  // namespace

void drawTemple(Painter& p, const look::Palette& c, Color tint) {
    // The roof stays below the score.
    const float shore = std::min(440.0f, stage().screen().y / 2 - look::Hud::below() - 370);
    look::drawSky(p, {-620, shore, 1240, 1160},
                  {.above = mix(c.field, tint, 0.6f), .below = c.sky, .light = {330, shore + 400}, .sun = 70},
                  {{{-270, 880}, 220}, {{330, 1160}, 260}});
    drawPond(p, c, shore);
    // Static, so it is made in the first call and kept for the later frames.
    static const Painting temple("temple");
    constexpr float from = 0.556f, to = 0.99f, width = 1130;  // the rest of it is empty
    temple.draw(p, {-width / 2, shore - 30, width, (to - from) * width}, {0, from, 1, to - from});

    const Color shade = mix(c.main, c.deep, 0.55f);
    p.ring({0, -50}, courtRadius + 22 + 5 * look::sway(1.5f), 8, white.alpha(0.3f));
    p.circle({0, -46}, courtRadius, shade);
    // After the shaded rim and before the floor: the stairs cover the rim, and the floor then
    // covers the upper end of the stairs.
    drawStairs(p, c.sky, shade);
    p.circle({0, -20}, courtRadius, c.field);
    // Dropping 8 of 464 leaves 456, which is courtRadius + 8, so the quarter is drawn at the same
    // scale as a whole picture of 464.
    constexpr float margin = 8.0f / 464;
    for (int quarter = 0; quarter < 4; ++quarter) {
        p.push({}, 90.0f * quarter);
        p.pictureRegion("court", {margin, margin, 1 - margin, 1 - margin}, {0, 0, courtRadius + 8, courtRadius + 8});
        p.pop();
    }
    for (float side : {-1.0f, 1.0f}) drawBrazier(p, {side * 270, -720});
}

void drawGoddess(Painter& p, const look::Palette& c, int lives) {
    p.circle({0, -10}, 108, mix(c.pop, c.deep, 0.4f));
    p.circle({}, 108, Paint::radial({40, 50}, 150, look::lit(c.pop), c.pop));
    if (lives <= 0) return p.picture("broken-heart", Vec2{}, 120);
    drawFigure(p, goddess, {0, 46}, 289);
    for (float side : {-1.0f, 1.0f}) {
        p.ellipse({side * 29, 72}, {9, 6}, look::berry.alpha(0.3f));
        if (lives == DefaultLives) p.arc({side * 18, 90}, 9, 4.5f, 200, 340, look::ink);
        else p.circle({side * 18, 86}, 6.5f, look::ink);
    }
    if (lives > 1) p.arc({0, 74}, 10, 4, 210, 330, look::berry);
    else p.arc({0, 58}, 10, 4, 40, 140, look::berry);
    // One crack for each life lost. The side hangs on the parity of i alone, so a crack stays
    // where it is when further lives go.
    for (int i = lives; i < DefaultLives; ++i) {
        const float side = i % 2 ? 1 : -1;
        const Vec2 crack[]{{side * 40, 0}, {side * 22, -14}, {side * 32, -28}, {side * 10, -48}};
        p.line(crack, 5, look::ink2);
    }
}

void drawGuard(Painter& p, const look::Palette& c, const ReridPlayerController& fist, float swell) {
    const float ahead = fist.rotateToRight ? -1 : 1;
    const bool fast = fist.timePress > 0.2f;
    Vec2 trail[12];
    // Points lie currentSpeed / 36 degrees apart, so the wake grows with the speed: at 180 they
    // are 5 degrees apart and the twelve span 55.
    for (int i = 0; i < 12; ++i) trail[i] = fist.at().rotated(-ahead * i * fist.currentSpeed / 36) * unit;
    const Color wake = fast ? white : look::sun;
    p.line(trail, 84, Paint::linear(trail[0], wake.alpha(0.8f), trail[10], wake.alpha(0)));
    drawFigure(p, fast || swell > 0 ? roaringGuard : guard, fist.at().rotated(-ahead * 6) * unit, 190, -ahead * 8);
    // The paw goes 11 degrees ahead of the fist's place and the guard 6 behind it. Its toes point
    // along local +y, so the half turn makes them lead in the other direction too.
    p.push(fist.at().rotated(ahead * 11) * unit, fist.angle + (fist.rotateToRight ? 180 : 0),
           Vec2{1, 1} * (1 + 0.5f * swell));
    p.circle({0, -5}, 40, c.shaded());
    for (int toe = -1; toe <= 1; ++toe) p.circle(Vec2{0, 30}.rotated(42.0f * toe), 18, look::sun);
    p.circle({}, 37, look::sun);
    for (int toe = -1; toe <= 1; ++toe) p.circle(Vec2{0, 29}.rotated(42.0f * toe), 9, c.shaded());
    p.ellipse({0, -6}, {20, 16}, c.shaded());
    p.pop();
}

void drawImp(Painter& p, const look::Palette& c, const ReridEnemyController& enemy) {
    // Imps come from outside towards the origin, so the tail points outwards. It is invisible
    // until the age of 1 and at full strength from 3.
    const Vec2 at = enemy.at * unit, tail = at + at.normalized() * 170;
    const float trail = clamp01((enemy.age - 1) * 0.5f);
    p.line(tail, at, 50, Paint::linear(tail, white.alpha(0), at, white.alpha(0.6f * trail)));
    p.glow(at - Vec2{8, 46}, {64, 22}, c.deep.alpha(0.5f));
    const float grown = clamp01(enemy.age * 5);
    p.circle(at, 72 * grown, look::ink);
    p.circle(at, 63 * grown, white);
    p.picture(impFaces[enemy.kind], at, 112 * grown, white, 12 * std::sin(enemy.age * 11));
}

}  // namespace Tovani::Game::ReridUvor
