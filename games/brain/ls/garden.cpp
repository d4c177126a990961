/*
 * Paints the backdrop and supplies colours for it and for the pieces. One theme index, shared by
 * the whole program and moved on by ChangeColor, decides what GetColor returns, so the next
 * repaint shows the new theme. lawnEdge gives the line between sky and lawn, on which the scenery
 * as well as the size and place of the board depend.
 */
#include "games/brain/ls/garden.h"

#include <map>

#include "platform/kit/grid_layout.h"
#include "platform/kit/scenery/pickets.h"
#include "platform/kit/scenery/plants.h"
#include "platform/look/scenery.h"

namespace Tovani::Game::Brain::LS {

using namespace engine;
using GameColorManager::GetColor;

namespace {

const std::map<GameElementColorType, Color> listColorModeDefine[] = {
    {{TOP_BAR, rgb(0xF1FACF)},
     {BOTTOM_BAR, rgb(0x67BC48)},
     {BACKGROUND, rgb(0xE4F5B8)},
     {GP_CELL, rgb(0xFFD65E)},
     {BEGINNER_COLOR, rgb(0x24A05A)},
     {MEDIUM_COLOR, rgb(0xFF7350)},
     {EXPERT_COLOR, rgb(0x2399D6)},
     {MASTER_COLOR, rgb(0x8558E4)}},
    {{TOP_BAR, rgb(0xFFD9B0)},
     {BOTTOM_BAR, rgb(0x2E8464)},
     {BACKGROUND, rgb(0x27633F)},
     {GP_CELL, rgb(0x5E9E4A)},
     {BEGINNER_COLOR, rgb(0xC3E68C)},
     {MEDIUM_COLOR, rgb(0xFF9E7A)},
     {EXPERT_COLOR, rgb(0x9DD2FA)},
     {MASTER_COLOR, rgb(0xFFD65E)}},
};
std::size_t colorModeID = 0;

}  // namespace

Color GameColorManager::GetColor(GameElementColorType type) {
    const auto& theme = listColorModeDefine[colorModeID];
    return theme.contains(type) ? theme.at(type) : white;
}

void GameColorManager::ChangeColor() { colorModeID = (colorModeID + 1) % std::size(listColorModeDefine); }

Color GetDarkColor(Color color) {
    // Takes 20 steps of 255 off a channel: 50/255 becomes 30/255, while 10/255 stops at 0 instead
    // of going negative.
    const auto darker = [](float channel) { return std::max(0.0f, channel - 20.0f / 255); };
    return {darker(color.r), darker(color.g), darker(color.b), color.a};
}

float lawnEdge() {
    const Rect room = freeRoom();
    // In a room 1576 high the edge lies 230 below the top. Each further unit of height lowers it
    // by 0.4, so a height of 1826 gives 330; a lower room brings it closer to the top.
    return room.top() - 230 - (room.h - 1576) * 0.4f;
}

void drawGarden(Painter& p, Rect screen, const look::Palette& palette) {
    const float edge = lawnEdge();
    const Color sky = GetColor(TOP_BAR), grass = GetColor(BOTTOM_BAR);
    look::drawSky(p, {screen.x, edge, screen.w, screen.top() - edge},
                  {.above = sky, .below = mix(sky, white, 0.5f), .light = {300, edge + 210}, .reach = 280, .sun = 62},
                  {{{-290, edge + 270}, 200, 0.8f}});
    for (int bush = 0; bush < 8; ++bush)
        p.circle({-540 + 155.0f * bush, edge + 10}, 95 + look::scatter(bush, 55), mix(sky, grass, 0.45f));
    p.rect({screen.x, edge + 40, screen.w, 20}, look::sand);
    drawPickets(p, {screen.x + 14, edge - 10, screen.w, 116}, 46, 72, look::paper);
    // The lawn comes after the bushes and pickets because it hides their feet: the pickets start
    // 10 below the edge, and the bushes are centred only 10 above it.
    const Rect lawn{screen.x, screen.y, screen.w, edge - screen.y};
    p.rect(lawn, Paint::vertical(lawn, mix(grass, sky, 0.35f), grass));
    for (int tuft = 0; tuft < 44; ++tuft) {
        const Vec2 foot = look::scatter(tuft, lawn.grown(-16));
        // Of the 44 places, the 11 divisible by 4 get flowers. Those also divisible by 8 take the
        // sunlight colour, the other flowers the paper one.
        if (tuft % 4 == 0)
            look::drawFlower(p, foot, 50, tuft % 8 ? look::paper : look::sunLight, mix(grass, palette.deep, 0.3f));
        else drawTuft(p, foot, mix(grass, palette.deep, 0.16f), look::sway(1.2f, tuft));
    }
    p.picture("sunflower", {440, edge + 66}, 180, white, 3 * look::sway(1));
    p.picture("tulip", {330, edge + 34}, 110, white, 4 * look::sway(1.2f, 1));
    p.picture("potted-plant", {-440, edge + 50}, 150);
}

}  // namespace Tovani::Game::Brain::LS
