/*
 * Draws what the D11 board shows: the landscape behind it, the numbered turnips and the ladder of
 * numbers above. Each picture is painted from back to front, so the order of the calls decides
 * what covers what. The bed is placed by patch and turnipSide, the same measures the controller
 * turns touches into cells with. Ladder and bricks share turnipColor and digitColor, so a number
 * looks alike in both.
 */
#include "games/eliminate/d11/garden.h"

#include "platform/kit/scenery/pickets.h"
#include "platform/look/scenery.h"

namespace Tovani::Game::Eliminate::D11 {

using namespace engine;

namespace {

constexpr Color wood = rgb(0xE9B583);

Color digitColor(int number) { return number <= 2 || number == goalNumber ? look::ink : look::white; }

void drawFence(Painter& p, float foot, const look::Palette& c) {
    // The rails go first so that the pickets cover them. The second row is shifted by 90, half of
    // the 180 handed to drawPickets, and stands in front.
    for (float up : {50.0f, 116.0f}) p.rect({-540, foot + up, 1080, 22}, look::shaded(wood));
    for (const Rect row : {Rect{-524, foot, 1080, 176}, Rect{-434, foot, 1080, 190}})
        drawPickets(p, row, 58, 180, Paint::vertical(row, wood, mix(wood, c.main, 0.25f)));
}

}  // namespace

Color turnipColor(int number) {
    // Numbers past the table are clamped: 0 takes the first colour, 25 the twelfth.
    constexpr uint32_t all[]{0xFFF6E6, 0xFFC93F, 0xF7699A, 0x2BB598, 0x4F9BF2, 0xFF8B38,
                             0x9463EA, 0xE23B4E, 0x74B530, 0xC94CC4, 0xFFE98A, 0x4A52C8};
    return rgb(all[std::clamp(number, 1, 12) - 1]);
}

void drawGarden(Painter& p, Rect screen, const look::Palette& c) {
    const float horizon = patch.top() + 20;
    look::drawSky(p, screen, {.light = {330, horizon + 290}, .reach = 380, .sun = 76},
                  {{{-330, horizon + 370}, 260, 0.8f}, {{130, horizon + 270}, 190, 0.7f}});
    p.ellipse({-300, horizon}, {520, 250}, mix(c.sky, c.pop, 0.22f));
    p.ellipse({380, horizon - 20}, {480, 230}, mix(c.sky, c.pop, 0.36f));
    drawFence(p, horizon - 30, c);
    // Painted after the fence, whose foot lies 30 below the horizon, so the grass hides it.
    const Rect lawn{screen.x, screen.y, screen.w, horizon - screen.y};
    p.rect(lawn, Paint::vertical(lawn, mix(c.sky, c.pop, 0.55f), c.pop));
    for (int i = 0; i < 4; ++i)
        look::drawFlower(p, {90 + 120.0f * i + 3 * look::sway(1.2f, i), horizon - 10}, 100 + look::scatter(i, 50),
                         i % 2 ? look::sun : c.main, look::leafLip);
    for (int i = 0; i < 8; ++i) {
        const Vec2 foot{-490 + 140.0f * i, screen.y};
        // The centre lies 40 below the screen's lower edge, so only the top of the bush shows.
        p.circle(foot - Vec2{0, 40}, 90 + look::scatter(i, 24), mix(c.pop, look::leafLip, 0.4f + 0.3f * (i % 2)));
        look::drawFlower(p, foot + Vec2{0, 20}, 70 + look::scatter(i, 40, 1), i % 2 ? look::white : c.field,
                         look::leaf);
    }

    // The wood reaches 34 beyond the patch and the soil 10, which leaves a frame of 24.
    look::lipBox(p, patch.grown(34), 60, look::lit(wood), wood, look::shaded(wood), 22);
    p.roundBox(patch.grown(10), 40, mix(soil, c.deep, 0.3f));
    for (int row = 0; row < 5; ++row)
        p.roundBox({patch.x + 4, patch.y + turnipSide * row + 4, patch.w - 8, turnipSide * 0.62f}, 40,
                   mix(soil, wood, 0.14f));
}

void drawTurnip(Painter& p, const Brick& brick) {
    const Color color = turnipColor(brick.number);
    if (brick.number >= goalNumber) {
        // The ears shoot up from the bulb as the brick grows in. They are drawn before the bulb,
        // so that it covers their roots.
        const float up = ease::outBack(brick.grown.share(0.5f));
        for (float side : {-1.0f, 1.0f}) {
            p.push({side * 28, 40}, -side * (10 + 3 * look::sway(3)), {1, up});
            p.ellipse({0, 56}, {24, 66}, look::white);
            p.ellipse({0, 58}, {11, 46}, rgb(0xFFA9BC));
            p.pop();
        }
    } else {
        p.picture("greens", Vec2{0, 68}, 58);
    }
    p.picture("bulb", Vec2{0, -14}, 168, color);
    p.text(std::to_string(brick.number), {0, -4}, look::round(brick.number < 10 ? 96 : 80, digitColor(brick.number)));
}

void drawLadder(Painter& p, Vec2 centre, int highest, const look::Palette& c) {
    p.roundBox(Rect::centred(centre, {984, 124}), 52, look::white.alpha(0.8f));
    for (int number = 1; number <= goalNumber; ++number) {
        // Number 6 sits in the centre, 1 at -430 and 11 at 430. With a highest of 5, bulbs 1 to 4
        // are small, 5 is large and 6 gets the ring.
        const Vec2 at = centre + Vec2{86.0f * (number - 6), 0};
        const bool reached = number <= highest;
        if (reached) p.picture("bulb", at - Vec2{0, 5}, number == highest ? 96 : 78, turnipColor(number));
        else if (number == highest + 1) p.ring(at, 34, 5, c.main);
        p.text(std::to_string(number), at, look::round(40, reached ? digitColor(number) : c.deep.alpha(0.6f)));
    }
}

}  // namespace Tovani::Game::Eliminate::D11
