/*
 * Shows one board and turns touches into moves. Presses and releases go to the game, update() lets
 * it finish the turn and then moves each tile's wet towards what the trace found, and draw()
 * paints from both. The game knows at once which tiles are connected, whereas wet follows over
 * several frames, so onCompleted can come before the water has reached the last goal and onGoal
 * has been called for it.
 */
#include "games/brain/cp/tiles.h"

#include "engine/core/random.h"
#include "engine/sound/sound.h"
#include "engine/ui/hit.h"
#include "platform/look/scenery.h"

namespace Tovani::Game::Brain::CP {

using namespace engine;

namespace {

constexpr float gravity = 9.81f, lowest = -20;  // in cells

}  // namespace

// The cell is as large as the room allows, but 280 at most: a board of 4 by 5 in a room of 1000 by
// 1000 gets min(280, 250, 200) = 200.
Tiles::Tiles(const look::Palette& palette, Board board, Vec2 room)
    : game(std::move(board)),
      layout{game.graph.width(), game.graph.height(),
             std::min({280.0f, room.x / game.graph.width(), room.y / game.graph.height()})},
      palette(palette),
      tiles(layout.columns, layout.rows) {
    for (Index cell : tiles.cells()) {
        const Node& node = game.graph[cell];
        // With -1 the start and the goals stand at full size from the first frame; the others pop
        // up 0.2 to 0.6 s later.
        tiles[cell].randomTime = node.isStartNode || node.isGoalNode ? -1 : dice().range(0.2f, 0.6f);
    }
    // Nothing flows into the start, so it is filled here; flow() looks up parentPoint only for
    // tiles that aren't full.
    tiles[game.startNode].wet = 1;
}

void Tiles::awake() {
    object().sized(layout.box().size());
    bursts = &object().child("Bursts").add<look::Bursts>(palette);
}

float Tiles::goalsReached() const {
    float sum = 0;
    for (Index goal : game.goalNodes) sum += tiles[goal].wet / static_cast<float>(game.goalNodes.size());
    return sum;
}

std::optional<Index> Tiles::GetTileClicked(const Touch& touch) const {
    return layout.cellAt(toLocal(object(), touch.position));
}

void Tiles::onPress(const Touch& touch) {
    finger = touch.finger;
    held = GetTileClicked(touch);
    game.press(held);
}

void Tiles::onRelease(const Touch& touch) {
    if (touch.finger != finger) return;
    const auto cell = GetTileClicked(touch);
    // A fixed tile takes its move too, which turns nothing, and shakes to say no. *cell is read
    // only after release() has reported a move.
    if (game.release(cell) && game.graph[*cell].isFixed) tiles[*cell].refused.mark();
    letGo();
}

void Tiles::letGo() {
    // The game isn't told of a cancel, but a late release of that finger no longer matches and so
    // doesn't reach it.
    finger = -1;
    held.reset();
}

void Tiles::update() {
    if (game.advance(Time::delta)) {
        sounds().play("moveTileSound");
        if (game.levelCompleted) complete();
    }
    for (Index cell : tiles.cells()) flow(cell);
}

/// A tile fills once the one before it is half full.
void Tiles::flow(Index cell) {
    // parentPoint is the way the water was running, so one step back from the cell is the tile
    // that feeds it: running right, (2, 0) is fed from (1, 0).
    const Node& node = game.graph[cell];
    Tile& tile = tiles[cell];
    if (!node.connected) {
        if (node.isGoalNode && tile.wet == 1) sounds().play("drop");
        tile.wet = std::max(0.0f, tile.wet - Time::delta * 7);
    } else if (tile.wet < 1 && tiles[cell - sideSteps[node.parentPoint]].wet > 0.45f) {
        if (tile.wet == 0) sounds().play("trickle", {.variant = 1 + cell.y % 5});
        tile.wet = std::min(1.0f, tile.wet + Time::delta * 14);
        // What follows runs once for each filling; a goal that ran dry and fills again calls
        // onGoal() again.
        if (tile.wet < 1) return;
        tile.filled.mark();
        if (!node.isGoalNode) return;
        sounds().play("goalSound");
        bursts->spark(layout.centre(cell), layout.cell * 0.55f);
        onGoal();
    }
}

void Tiles::complete() {
    completed.mark();
    // Tiles right of the middle are thrown left and the others right, so they cross in front of
    // the board. Only those for which falls() holds make use of it.
    for (Index cell : tiles.cells())
        tiles[cell].impulse = {dice().range(2.0f, 6.0f) * (layout.centre(cell).x > 0 ? -1 : 1),
                               dice().range(4.0f, 8.0f)};
    onCompleted();
}

void Tiles::draw(Painter& p) {
    look::lipBox(p, layout.box().grown(16), 40, palette.shaded(), mix(palette.main, palette.deep, 0.65f), palette.deep,
                 12);
    auto shown = tiles.cells();
    std::erase_if(shown,
                  [this](Index cell) { return !game.graph[cell].exists() || built.since() < tiles[cell].randomTime; });
    const auto falling = std::ranges::stable_partition(shown, [this](Index cell) { return !falls(cell); });
    const std::span staying(shown.begin(), falling.begin());
    // Layer by layer rather than tile by tile, or a neighbour's plate would cover drops that hang
    // over the edge.
    for (auto layer : {&Tiles::drawPlate, &Tiles::drawTile, &Tiles::drawWater})
        for (Index cell : staying) {
            place(p, cell);
            (this->*layer)(p, cell);
            p.pop();
        }
    for (Index cell : falling) {
        const float t = completed.since();
        // Thrown with (2, 6), a tile is at (2, 1.1) after one second and at (4, -7.6) after two;
        // below -20 it is no longer drawn.
        const Vec2 way = tiles[cell].impulse * t - Vec2{0, gravity * t * t / 2};
        if (way.y < lowest) continue;
        p.push(layout.centre(cell) + way * layout.cell, 360 * t);
        drawPlate(p, cell);
        drawTile(p, cell);
        p.pop();
    }
}

void Tiles::place(Painter& p, Index cell) const {
    const Tile& tile = tiles[cell];
    const bool pressed = held == cell && !game.graph[cell].isFixed && !game.levelCompleted;
    const float scale = std::min(pressed ? 0.94f : 1.0f, 0.1f + 3 * (built.since() - tile.randomTime));
    const float shake = 10 * tile.refused.wobble(0.3f, 84);
    p.push(layout.centre(cell) + Vec2{shake, 0}, 0, {scale, scale});
}

void Tiles::drawPlate(Painter& p, Index cell) const {
    const float side = layout.cell, wet = tiles[cell].wet;
    if (!game.graph[cell].isFixed)
        return look::lipBox(p, Rect::centred({0, side * 0.025f}, Vec2{0.94f, 0.89f} * side), side * 0.18f,
                            mix(look::paper, palette.sky, wet), mix(look::line, palette.field, wet),
                            mix(look::shaded(look::sand), palette.main, wet), side * 0.05f);
    p.roundBox(Rect::centred({}, Vec2{0.94f, 0.94f} * side), side * 0.18f, palette.deep);
    for (Vec2 corner : {Vec2{-1, -1}, {-1, 1}, {1, -1}, {1, 1}})
        p.circle(corner * (side * 0.355f), side * 0.04f, palette.field);
}

void Tiles::drawTile(Painter& p, Index cell) const {
    const Node& node = game.graph[cell];
    const Tile& tile = tiles[cell];
    const float side = layout.cell, swell = tile.filled.hump(0.3f);
    drawPipe(p, node.openings(), side, tile.wet, game.degreesToGo(cell));
    if (node.isStartNode) {
        p.circle({}, side * 0.33f, palette.lit());
        p.ring({0, -side * 0.03f}, side * 0.29f, side * 0.11f, look::shaded(look::berry));
        for (float spoke : {0.0f, 60.0f, 120.0f}) {
            const Vec2 end = Vec2{side * 0.28f, 0}.rotated(spoke - built.since() * 40);
            p.line(-end, end, side * 0.06f, look::berry);
        }
        p.ring({}, side * 0.29f, side * 0.11f, look::lit(look::berry));
        p.circle({}, side * 0.09f, look::sun);
    } else if (node.isGoalNode) {
        p.circle({}, side * 0.36f, palette.pop);
        p.circle({}, side * 0.31f, mix(look::sand, look::white, tile.wet));
        if (tile.wet > 0) p.pie({}, side * 0.31f * tile.wet, 180, 360, palette.field);
        p.picture(tile.wet > 0.5f ? "spouting-whale" : "whale", {0, side * (0.03f + 0.2f * swell)},
                  side * (0.52f + 0.14f * tile.wet), look::white, tile.wet * 8 * look::sway(4, cell.x));
    }
}

/// Bubbles run with the water, and it drips where it finds no pipe.
void Tiles::drawWater(Painter& p, Index cell) const {
    const Node& node = game.graph[cell];
    if (tiles[cell].wet < 1 || node.isGoalNode || game.degreesToGo(cell) > 0) return;
    const float half = layout.cell / 2, t = look::wrapped(built.since() * (game.levelCompleted ? 4 : 1.4f), 1);
    for (int side : node.connections) {
        const auto next = game.getNextNode(cell, side);
        if (!next || !opensTo(game.graph[*next].openings(), oppositeSide(side)))
            for (float lead : {0.0f, 0.33f, 0.66f}) {
                const float age = look::wrapped(t + lead, 1);
                p.circle(
                    towards(side) * (half * (1 + 0.3f * age)) + Vec2{(lead - 0.33f) * age, -age * age * 0.6f} * half,
                    half * 0.17f * (1 - age * age), look::lit(rgb(0x22C4FF)));
            }
        // The water doesn't run back out by the side it came in. A start has no such side, so no
        // bubbles are drawn there.
        if (node.isStartNode || side == oppositeSide(node.parentPoint)) continue;
        // A curve whose middle control point is the cell's centre, 0, and so left out: halfway
        // through an elbow the bubble is a quarter of the way to each side, which rounds the bend.
        const Vec2 in = towards(node.parentPoint) * -half, out = towards(side) * half;
        p.circle(in * ((1 - t) * (1 - t)) + out * (t * t), half * 0.09f, look::white.alpha(0.9f));
    }
}

}  // namespace Tovani::Game::Brain::CP
