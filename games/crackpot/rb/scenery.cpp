/*
 * Paints the layers of one desert frame from the ground line, the distance travelled, the palette
 * and the night flag it inherits from the frame. Each layer moves by its own multiple of the
 * distance, from 0.08 for the mesas to 1.35 for the front dune, which gives the depth. Varied
 * sizes and places are seeded by an item's number, so a thing keeps its shape while it passes.
 * Nothing here is stored between calls, and what is painted later covers what came before.
 */
#include "games/crackpot/rb/scenery.h"

#include "games/crackpot/rb/effect_control.h"
#include "platform/kit/ridge.h"
#include "platform/kit/scenery/parallax.h"
#include "platform/look/hud.h"
#include "platform/look/scenery.h"

namespace Tovani::Game::Crackpot::RB {

using namespace engine;

Color Scenery::land(float nearness) const {
    if (night) return mix(mix(c.pop, look::ink, 0.42f), look::ink, 0.1f + 0.9f * nearness);
    return mix(mix(c.sky, look::sunLight, 0.2f), mix(c.main, look::sunLip, 0.45f), 0.15f + 0.55f * nearness);
}

void Scenery::drawMesa(Vec2 foot, Vec2 size) const {
    // Corners are fractions of the size: x runs to both sides of the foot and y upwards. With a
    // size of 200 by 300, (0.46, 1) lies 92 to the right and 300 up.
    const auto at = [&](float x, float y) { return foot + size * Vec2{x, y}; };
    const Vec2 outline[]{at(-1, -0.1f), at(1, -0.1f), at(0.55f, 0.4f), at(0.46f, 1), at(-0.42f, 1), at(-0.54f, 0.42f)};
    p.fill(Path::rounded(outline, 26), Paint::linear(at(0, 1), land(0.36f), at(0, 0), land(0.08f)));
    p.line(at(-0.1f, 0.84f), at(0.4f, 0.84f), 12, land(0.14f));
    p.line(at(-0.4f, 0.68f), at(0.16f, 0.68f), 12, land(0.14f));
}

void Scenery::drawCactus(Vec2 foot, float height, Color color) const {
    p.line(foot, foot + Vec2{0, height}, height * 0.24f, color);
    // The arms fork at different heights, the left at 0.34 and the right at 0.5 of the whole: 47.6
    // and 70 for a cactus of 140.
    for (float side : {-1.0f, 1.0f}) {
        const Vec2 fork = foot + Vec2{0, height * (0.42f + 0.08f * side)}, elbow = fork + Vec2{side * height * 0.3f, 4};
        const Vec2 arm[]{fork, elbow, elbow + Vec2{0, height * 0.28f}};
        p.line(arm, height * 0.17f, color);
    }
}

void Scenery::drawDistance() const {
    const Rect sky{all.x, ground + 130, all.w, all.top() - ground - 130};
    if (night) {  // cool, for the fiery bird to stand out
        look::drawSky(p, sky,
                      {mix(look::night, look::ink, 0.5f),
                       mix(c.pop, look::ink, 0.22f),
                       {260, ground + 900},
                       330,
                       c.field.alpha(0.3f),
                       78});
        look::drawStars(p, {all.x, ground + 600, all.w, all.top() - ground - 860}, 30);
    } else {
        look::drawSky(p, sky, {mix(c.field, ember, 0.3f), c.sky, {190, ground + 600}, 520, white.alpha(0.6f), 190});
    }
    const float way = travelled * 0.08f;
    // The range reaches 260 past both edges, so a mesa is drawn while only one flank of it shows.
    eachPassing(all.x - 260, all.right() + 260, way, 430, [&](int number, float from) {
        drawMesa({from, ground + 170}, {150 + look::scatter(number + 9, 130), 230 + look::scatter(number + 9, 240, 1)});
    });
    Ridge{ground + 220, 56, 900, travelled * 0.2f}.draw(p, {all.x, ground + 40, all.w, 0}, land(0.45f), land(0.25f));
    const Ridge near{ground + 96, 46, 700, travelled * 0.45f};
    // The cacti pass by the ridge's own travelled value and so stay on their spot of it. They
    // stand 10 below its crest and are drawn before it, which lets the ridge hide their feet.
    eachPassing(all.x - 80, all.right() + 80, near.travelled, 470, [&](int number, float x) {
        drawCactus({x, near.heightAt(x) - 10}, number % 2 ? 96 : 140, mix(land(0.8f), c.pop, night ? 0.2f : 0.5f));
    });
    near.draw(p, {all.x, ground - 4, all.w, 0}, land(0.8f), land(0.55f));
}

void Scenery::drawWind(float speed) const {
    for (int i = 0; i < 8; ++i) {
        // Wrapping over 2200 brings each streak round again, with its start between -1300 and 900.
        const Vec2 at{look::wrapped(look::scatter(i, 2200) - travelled * 2, 2200) - 1300,
                      ground + 200 + look::scatter(i, 1100, 1)};
        // The length stops growing at 420, which a speed of about 9.1 already reaches.
        p.line(at, at + Vec2{std::min(speed * 46, 420.0f), 0}, 7, white.alpha(night ? 0.14f : 0.5f));
    }
}

// The kind must be 0, 1 or 2, since it indexes the three grounds: 0 is a zigzag, 1 a row of
// diamonds, 2 a row of discs.
void Scenery::drawPattern(Vec2 middle, int kind) const {
    const Color grounds[]{c.pop, look::paper, c.deep};
    const Rect band = Rect::centred(middle, {164, 70});
    p.rect(band, Paint::linear({band.x, 0}, look::shaded(grounds[kind]), {middle.x, 0}, grounds[kind]));
    if (kind == 0) {
        std::array<Vec2, 7> zigzag;
        for (int i = 0; i < 7; ++i) zigzag[i] = middle + Vec2{24.0f * (i - 3), i % 2 ? 15.0f : -15.0f};
        return p.line(zigzag, 10, look::paper);
    }
    for (float x : {-50.0f, 0.0f, 50.0f}) {
        const Vec2 at = middle + Vec2{x, 0};
        if (kind == 2) p.circle(at, 14, look::sun);
        else p.polygon({at + Vec2{-20, 0}, at + Vec2{0, -24}, at + Vec2{20, 0}, at + Vec2{0, 24}}, ember);
    }
}

void Scenery::drawPipe(Vec2 end, float side, int number) const {
    // The upper half reaches to the top of the screen, the lower one 10 below the ground line so
    // that no gap shows there. A half with no length left is not drawn.
    const float length = side > 0 ? all.top() - end.y : end.y - ground + 10;
    if (length <= 0) return;
    const Color clay = mix(c.main, ember, night ? 0.35f : 0.2f), shade = mix(clay, c.deep, night ? 0.3f : 0.5f);
    // Distances count from the gap outwards, and side turns them up or down, so the same numbers
    // shape both halves.
    const auto drum = [&](float from, float height, float width, float corner, Color lit) {
        p.roundBox(Rect::centred(end + Vec2{0, side * (from + height / 2)}, {width, height}), corner,
                   Paint::linear(end - Vec2{width / 2, 0}, shade, end + Vec2{width / 3, 0}, lit));
    };
    drum(40, length, 164, 0, clay);
    // Bands sit at 190, 360, 530 and so on while they begin within the length: a length of 400
    // gets two. Adding the column's number shifts the order of patterns, so column 4 starts with
    // kind 1, then 2.
    for (int i = 0; 190 + 170.0f * i < length; ++i)
        drawPattern(end + Vec2{0, side * (190 + 170.0f * i)}, (number + i) % 3);
    // The collar and the rim come after the body and its bands, because they overlap the body's
    // end.
    drum(56, 42, 176, 20, mix(clay, c.deep, 0.2f));
    drum(0, 66, 192, 24, look::lit(clay));
    p.roundBox(Rect::centred(end + Vec2{0, side * 33}, {140, 12}), 6, look::paper.alpha(0.8f));
}

void Scenery::drawSand() const {
    const Color sand = night ? mix(c.main, look::ink, 0.3f) : mix(c.field, look::sunLight, 0.35f);
    const Rect box{all.x, all.y, all.w, ground - all.y};
    p.rect(box, Paint::vertical(box, sand, mix(sand, c.main, 0.6f)));
    p.rect({all.x, ground - 16, all.w, 16}, look::lit(sand));
    // These marks move by the full distance travelled, without a factor, as the ground itself
    // does.
    eachPassing(all.x - 200, all.right(), travelled, 170, [&](int number, float from) {
        const Vec2 at{from, ground - 50 - look::scatter(number + 9, 90)};
        p.line(at, at + Vec2{90, 0}, 9, mix(sand, c.deep, 0.14f));
        // One mark in five carries a picture, and the two take turns: 1 has the amphora, 6 the
        // cactus, 11 the amphora again.
        if (number % 5 == 1) p.picture(number % 2 ? "amphora" : "cactus", at + Vec2{40, -6}, 96);
    });
    const Color front = night ? mix(look::night, c.deep, 0.5f) : c.shaded();
    // The dune outruns the ground by 1.35, which makes it seem nearer than the bird's path.
    const Ridge dune{all.y + box.h * 0.36f, 34, 760, travelled * 1.35f};
    dune.draw(p, all, front, mix(front, c.deep, 0.6f));
}

// Pale on every sky: the score is written on it.
void Scenery::drawStorm(float flash) const {
    const float edge = all.top() - look::Hud::below() - 26, way = travelled * 0.15f;
    const Color cloud = mix(mix(c.sky, look::valueColor(7), night ? 0.34f : 0.17f), white, flash * 0.7f);
    // Layer 1 goes first, to lie behind. It hangs 44 lower and drifts at 0.6 of the speed, so its
    // darker puffs show below the front ones.
    for (int layer : {1, 0}) {
        const Color color = layer ? mix(look::shaded(cloud), look::ink, 0.2f) : cloud;
        const float drift = way * (layer ? 0.6f : 1) + 90.0f * layer;
        eachPassing(all.x - 130, all.right() + 130, drift, 170, [&](int number, float from) {
            const Vec2 at{from, edge + 66 - 44.0f * layer};
            const float rumble = look::sway(1.1f, number);
            // The sign appears only near the peak of a puff's sway, and the number shifts that
            // moment from puff to puff.
            if (layer && rumble > 0.96f) p.picture("high-voltage", at - Vec2{0, 116}, 84);
            p.circle(at + Vec2{0, 30}, 98 + look::scatter(number + 9, 36), color);
        });
    }
    // Fills the space above the puffs, where the sky would show between the circles.
    p.rect({all.x, edge + 50, all.w, all.top() - edge - 50}, cloud);
    eachPassing(all.x - 190, all.right() + 190, 1.5f * way, 250, [&](int number, float from) {
        p.circle({from, edge + 300}, 150 + look::scatter(number + 9, 44), mix(cloud, c.sky, 0.45f));
    });
    // The height is held at zero for a heads-up display so low that the screen ends less than 290
    // above the edge.
    p.rect({all.x, edge + 290, all.w, std::max(0.0f, all.top() - edge - 290)}, mix(cloud, c.sky, 0.45f));
}

}  // namespace Tovani::Game::Crackpot::RB
