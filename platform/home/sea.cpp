
/*
 * Paints the whole bay from the running clock at each draw and keeps no state of its own. It works
 * from back to front: the sky, the island, then the waves from the horizon down to the viewer.
 * Each wave is filled to the lower edge of the screen and covers what was painted there before, so
 * the order of the calls makes the depth.
 */
#include "platform/home/sea.h"

#include "engine/scene/ornaments.h"
#include "platform/look/scenery.h"

namespace Tovani {

using engine::Color, engine::mix, engine::Paint, engine::Rect, engine::rgb, engine::Vec2;

namespace {

constexpr float horizon = 0.5f;  // of the height
constexpr int waves = 6;

void drawWave(engine::Painter& p, Rect screen, float top, float swell, float length, float shift, Color color) {
    constexpr int points = 32;
    Vec2 outline[points + 2];
    for (int i = 0; i < points; ++i) {
        // 32 points make 31 steps, so the last point falls exactly on the right edge. The two
        // corners added afterwards close the shape below.
        float x = screen.x + screen.w * static_cast<float>(i) / (points - 1);
        outline[i] = {x, top + swell * std::sin((x + shift) / length)};
    }
    outline[points] = {screen.right(), screen.y};
    outline[points + 1] = {screen.x, screen.y};
    p.polygon(outline, color);
}

}  // namespace

void Sea::draw(engine::Painter& p) {
    Rect screen = object().rect().grown(4);
    const look::Palette& palette = look::palette(Game::Palette::blueberry);
    float clock = static_cast<float>(engine::Ornaments::now), level = screen.y + screen.h * horizon;

    // The x that moves with the clock runs from 250 left of the screen to 250 right of it, so the
    // jump back happens out of sight.
    look::drawSky(p, {screen.x, level - 40, screen.w, screen.top() - level + 40},
                  {palette.field,
                   rgb(0xFFF6DF),
                   {screen.right() - 230, level + 330},
                   430,
                   rgb(0xFFF4D2, 0.9f),
                   84,
                   rgb(0xFFFAE6)},
                  {{{screen.x - 250 + look::wrapped(clock * 9 + 420, screen.w + 500), level + 520}, 330, 0.9f},
                   {{screen.right() - 330, level + 660}, 220, 0.75f}});

    // The island lies in the first wave, the boat before the second.
    Vec2 island{screen.x + 240, level - 6};
    p.ellipse(island, {250, 44}, rgb(0xF7DFA6));
    p.ellipse(island + Vec2{-40, 30}, {150, 52}, mix(palette.sky, rgb(0x67BC48), 0.75f));
    static const engine::Picture palm("palm-tree"), boat("sailboat");
    p.picture(palm, island + Vec2{-60, 150}, 230);
    p.picture(palm, island + Vec2{70, 96}, 150);
    for (int i = 0; i < waves; ++i) {
        float near = static_cast<float>(i) / (waves - 1);
        // The square widens the gaps towards the viewer. On a screen 2000 high the first wave lies
        // 10 below the horizon, the second about 45 and the last 760.
        float top = level - 10 - near * near * screen.h * 0.36f - near * 30;
        float roll = std::sin(clock * 0.7f + static_cast<float>(i));
        Color color = mix(mix(rgb(0xBFEBF5), palette.main, 0.35f + 0.25f * near), palette.deep, 0.1f * near);
        // It shares the roll of the wave in front, so both rise together.
        if (i == 1) p.picture(boat, Vec2{screen.right() - 190, top + 24 + 6 * roll}, 150, look::white, 3 * roll);
        // A growing shift moves crests to the left, so odd waves run left and even ones right.
        drawWave(p, screen, top + 5 * roll, 7 + 12 * near, 90 + 70 * near,
                 clock * (14 + 30 * near) * (i % 2 ? 1.0f : -1.0f) + 400 * near, color);
    }
}

}  // namespace Tovani
