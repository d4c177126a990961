/*
 * Paints the layers of one garden frame from the distance travelled, the ground line, the palette
 * and the night flag of the frame it extends. Far layers move by small fractions of the distance,
 * 0.1 for the hills and 0.6 for the wall, while the pond's leaves in front outrun it at 1.25.
 * haze() tints the far layers by nearness. Within a method the order of painting matters, since
 * later shapes hide the feet and joints of earlier ones.
 */
#include "games/crackpot/vezeda/scenery.h"

#include "platform/kit/ridge.h"
#include "platform/kit/scenery/parallax.h"
#include "platform/look/hud.h"
#include "platform/look/scenery.h"

namespace Tovani::Game::Vezeda {

using namespace engine;

// By day a nearness of 0 is plain sky and 1 is three quarters main colour; at night the range runs
// from 15 percent of the deep colour to all of it.
Color Scenery::haze(float nearness) const {
    return night ? mix(mix(c.main, c.field, 0.1f), c.deep, 0.15f + 0.85f * nearness)
                 : mix(c.sky, c.main, 0.75f * nearness);
}

void Scenery::drawSky() const {
    const Rect sky{all.x, ground + 200, all.w, all.top() - ground - 200};
    if (night) {
        // The glow of the sky and the discs share this point, so they must move together.
        const Vec2 moon{270, ground + 1030};
        look::drawSky(p, sky,
                      {mix(c.deep, look::night, 0.35f), mix(c.main, c.field, 0.25f), moon, 420, c.field.alpha(0.5f)});
        look::drawStars(p, {all.x, ground + 620, all.w, all.top() - ground - 620}, 34);
        p.circle(moon, 104, mix(look::paper, look::sunLight, 0.2f));
        p.circle(moon + Vec2{-44, 30}, 22, look::sand.alpha(0.6f));
        p.circle(moon + Vec2{42, -34}, 15, look::sand.alpha(0.6f));
    } else {
        look::drawSky(p, sky, {c.field, c.sky, {290, ground + 1030}, 440, white.alpha(0.6f), 92});
    }
    for (int i = 0; i < 4; ++i) {
        // Each cloud has its own speed, from 0.08 to 0.14 of the distance, and comes round again
        // after 1600.
        const float x = comingRound(look::scatter(i, 1600) - travelled * (0.08f + 0.02f * i), 1600);
        look::drawCloud(p, {x, ground + 720 + 170.0f * i}, 240 + look::scatter(i, 130, 2),
                        night ? c.field.alpha(0.16f) : white.alpha(0.7f));
    }
}

void Scenery::drawPagoda(Vec2 foot, Color color) const {
    // Going up, the half widths are 50, 42, 34 and 26. A roof peaks at 84 while a floor is only 58
    // high, so the next floor is painted over the peak.
    for (int floor = 0; floor < 4; ++floor) {
        const float half = 50 - 8.0f * floor;
        const Vec2 at = foot + Vec2{0, 58.0f * floor};
        p.rect({at.x - half, at.y, 2 * half, 58}, color);
        p.polygon({at + Vec2{-half - 40, 50}, at + Vec2{-half - 14, 36}, at + Vec2{half + 14, 36},
                   at + Vec2{half + 40, 50}, at + Vec2{half, 54}, at + Vec2{0, 84}, at + Vec2{-half, 54}},
                  mix(color, c.deep, 0.14f));
        p.roundBox(Rect::centred(at + Vec2{0, 22}, {16, 22}), 8, night ? look::sunLight : c.sky);
    }
    // Starts at 250, inside the top roof, whose peak is at 3 * 58 + 84 = 258, so no gap shows
    // below the spire.
    p.line(foot + Vec2{0, 250}, foot + Vec2{0, 292}, 7, color);
}

// With round windows and a roof of tiles; trees look over it.
void Scenery::drawWall() const {
    const float way = travelled * 0.6f, top = ground + 150;
    const Color plaster = night ? mix(c.main, c.deep, 0.55f) : mix(c.sky, white, 0.7f), tiles = haze(night ? 1 : 0.85f);
    // The trees are painted before the plaster, which hides their lower parts. Trees, windows and
    // tiles share one way and so move as a single wall.
    eachPassing(all.x - 300, all.right() + 100, way, 620, [&](int number, float from) {
        const Color crown = mix(haze(0.7f), number % 2 ? look::leaf : white, night ? 0.16f : 0.45f);
        const Vec2 at{from + 90, top + 40};
        p.circle(at + Vec2{-62, -6}, 62, mix(crown, tiles, 0.2f));
        p.circle(at + Vec2{70, 0}, 66, crown);
        p.circle(at + Vec2{4, 48}, 76, crown);
    });
    p.rect({all.x, ground, all.w, top - ground}, plaster);
    eachPassing(all.x - 60, all.right() + 60, way, 310, [&](int, float from) {
        const Vec2 at{from, ground + 72};
        p.circle(at, 46, tiles);
        p.circle(at, 37, night ? mix(c.pop, plaster, 0.35f) : haze(0.3f));
        p.line(at - Vec2{36, 0}, at + Vec2{36, 0}, 6, tiles);
        p.line(at - Vec2{0, 36}, at + Vec2{0, 36}, 6, tiles);
    });
    p.rect({all.x, top - 4, all.w, 28}, tiles);
    // The discs have the colour of the strip and reach 15 below it, which leaves a scalloped lower
    // edge.
    eachPassing(all.x, all.right() + 30, way, 44, [&](int, float from) { p.circle({from, top - 2}, 17, tiles); });
}

void Scenery::drawDistance() const {
    drawSky();
    Ridge{ground + 500, 170, 560, travelled * 0.1f}.draw(p, {all.x, ground + 200, all.w, 0}, haze(0.3f), haze(0.08f));
    const Ridge near{ground + 300, 80, 820, travelled * 0.25f};
    // The pagoda stands 240 to the right of its starting point, hence the wide margin on the left
    // and none on the right.
    eachPassing(all.x - 400, all.right(), near.travelled, 1100, [&](int, float from) {
        const float x = from + 240;
        // Sunk 26 below the crest, so that the ridge painted next hides the foot.
        drawPagoda({x, near.heightAt(x) - 26}, haze(0.55f));
    });
    near.draw(p, {all.x, ground + 140, all.w, 0}, haze(0.52f), haze(0.34f));
    drawWall();
}

void Scenery::drawCanes(Vec2 top, int number) const {
    const Color green = look::leaf, dark = mix(look::leafLip, c.deep, 0.2f), light = look::lit(green);
    // The middle cane comes last, in front of the outer two, which end 12 lower.
    for (int i : {-1, 1, 0}) {
        const float x = top.x + 60.0f * i, end = top.y - (i ? 12 : 0);
        const Rect cane{x - 31, ground - 30, 62, end - ground + 30};
        p.roundBox(cane, 20,
                   Paint::linear({cane.x, 0}, i ? dark : look::leafLip, {cane.right(), 0}, i ? green : light));
        // The offset staggers the joints: for a top at 500 the first ones lie at 382, 350 and 294
        // from left to right.
        for (float y = end - 150 - 44.0f * i; y > ground; y -= 170) p.roundBox({x - 34, y, 68, 13}, 6, light);
        p.ellipse({x, end - 13}, {28, 13}, mix(light, look::paper, 0.65f));
        p.ellipse({x, end - 13}, {16, 6}, look::leafLip);
    }
    for (float y : {top.y - 74, top.y - 94})
        if (y > ground) p.roundBox({top.x - 95, y, 190, 17}, 8, look::sand);
    for (int i = 0; i < 4; ++i) {
        // Leaves change sides from one pair to the next, and the column's number decides which
        // side begins.
        const float side = (i + number) % 2 ? 1 : -1, y = top.y - 200 - 150.0f * i;
        if (y < ground + 20) break;
        for (float lean : {20.0f, 60.0f}) {
            p.push({top.x + side * 60, y}, 90 - side * (lean + 5 * look::sway(2, i)));
            // The leaf's middle lies 36 from the origin, so it turns about its stem and not about
            // itself.
            p.ellipse({36, 0}, {38, 11}, light);
            p.pop();
        }
    }
}

void Scenery::drawLanterns(Vec2 end, float gust, bool lit) const {
    constexpr float pitch = 164;
    // One more than fits whole, so the string runs on past the top: 500 units give 3 + 1 = 4
    // lanterns.
    const int count = static_cast<int>((all.top() - end.y) / pitch) + 1;
    const Color paper = lit ? mix(c.pop, look::sunLight, 0.6f) : c.pop, rim = mix(c.pop, look::berry, 0.6f);
    const Color cap = night ? mix(look::berry, c.deep, 0.2f) : c.deep;
    const auto middle = [&](int i) {
        // Squaring makes the string swing mostly at its free end. A full gust moves lantern 0 by
        // 62, lantern 3 by 15.5 and those from 6 upwards not at all.
        const float hang = std::max(0.0f, 1 - i / 6.0f);
        return end + Vec2{(4 * look::sway(1.7f) - 62 * gust) * hang * hang, pitch * (i + 0.5f)};
    };
    if (night || lit) p.glow(middle(0), {220, 220}, look::sunLight.alpha(lit ? 0.6f : 0.4f));
    for (int i = 0; i < count; ++i) {
        // Each lantern leans along the line to the next one; for a straight string that is 90 - 90
        // = 0 degrees.
        p.push(middle(i), angleOf(middle(i + 1) - middle(i)) - 90);
        // As tall as the pitch, so neighbouring pieces meet and join the lanterns.
        p.roundBox({-44, -pitch / 2, 88, pitch}, 10, cap);
        p.roundBox({-92, -70, 184, 140}, 66, Paint::linear({-92, -60}, rim, {40, 30}, paper));
        p.ellipse({4, 0}, {58, 69}, mix(paper, look::sunLight, 0.35f));
        p.ellipse({6, 0}, {24, 69}, mix(paper, look::paper, night || lit ? 0.65f : 0.4f));
        p.pop();
    }
}

void Scenery::drawCloudBank() const {
    // The highest string still shows its end.
    const float edge = all.top() - look::Hud::below() + 30, way = travelled * 0.45f;
    const Color cloud = night ? mix(c.field, c.main, 0.15f) : mix(c.sky, white, 0.75f);
    // The shaded puffs go first, 10 lower and 8 to the left, and show as a rim below the bright
    // ones.
    for (bool lit : {false, true})
        eachPassing(all.x - 160, all.right() + 160, way, 110, [&](int number, float from) {
            // The mask keeps the seed between 0 and 63, also for a negative number, so the sizes
            // repeat every 64 puffs.
            p.circle({from - (lit ? 0 : 8), edge + (lit ? 44 : 34)}, 98 + look::scatter(number & 63, 24),
                     lit ? cloud : mix(cloud, c.main, night ? 0.5f : 0.16f));
        });
    const Rect bank{all.x, edge, all.w, all.top() - edge};
    p.rect(bank, Paint::vertical(bank, mix(cloud, c.main, night ? 0.45f : 0.2f), cloud));
}

void Scenery::drawGround() const {
    // Only the night changes a colour, by mixing in half of the deep one.
    const auto dusk = [&](Color color) { return night ? mix(color, c.deep, 0.5f) : color; };
    const float shore = ground - 104;
    const Rect pond{all.x, all.y, all.w, shore - all.y};
    p.rect(pond, Paint::vertical(pond, dusk(c.main), dusk(c.shaded())));
    p.rect({all.x, shore, all.w, ground - shore}, dusk(look::leafLip));
    p.rect({all.x, ground - 36, all.w, 36}, dusk(look::lit(look::leaf)));
    // At a spacing of 130 the tufts, 132 wide, just overlap, while the stones, 120 wide, keep a
    // gap of 10.
    eachPassing(all.x - 130, all.right() + 60, travelled, 130, [&](int number, float x) {
        p.ellipse({x, ground - 36}, {66, 20}, dusk(look::lit(look::leaf)));
        look::lipBox(p, {x + 4, shore - 6, 120, 40}, 20, dusk(c.sky), dusk(c.field), dusk(c.shaded()), 10);
        if (number % 3 == 0) look::drawFlower(p, {x + 30, ground - 50}, 66, dusk(white), dusk(look::leafLip));
    });
    const float way = travelled * 1.25f;
    eachPassing(all.x - 120, all.right() + 120, way, 290, [&](int number, float from) {
        const Vec2 at{from, shore - 86 - look::scatter(number + 9, pond.h - 150, 1)};
        p.ellipse(at - Vec2{0, 8}, {84, 27}, dusk(look::leafLip));
        p.ellipse(at, {82, 25}, dusk(look::leaf));
        p.line(at + Vec2{110, 24}, at + Vec2{180, 24}, 7, white.alpha(0.25f));
        // Every other leaf bears a flower; a negative odd number leaves -1, which counts as true
        // as well.
        if (number % 2) p.picture("lotus", at + Vec2{8, 30}, 96);
    });
}

}  // namespace Tovani::Game::Vezeda
