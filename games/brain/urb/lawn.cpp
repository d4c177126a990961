/*
 * Draws the scenery behind the board, the bed, the tiles with their gutters, the egg and the
 * stars. Tile parts are drawn about the origin in a square of 100 units, and the caller moves and
 * scales them. gutterPoint and drawGutterLine share one geometry, so whatever follows the first
 * stays in the middle of the line drawn by the second. Nothing is kept between frames but the
 * outline of the egg; movement comes from the clock or from the arguments.
 */
#include "games/brain/urb/lawn.h"

#include "engine/core/time.h"
#include "platform/kit/scenery/pickets.h"
#include "platform/kit/scenery/plants.h"
#include "platform/look/scenery.h"

namespace Tovani::Game::Brain::URB {

using namespace engine;

namespace {

constexpr Color wood = rgb(0xF3BC72), bark = rgb(0x7A4322), stone = rgb(0xB9B7CF), straw = rgb(0xFFD65E);

// A tile with one opening gets {0, 0} for its second end, which is its middle. There must be at
// least one opening.
std::pair<Index, Index> endsOf(const TileP& tile) {
    return {GetPathVector(tile.paths[0]), tile.paths.size() > 1 ? GetPathVector(tile.paths[1]) : Index{}};
}

void drawWindmill(Painter& p, Vec2 foot, const look::Palette& palette) {
    p.push(foot);
    const Vec2 tower[]{{-46, 0}, {46, 0}, {28, 140}, {-28, 140}}, cap[]{{-42, 128}, {42, 128}, {0, 188}};
    p.fill(Path::rounded(tower, 10), Paint::linear({-46, 0}, look::sand, {20, 0}, look::paper));
    p.fill(Path::rounded(cap, 12), palette.pop);
    p.roundBox({-13, 0, 26, 44}, {13, 13, 0, 0}, mix(wood, bark, 0.5f));
    for (int sail = 0; sail < 4; ++sail) {
        // At 24 degrees a second 15 seconds make a full turn, so the clock's wrap doesn't show.
        p.push({0, 134}, 90 * static_cast<float>(sail) - 24 * static_cast<float>(std::fmod(Time::now, 15)));
        p.roundBox({0, 26, 28, 70}, 7, white);
        p.line({}, {0, 94}, 7, mix(wood, bark, 0.35f));
        p.pop();
    }
    p.circle({0, 134}, 9, bark);
    p.pop();
}

void drawHenhouse(Painter& p, Vec2 foot, const look::Palette& palette) {
    p.push(foot);
    const Vec2 walls[]{{-74, 0}, {74, 0}, {74, 100}, {0, 156}, {-74, 100}}, eaves[]{{-90, 94}, {0, 162}, {90, 94}};
    p.fill(Path::rounded(walls, 8),
           Paint::linear({-74, 0}, mix(palette.pop, bark, 0.2f), {74, 0}, look::lit(palette.pop)));
    p.line(eaves, 22, look::paper);
    p.circle({0, 84}, 33, look::paper);
    p.circle({0, 84}, 25, bark);
    p.picture("front-facing-baby-chick", Vec2{0, 82}, 44, white, 8 * look::sway(2));
    p.pop();
}

void drawNest(Painter& p, Index opening) {
    const float gap = angleOf(toVec(opening));
    // Leaves 96 degrees open towards the pipe, for the egg to come in.
    p.arc({}, 31, 13, gap + 48, gap + 312, mix(straw, bark, 0.3f));
    for (int i = 0; i < 9; ++i) {
        // The straws begin at 46 to 270 degrees from the opening and reach 40 further, so they too
        // keep clear of it.
        const float degrees = gap + 46 + 28 * static_cast<float>(i);
        p.line(Vec2{35, 0}.rotated(degrees), Vec2{30, 0}.rotated(degrees + 40), 4, i % 2 ? look::lit(straw) : straw);
    }
}

}  // namespace

const char* cropOf(int world) {
    static constexpr const char* crops[] = {"tulip", "sunflower", "carrot", "mushroom"};
    // The mask brings larger numbers back to the four crops: world 5 grows sunflowers.
    return crops[world & 3];
}

void drawLawn(Painter& p, Rect screen, const look::Palette& palette, int world) {
    static constexpr Color skies[] = {rgb(0xB5E6F2), rgb(0x9DD2FA), rgb(0xFFD9A0), rgb(0xE5C4F2)};
    // The horizon, 24 units above the top of the board. Things are painted from back to front: the
    // lawn reaches 40 above this line and so hides the feet of the hills, while the henhouse comes
    // later and stands on it.
    const float edge = boardY() + boardSide / 2 + 24;
    const Rect sky{screen.x, edge, screen.w, screen.top() - edge},
        lawn{screen.x, screen.y, screen.w, edge + 40 - screen.y};
    look::drawSky(p, sky, {.above = skies[world & 3], .below = palette.sky, .light = {300, edge + 230}, .reach = 260},
                  {{{-250, edge + 250}, 190, 0.7f}, {{330, edge + 620}, 230, 0.6f}, {{-380, edge + 700}, 170, 0.6f}});
    p.ellipse({300, edge}, {520, 150}, mix(palette.sky, palette.main, 0.3f));
    p.ellipse({-340, edge - 10}, {480, 130}, mix(palette.sky, palette.main, 0.5f));
    look::drawTree(p, {262, edge + 70}, 130, mix(palette.sky, palette.main, 0.8f), mix(wood, bark, 0.4f));
    drawWindmill(p, {420, edge + 40}, palette);
    p.rect(lawn, Paint::vertical(lawn, mix(palette.field, palette.main, 0.4f), palette.field));
    drawHenhouse(p, {-400, edge + 24}, palette);
    p.line({-300, edge + 42}, {340, edge + 42}, 9, look::sand);
    drawPickets(p, {-297, edge + 18, 636, 46}, 22, 44, look::paper);

    const Picture crop(cropOf(world));
    for (int i = 0; i < 8; ++i) {
        const float x = screen.x + 50 + 140 * static_cast<float>(i);
        p.picture(crop, Vec2{x, screen.y + 78 + look::scatter(i, 18)}, 84, white, 6 * look::sway(1.3f, i));
    }
    // Painted after the crop, so these mounds cover the lower ends of the plants.
    for (int i = 0; i < 9; ++i)
        p.ellipse({screen.x + 135 * static_cast<float>(i), screen.y}, {100, 50 + look::scatter(i, 16, 1)},
                  i % 2 ? palette.main : mix(palette.main, palette.deep, 0.16f));
    // What is free between the controls under the board and the crop. With 100 units or less there
    // is no room for the chicks, and none are drawn.
    const float room = boardY() - boardSide / 2 - 260 - screen.y - 130;  // taller screens have it
    for (int i = 0; room > 100 && i < 3; ++i) {
        // The chicks go left at 36 units a second, 110 apart, and start again from the right after
        // 1200 units, about 33 seconds.
        const float x =
            600 - look::wrapped(static_cast<float>(Time::now) * 36 + 700 - 110 * static_cast<float>(i), 1200);
        // The absolute value makes the sway a hop that doesn't dip below the line.
        p.picture("baby-chick", Vec2{x, screen.y + 130 + room / 2 + 8 * std::fabs(look::sway(6, i))}, 76);
    }
}

void drawBed(Painter& p, const look::Palette& palette, int size) {
    const Rect bed = Rect::centred({}, {boardSide + 48, boardSide + 48});
    const Color turf = mix(palette.main, palette.deep, 0.42f), hollow = mix(palette.main, palette.deep, 0.66f);
    look::lipBox(p, bed, 56, turf, turf, mix(palette.main, palette.deep, 0.75f), 16);
    const float width = boardSide / static_cast<float>(size);
    for (Index cell : CellGrid<char>(size, size).cells()) {
        // Must agree with Gutters::GetLocalPosition, or the hollows won't lie under the tiles.
        const Vec2 at = (toVec(cell) + Vec2{0.5f, 0.5f}) * width - Vec2{boardSide, boardSide} / 2;
        p.roundBox(Rect::centred(at, {width - 14, width - 14}), width * 0.15f, hollow);
        // The number differs for each cell up to size 5, so the tufts aren't strewn alike.
        drawTuft(p, at + look::scatter(cell.x + 5 * cell.y, Rect::centred({}, Vec2{width, width} * 0.45f)), turf);
    }
}

Vec2 gutterPoint(Index from, Index to, float share) {
    // Edges lie 50 from the middle of the tile.
    const Vec2 a = toVec(from) * 50, b = toVec(to) * 50;
    if (cross(a, b) == 0) return mix(a, b, share);
    // A quarter circle about the corner a + b: share 0 gives a, share 1 gives b. From the left to
    // the top the corner is {-50, 50}, and halfway lies {-14.6, 14.6}.
    return a + b - b * std::cos(share * pi / 2) - a * std::sin(share * pi / 2);
}

Vec2 starPlace(const TileP& tile) {
    if (tile.paths.size() < 2) return {};
    // On a straight pipe the ends cancel out and the star sits in the middle. On a bend it moves
    // 13 each way towards the corner, close to the line of the gutter.
    return toVec(endsOf(tile).first + endsOf(tile).second) * 13;
}

void drawGutterLine(Painter& p, Index from, Index to, float width, Color color) {
    const Vec2 a = toVec(from) * 50, b = toVec(to) * 50;
    if (cross(a, b) == 0) {
        // The side along the pipe is 100 long, or 50 for a pipe that ends in the middle; the side
        // across has no span and takes the width.
        const Vec2 span{std::fabs(a.x - b.x), std::fabs(a.y - b.y)};
        return p.rect(Rect::centred((a + b) / 2, {span.x > 0 ? span.x : width, span.y > 0 ? span.y : width}), color);
    }
    // The angle from the corner to the middle of the tile; 45 degrees to each side reach the two
    // edges.
    const float middle = angleOf(-(a + b));
    p.arc(a + b, 50, width, middle - 45, middle + 45, color, false);
}

void drawTile(Painter& p, const look::Palette& palette, const TileP& tile, float joined) {
    // Leans on the order of Tile::Type, in which start and goal come before Fixed.
    const bool slides = tile.type == Tile::Type::Normal, isEnd = tile.type < Tile::Type::Fixed;
    const Color face = slides ? wood : isEnd ? palette.pop : stone;
    const Color dark = slides ? mix(wood, bark, 0.45f) : look::shaded(face);
    if (slides) {
        look::lipBox(p, {-48.5f, -42, 97, 90.5f}, 15, look::lit(face), face, dark, 6.5f);
        for (float y : {-17.0f, 23.0f}) p.line({-42, y}, {42, y}, 1.4f, dark.alpha(0.3f));
    } else {
        p.roundBox(Rect::centred({}, {97, 97}), 9, face);
        for (Vec2 bolt : {Vec2{-37, -37}, {37, -37}, {-37, 37}, {37, 37}}) {
            p.circle(bolt, 5.5f, dark);
            p.circle(bolt + Vec2{0.7f, 1}, 3.6f, look::lit(look::lit(face)));
        }
    }
    if (tile.paths.empty()) return;
    const auto [from, to] = endsOf(tile);
    const Color groove = slides || isEnd ? bark : rgb(0x554870);
    // Widest first, so each layer leaves a rim of the one below. The innermost turns to straw as
    // joined goes to 1.
    const std::pair<float, Color> layers[]{
        {43, mix(face, look::paper, 0.7f)}, {34, groove}, {22, mix(mix(groove, face, 0.18f), straw, joined)}};
    for (const auto& [width, color] : layers) {
        drawGutterLine(p, from, to, width, color);
        // A bowl around the middle, wider than the pipe, for the egg to lie in.
        if (isEnd) p.circle({}, width / 2 + 10, color);
    }
    if (tile.type == Tile::Type::Goal) drawNest(p, from);
}

void drawEgg(Painter& p, float degrees) {
    p.glow({-2, -6}, {27, 27}, bark.alpha(0.7f));
    static const Path shell =
        Path::svg("M0 -23C11 -23 18 -6 18 5C18 16 10 22 0 22C-10 22 -18 16 -18 5C-18 -6 -11 -23 0 -23Z");
    p.push({}, degrees);
    // The light is turned back by the same angle, so it stays at the upper right while the shell
    // and its freckles roll.
    p.fill(shell, Paint::radial(Vec2{6, 9}.rotated(-degrees), 36, white, rgb(0xF0D9C8)));
    for (Vec2 freckle : {Vec2{-7, -8}, {-1, -13}, {-10, 0}}) p.circle(freckle, 1.6f, wood);
    p.pop();
}

void drawSpinningStar(Painter& p, Vec2 at, float size, float turn) {
    // The width swings between 0.6 and 1 of the full size, so the star seems to turn without
    // showing its edge.
    p.push(at, 0, {0.8f + 0.2f * std::cos(turn), 1});
    p.picture("ui/star", Vec2{0, -size * 0.04f}, size * 1.36f, look::sunLip);
    p.picture("ui/star", Vec2{}, size * 1.3f, white);
    p.picture("star", Vec2{}, size);
    p.pop();
}

}  // namespace Tovani::Game::Brain::URB
