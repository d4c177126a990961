/*
 * Draws islands and the shallows beneath them from a table of looks. islandLook picks the entry
 * for a key, and drawIsland paints it in layers from the beach up to the three pictures that stand
 * on it. Positions count from the painter's origin with y upwards, so a caller moves and scales
 * the painter beforehand.
 */
#include "platform/hub/map/island_picture.h"

#include "platform/look/scenery.h"

namespace Tovani::Game {

namespace {

// The first entry also serves the keys that are not found here, so it has to stay in front.
constexpr IslandLook islandLooks[] = {
    {"", Palette::melon, "desert-island", "rock", "spiral-shell"},
    {"shop", Palette::strawberry, "shopping-bags", "palm-tree", "wrapped-gift"},
    {"Explore", Palette::coconut, "volcano", "pick", "gem-stone"},
    {"Eliminate", Palette::strawberry, "shortcake", "lollipop", "candy"},
    {"Agile", Palette::tangerine, "trophy", "palm-tree", "bullseye"},
    {"Brain", Palette::grape, "owl", "books", "light-bulb"},
    {"Defence", Palette::melon, "castle", "evergreen-tree", "shield"},
    {"Racing", Palette::lemon, "racing-car", "cactus", "wheel"},
    {"Boring", Palette::apple, "sloth", "umbrella-on-ground", "basketball"},
    {"Crackpot", Palette::grape, "flying-saucer", "mushroom", "hatching-chick"},
    {"Message", Palette::melon, "house", "palm-tree", "spiral-shell"},
    {"Farm", Palette::apple, "deciduous-tree", "sunflower", "red-apple"},
};

/// A lobed outline: three ellipses that melt into each other.
void drawLand(engine::Painter& p, float y, float size, const engine::Paint& paint) {
    // The size scales the lobes and their offsets but not y: at 0.82 the left lobe lies about 72
    // to the left and 20 below y.
    p.ellipse({0, y}, engine::Vec2{176, 84} * size, paint);
    p.ellipse({-88 * size, y - 24 * size}, engine::Vec2{108, 58} * size, paint);
    p.ellipse({84 * size, y - 32 * size}, engine::Vec2{112, 56} * size, paint);
}

}  // namespace

const IslandLook& islandLook(std::string_view key) {
    // The whole key must match, capitals included. The result refers to the constant table and
    // stays valid.
    const auto found = std::ranges::find(islandLooks, key, &IslandLook::key);
    return found == std::end(islandLooks) ? islandLooks[0] : *found;
}

void drawShallows(engine::Painter& p, int index) {
    const look::Palette& sea = look::palette(Palette::blueberry);
    drawLand(p, -24, 1.3f, engine::mix(sea.field, look::palette(Palette::melon).field, 0.45f));
    // For a sway of 1 the surf grows to 1.125, still inside the 1.3 of the water around it.
    drawLand(p, -26, 1.1f + 0.025f * look::sway(1.4f, index), sea.sky);
}

void drawIsland(engine::Painter& p, const IslandLook& island) {
    const look::Palette& colours = look::palette(island.palette);
    const look::Palette& beach = look::palette(Palette::coconut);
    // Each layer lies higher than the one before and covers it except for its lower rim, which
    // makes the land look thick. The order of these calls therefore matters.
    drawLand(p, -26, 1, engine::mix(beach.field, beach.main, 0.3f));
    drawLand(p, -10, 1, look::palette(Palette::tangerine).sky);
    for (float y : {2.0f, 12.0f}) drawLand(p, y, 0.82f, engine::mix(colours.main, colours.deep, 0.12f));
    drawLand(p, 28, 0.82f,
             engine::Paint::linear({120, 90}, engine::mix(colours.field, colours.sky, 0.3f), {-120, -40},
                                   engine::mix(colours.field, colours.main, 0.35f)));
    const auto stand = [&](const char* picture, engine::Vec2 foot, float height) {
        // The shadow comes first, so that the picture covers it. The picture is placed at a little
        // under half its height above the foot: the landmark, 190 high on a foot at 12, at about
        // 99.
        p.glow(foot + engine::Vec2{-6, 8}, {height * 0.5f, height * 0.13f}, colours.deep.alpha(0.3f));
        p.picture(picture, foot + engine::Vec2{0, height * 0.46f}, height);
    };
    stand(island.landmark, {0, 12}, 190);
    stand(island.left, {-116, -16}, 96);
    stand(island.right, {112, -22}, 76);
}

}  // namespace Tovani::Game
