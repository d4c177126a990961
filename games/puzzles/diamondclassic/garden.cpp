/*
 * Gives the jewels their colours and pictures and paints the crystal garden behind the game.
 * drawGarden() works from back to front, sky, rainbow, spires, lawn, pond and clusters, and later
 * shapes hide the feet and edges of earlier ones, so the order matters. Places are mostly shares
 * of the box, which lets one garden fill a world card or a whole screen. `light` strengthens the
 * colours and adds glow and sparkle.
 */
#include "games/puzzles/diamondclassic/garden.h"

#include "engine/core/concat.h"
#include "games/puzzles/diamondclassic/board.h"
#include "platform/look/scenery.h"

namespace Tovani::Game::DiamondClassic {

using namespace engine;

namespace {

void drawCluster(Painter& p, Vec2 foot, float height, Color color) {
    // The picture is placed by its middle, so half the height lifts it to stand on `foot`.
    p.picture("crystals", foot + Vec2{0, height / 2}, height, color);
}

// A far cluster, in flat facets: a picture of that size would cost as much as the whole board.
void drawSpires(Painter& p, Vec2 foot, float height, Color color) {
    // Two leaning spires come first and the upright one covers where they meet. Each is drawn in
    // units of its own height, foot at 0 and tip at 1; at height 300 a lean of 24 moves the foot
    // 24 to the left.
    for (const auto& [lean, share] : {std::pair{24.0f, 0.58f}, {-21.0f, 0.68f}, {0.0f, 0.95f}}) {
        p.push(foot - Vec2{lean * height / 300, 0}, lean, Vec2{1, 1} * (height * share));
        p.polygon({{-0.1f, -0.1f}, {0.02f, -0.1f}, {0.03f, 0.78f}, {0, 1}, {-0.15f, 0.76f}}, color);
        p.polygon({{0.01f, -0.1f}, {0.1f, -0.1f}, {0.15f, 0.76f}, {0, 1}}, mix(color, look::ink, 0.12f));
        p.polygon({{-0.15f, 0.76f}, {0.03f, 0.72f}, {0, 1}}, mix(color, white, 0.45f));
        p.pop();
    }
}

}  // namespace

Color jewelColor(int type) {
    constexpr uint32_t colors[]{0xF2335C, 0xFF8420, 0xFFD11F, 0x22BE62, 0x2591F5, 0xC846E8, 0xDDF3FA};
    // `type` must not be negative, as it is an index; from the colour bomb up it is white.
    return type < colourBomb ? rgb(colors[type]) : white;
}

Picture jewelPicture(int type) {
    return Picture(type == starPiece ? "star" : type == colourBomb ? "colour-bomb" : concat("jewel-", type));
}

void drawGarden(Painter& p, Rect box, const look::Palette& palette, int world, float light) {
    constexpr Color airs[]{rgb(0xFFD3EC), rgb(0xA9EEF0), rgb(0xFFD9A0)};
    // `world` picks from three airs, so it must be 0 to 2.
    const Color air = airs[world], far = mix(palette.field, air, 0.3f);
    // A box 900 high gives 0.6; from 1500 up the sizes stop growing.
    const float horizon = box.y + box.h * 0.42f, size = std::min(1.0f, box.h / 1500);
    const auto across = [&](float share) { return box.x + box.w * share; };

    // The sky starts 140 below the horizon and the land ends 100 below it, so they overlap by 40
    // and leave no gap.
    const Rect sky{box.x, horizon - 140, box.w, box.top() - horizon + 140};
    p.rect(sky, Paint::vertical(sky, mix(palette.field, palette.sky, 0.25f + 0.6f * light), air));
    look::drawStars(p, {box.x, horizon + 200, box.w, box.top() - horizon - 200}, 14);
    // Radii of 760, 720 and 680 with a width of 40 make the three bands touch.
    for (int band = 0; band < 3; ++band)
        p.arc({across(0.62f), box.top() - 1090 * size}, (760 - 40 * float(band)) * size, 40 * size, -12, 192,
              jewelColor(2 * band).alpha(0.12f + 0.35f * light), false);
    for (int i = 0; i < 5; ++i)
        drawSpires(p, {across(0.25f * float(i)), horizon - 90}, (430 + look::scatter(i + world, 330)) * size,
                   mix(far, palette.main, 0.14f));

    const Rect land{box.x, box.y, box.w, horizon - 100 - box.y};
    const Color lawn = mix(palette.field, palette.main, 0.3f), front = mix(palette.main, palette.deep, 0.25f);
    // Hills: the land is painted over their lower halves in the same colour as its top edge.
    for (float share : {0.1f, 0.55f, 0.95f}) p.ellipse({across(share), land.top()}, {330, 80}, lawn);
    p.rect(land, Paint::vertical(land, lawn, palette.main));
    const Vec2 pond{box.centre().x, land.y + land.h * 0.52f}, reach{box.w * 0.33f, land.h * 0.24f};
    p.ellipse(pond - Vec2{0, 8}, reach + Vec2{22, 20}, mix(lawn, white, 0.45f));
    p.ellipse(pond, reach, Paint::linear(pond + Vec2{0, reach.y}, air, pond - Vec2{0, reach.y}, palette.field));
    look::drawRipples(p, Rect::centred(pond, reach * 1.2f), 6);
    // Clusters alternate between the left and right edge and come nearer: the first stands 6% down
    // the land, the last 71%, growing from 130 to 220 before scaling. Nearer ones are drawn later,
    // over the farther ones.
    for (int i = 0; i < 6; ++i) {
        const float in = 0.03f + look::scatter(i, 0.07f), height = (130 + 18 * float(i)) * size;
        const Vec2 foot{across(i % 2 ? 1 - in : in), land.top() - land.h * (0.06f + 0.13f * float(i))};
        const Color own = jewelColor(std::array{5, 4, 0}[(i + world) % 3]);
        p.ellipse(foot, Vec2{0.55f, 0.14f} * height, palette.shaded().alpha(0.4f));
        drawCluster(p, foot, height, mix(palette.sky, own, 0.3f + 0.45f * light));
    }
    for (int i = 0; i < 7; ++i) {
        const Vec2 foot{across(float(i) / 6), box.y + 20};
        const float height = (105 + look::scatter(i, 45, 1)) * (1 + 0.4f * light);
        const Color own = jewelColor((i + world * 2) % 6);
        // The glow's strength is 0 at light 0.5 and 0.8 at 0.9, so it fades in without a jump.
        if (light > 0.5f) p.glow(foot + Vec2{0, 70}, {150, 170}, mix(own, white, 0.6f).alpha(2 * light - 1));
        drawCluster(p, foot, height, mix(palette.sky, own, 0.4f + 0.55f * light));
        // Drawn after the cluster, to bury its foot in the foreground.
        p.ellipse(foot - Vec2{0, 24}, {130, 46}, front);
        p.sparkle(foot + Vec2{22, height}, (8 + 26 * light) * std::max(0.0f, look::sway(2, i)), white);
    }
}

}  // namespace Tovani::Game::DiamondClassic
