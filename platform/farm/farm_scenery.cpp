
/*
 * Paints the farm's landscape and its round bed from plain shapes, working from back to front so
 * that nearer parts cover the lower edges of farther ones. `addFarmScenery` hangs sky and land on
 * one field object, whose origin is the middle of the bed, with y running upwards. The bed is not
 * part of that drawing: callers paint it themselves with `drawFarmBed`, so that its soil can
 * change. `farmClock` gives the time that moves the clouds.
 */
#include "platform/farm/farm_scenery.h"

#include "engine/scene/ornaments.h"
#include "engine/scene/stage.h"
#include "platform/look/backdrop.h"

namespace Tovani {

namespace {

using engine::mix;
using engine::Paint;
using engine::Painter;
using engine::Rect;
using engine::rgb;
using engine::Vec2;

void drawFarmSky(Painter& p, Rect land) {
    // The sky can begin at 240 because the two farthest hills are filled down to that height.
    const Rect sky{land.x, 240, land.w, land.top() - 240};
    p.rect(sky, Paint::linear({0, 380}, rgb(0xFFF6D6), {0, 1150}, rgb(0x8FD2F5)));
    p.glow({330, 760}, {420, 420}, rgb(0xFFF9DC, 0.75f));
    for (const auto& [x, y, width] :
         {std::array{180.0f, 800.0f, 250.0f}, {1010.0f, 700.0f, 190.0f}, {620.0f, 1010.0f, 290.0f}})
        look::drawCloud(p, {std::fmod(x + farmClock() * width / 40, 1500.0f) - 750 + 60, y}, width,
                        look::white.alpha(0.72f));
}

void drawFarmFence(Painter& p) {
    // The fence follows the hill as a parabola, 176 high in the middle and about 125 at x = 600.
    const auto foot = [](float x) { return Vec2{x, 176 - x * x / 7000}; };
    for (float x = -600; x < 600; x += 80)
        for (const float up : {26.0f, 58.0f})
            p.line(foot(x) + Vec2{0, up}, foot(x + 80) + Vec2{0, up}, 11, rgb(0xEFDDBB));
    // Posts stand where the straight rails meet and are drawn after them, which hides the joints.
    for (float x = -520; x < 560; x += 80)
        p.roundBox({x - 13, foot(x).y - 4, 26, 92}, {13, 13, 4, 4},
                   Paint::linear({x - 13, 0}, rgb(0xF3E3C4), {x + 13, 0}, rgb(0xFFFCF1)));
}

void drawFarmLand(Painter& p, Rect land) {
    // Each hill is a curve closed by straight sides down to `down`. That level has to lie behind
    // the next hill, or a gap would show.
    const auto hill = [&](Vec2 left, Vec2 one, Vec2 two, Vec2 right, float down, const Paint& paint) {
        engine::Path path;
        path.moveTo(left).curveTo(one, two, right).lineTo({right.x, down}).lineTo({left.x, down}).close();
        p.fill(path, paint);
    };
    // Four units beyond the screen on either side keep the hills' upright edges out of sight.
    const float l = land.x - 4, r = land.right() + 4;
    hill({l, 470}, {-250, 520}, {-100, 330}, {200, 330}, 240, rgb(0xCDEBC0));
    hill({-200, 300}, {100, 340}, {260, 520}, {r, 450}, 240,
         Paint::linear({0, 470}, rgb(0xBFE6A4), {0, 280}, rgb(0xA5DA98)));
    for (const auto& [x, y, tall] :
         {std::array{-150.0f, 372.0f, 84.0f}, {-110.0f, 362.0f, 60.0f}, {170.0f, 392.0f, 76.0f}})
        look::drawTree(p, {x, y}, tall, rgb(0x92CF92), rgb(0x8DB090));
    hill({l, 340}, {-250, 380}, {150, 230}, {r, 310}, 100,
         Paint::linear({0, 350}, rgb(0xA9DD7E), {0, 150}, rgb(0x86CB6C)));
    hill({l, 140}, {-200, 198}, {200, 198}, {r, 140}, land.y,
         Paint::linear({0, 180}, rgb(0xB4E271), {0, land.y}, rgb(0x4DAE5B)));
    drawFarmFence(p);

    constexpr engine::Color petals[] = {rgb(0xFFFFFF), rgb(0xFF9DB2), rgb(0xFFFFFF), rgb(0xC7A6FF)};
    int i = 0;
    // Lower flowers are nearer and so larger: y = -130 gives 75, y = 92 about 53.
    for (const Vec2 at : {Vec2{-500, -130}, {-455, -165}, {505, 70}, {462, 92}, {-290, 104}})
        look::drawFlower(p, at, 62 - at.y * 0.1f, petals[i++ % 4], rgb(0x3F9A55));
    hill({l, land.y + 190}, {-200, land.y + 110}, {200, land.y + 130}, {r, land.y + 220}, land.y,
         Paint::linear({0, land.y + 220}, rgb(0x47A65A), {0, land.y}, rgb(0x2F8A52)));
}

}  // namespace

// Starting again after ten hours keeps the float fine enough for smooth movement. By then the
// three clouds have made 150, 114 and 174 whole rounds, so none of them jumps.
float farmClock() { return static_cast<float>(std::fmod(engine::Ornaments::now, 36'000)); }

engine::Object& addFarmScenery(engine::Object& canvas) {
    const Vec2 screen = engine::stage().screen();
    // The bed lies 660 above the bottom inset on a screen 1920 high; one of 2400 adds 480 * 0.3 =
    // 144.
    const float up = 660 + engine::stage().bottomInset + (screen.y - 1920) * 0.3f;
    engine::Object& field = canvas.child("Field").anchored({0.5f, 0}).at(0, up);
    // This is the whole screen in the field's own coordinates, hence the negative `up`. It is
    // taken once, when the field is made.
    field.add<look::Drawing>([land = Rect{-screen.x / 2, -up, screen.x, screen.y}](Painter& p, Rect) {
        drawFarmSky(p, land);
        drawFarmLand(p, land);
    });
    return field;
}

void drawFarmBed(Painter& p, float wet) {
    constexpr Vec2 rim{282, 88};
    constexpr float wall = 62;
    p.glow({-24, -wall - 14}, rim * 1.32f, rgb(0x1B4A27, 0.42f));
    const Paint wood = Paint::linear({-rim.x, 0}, rgb(0x96545A), {rim.x * 0.8f, 0}, rgb(0xDB935A));
    // The wall is a lower ellipse joined to a rectangle; the rim drawn later covers its upper
    // edge.
    p.ellipse({0, -wall}, rim, wood);
    p.rect({-rim.x, -wall, 2 * rim.x, wall}, wood);
    for (int plank = 1; plank < 11; ++plank) {
        // Equal angles on the front half make the ten gaps between boards narrow towards the
        // sides, as on a round tub: about 33 between the outermost two, 80 in the middle.
        const float angle = engine::pi * static_cast<float>(plank) / 11;
        const Vec2 at{std::cos(angle) * rim.x, -std::sin(angle) * rim.y};
        p.line(at, at - Vec2{0, wall - 6}, 5, rgb(0x6B3450, 0.22f));
    }
    p.ellipse({}, rim + Vec2{8, 4}, Paint::linear({-rim.x, -60}, rgb(0xDFA268), {rim.x, 60}, rgb(0xFBD596)));
    p.ellipse({0, 3}, rim - Vec2{26, 17}, mix(rgb(0x74414A), rgb(0x55304A), wet));
    p.ellipse(
        {0, -2}, rim - Vec2{40, 24},
        Paint::radial({50, 24}, 260, mix(rgb(0xB07A54), rgb(0x7E4E44), wet), mix(rgb(0x83504A), rgb(0x5E3648), wet)));
    for (const Vec2 at : {Vec2{-170, 6}, {-120, -30}, {150, -20}, {196, 8}, {84, -42}, {-96, 34}, {120, 32}})
        p.ellipse(at, {13, 6}, rgb(0xFFD9A0, 0.2f));
}

}  // namespace Tovani
