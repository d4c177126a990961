/*
 * Paints the field from the state that the game and the last move left behind, and changes none of
 * it. The painting order is the stacking order: scenery, board, resting shapes, tumbling blocks,
 * the held shape and the explosion. Movement is worked out anew in each frame from time stamps
 * such as movedAt and slid, so no animation has to be stepped. Cells and shapes go through
 * placeOf, stepOf and boundsOf, the same geometry that decides where a drop lands.
 */
#include "games/puzzles/blockpuzzle/field.h"
#include "games/puzzles/blockpuzzle/nursery.h"
#include "platform/look/meter.h"
#include "platform/look/scenery.h"

namespace Tovani::Game::BlockPuzzle {

using namespace engine;

void Field::draw(Painter& p) {
    const Rect rug = layout::rug;
    drawFloor(p, rug.top() + 64, rug.grown(play.board.hexagonal ? -150 : -20), clearedAt.left(0.9f));
    drawRug(p, rug, play.board.hexagonal);
    drawToyBox(p, layout::toyBox, boxed, boxedAt.hump(0.16f));
    drawBoard(p);
    for (int slot = 0; slot < BlockTrayManager::slots; ++slot)
        drawCushion(p, Rect::centred(slotPlace(slot), layout::cushion));
    if (play.GamePlayMode == GameMode::timer) drawTimer(p);
    if (help)
        p.text(help->text(), {0, rug.top() - 80},
               look::round(look::rowTitleSize, ThemeManager::pick(white, look::ink)));
    // The held shape is left out here and drawn after the tumbling blocks, so that it passes over
    // them.
    for (int slot = 0; slot < BlockTrayManager::slots; ++slot)
        if (slot != held()) drawShape(p, slot);
    for (const Tumbling& block : tumbling) drawTumbling(p, block);
    if (held() >= 0) drawShape(p, held());
    if (lastMove.exploded) {
        // Grows during the first 0.3 s after the move; the added 1 keeps the picture from having
        // no size at the start.
        const float size = 300 * ease::outBack(movedAt.share(0.3f));
        p.picture("collision", placeOf(*lastMove.exploded), size + 1);
    }
}

void Field::drawBoard(Painter& p) const {
    const BlockManager& board = play.board;
    const float size = spacing();
    const Color blockColor = ThemeManager::pick(ThemeColors[0], ThemeColors[1]);
    // Empty cells come first, so that the preview and the filled blocks lie over them. In the
    // walkthrough those outside the line being taught are faint.
    for (Index cell : board.BlockList)
        if (!board.isFilled(cell))
            drawHollow(p, placeOf(cell), size, board.hexagonal,
                       blockColor.alpha(!help || help->highlights(cell) ? 1 : 0.3f));
    if (help && help->usableSlot() >= 0) {
        // Five cells by one around the middle cell {2, 2}: 700 by 140 at a spacing of 140, turned
        // upright for the column.
        const Rect frame = Rect::centred(placeOf({2, 2}), (help->horizontal() ? Vec2{5, 1} : Vec2{1, 5}) * size);
        p.dashedBox(frame.grown(6 + 3 * look::sway(5)), 36, 8, 28, shell.palette.main);
    }

    // Where the held shape would land; the lines that it would fill take its colour.
    std::vector<Index> ripe;
    // Gets its value together with ripe; while ripe is empty it is never read.
    Color heldColor;
    if (const auto anchor = hovering() ? targetOf(held(), *hovering()) : std::nullopt) {
        const Block& shape = *play.tray.blockContainer[held()];
        heldColor = GameBlockColors::of(shape.thisBlockColorName);
        for (Index cell : covered(*anchor, shape.objectBlocksids))
            drawHollow(p, placeOf(cell), size, board.hexagonal, heldColor.alpha(0.5f));
        // Works on a copy of the board. A cell where two full lines cross is in ripe twice, which
        // does no harm, as ripe is just searched.
        for (const Line& line : board.linesWith(shape, *anchor)) ripe.insert(ripe.end(), line.begin(), line.end());
    }

    const float bounce = 0.16f * movedAt.hump(0.2f);
    for (Index cell : board.BlockList) {
        if (!board.isFilled(cell)) continue;
        // Just the blocks of the last move swell, by up to 0.16 of their size.
        const float grown = 1 + (std::ranges::count(lastMove.placed, cell) ? bounce : 0);
        drawBlock(p, placeOf(cell), size * grown, board.hexagonal,
                  std::ranges::count(ripe, cell) ? heldColor : *board.grid[cell].block);
    }
    for (const auto& [cell, counter] : play.bombPlacingDetails) {
        // A new bomb drops in, shrinking from 2.4 times its size within half a second; the others
        // keep theirs.
        const float grown =
            std::ranges::count(lastMove.newBombs, cell) ? mix(2.4f, 1.0f, ease::outBounce(movedAt.share(0.5f))) : 1;
        drawBomb(p, placeOf(cell), size * grown, counter);
    }
}

void Field::drawShape(Painter& p, int slot) const {
    constexpr float blockTransitionTime = 0.5f;
    const Block* shape = play.tray.blockContainer[slot];
    if (!shape) return;
    auto [middle, scale] = pose(slot, restOf(slot));
    const bool carried = slot == held();
    // Runs from 1 to 0 while the shape slides in. A held shape gets 0 at once, or it would be
    // drawn beside the place where it is carried.
    const float coming = carried ? 0 : 1 - ease::outExpo(slots[slot].slid.share(blockTransitionTime));
    middle.x += slots[slot].slidesFrom * coming;
    // Shapes shake when the game ended because none of them fits, not for a bomb or the timer.
    if (play.over == GameOverReason::noSpace) middle.x += 18 * endedAt.wobble(1.2f, 26);
    p.push(middle, 0, {scale, scale});
    // Puts the middle of the shape at the origin of the pushed pose. targetOf takes off the same
    // centre, so the cells drawn and the cells hit agree.
    const Vec2 anchor = -boundsOf(*shape).centre();
    // All shadows are drawn before any block, or they would darken neighbouring blocks of the same
    // shape.
    if (carried)
        for (Index cell : shape->objectBlocksids)
            drawHollow(p, anchor + stepOf(cell) + Vec2{-8, -18}, spacing(), play.board.hexagonal,
                       look::night.alpha(0.22f));
    p.pushAlpha(slots[slot].misfit && !carried ? 0.38f : 1);
    for (Index cell : shape->objectBlocksids)
        drawBlock(p, anchor + stepOf(cell), spacing() * (carried ? 0.9f : 1), play.board.hexagonal,
                  GameBlockColors::of(shape->thisBlockColorName));
    p.popAlpha();
    p.pop();
}

// It flips over where it lies, then somersaults into the box.
void Field::drawTumbling(Painter& p, const Tumbling& block) const {
    // Stays 0 until the block's delay is over, so waiting blocks lie still in their old places.
    // With a delay of 0.1 s, t is 0.5 after 0.525 s.
    const float t = clamp01((block.since.since() - block.delay) / layout::tumbleTime);
    // The flip takes the first 35 percent and the flight starts at 30, so the two overlap a
    // little. At t = 0.5 the flip is done and the flight is eased to about 0.16.
    const float flip = clamp01(t / 0.35f), flown = ease::inOutQuad(clamp01((t - 0.3f) / 0.7f));
    // Two arcs, each zero at its start and end: a small one for the flip, then one for the flight
    // that is higher the further the block lies below the box.
    const Vec2 hop{0,
                   36 * std::sin(flip * pi) + (150 + 0.2f * (layout::toyBox.y - block.from.y)) * std::sin(flown * pi)};
    // Ends at 50 / spacing(), so a block reaches the box 50 wide on any board.
    const float scale = mix(1 + 0.15f * std::sin(flip * pi), 50 / spacing(), flown);
    if (flip < 1) p.glow(block.from, Vec2{1, 1} * spacing(), look::sunLight.alpha(0.7f * std::sin(flip * pi)));
    // A little of the starting x is kept, so that blocks don't all fall on one point. The height
    // follows the cosine of the flip, but never goes below 0.08, so an edge-on block doesn't
    // vanish.
    p.push(mix(block.from, layout::toyBox + Vec2{block.from.x * 0.12f, 140}, flown) + hop, 400 * flown,
           {scale, scale * std::max(0.08f, std::fabs(std::cos(flip * pi)))});
    drawBlock(p, {}, spacing(), play.board.hexagonal, block.color);
    p.pop();
}

void Field::drawTimer(Painter& p) const {
    const Rect track{-400, layout::rug.y - 50, 860, 34};
    const float width = play.Timer.width(), left = play.Timer.untilEmpty();
    const Color color = width <= TimerBar::redWidth ? rgb(0xDA2E2E) : rgb(0x3C9C0F);
    p.roundBox(track.grown(7), 24, white);
    look::drawGlossyMeter(p, track, width / TimerBar::fullWidth, color);
    p.picture("alarm-clock", Vec2{track.x - 46, track.centre().y + 4}, 88, white, left < 10 ? 12 * look::sway(30) : 0);
    // Rounded up, so 9.2 shows 10 and the last number is 1; at zero nothing is shown.
    if (left < 10 && left > 0)
        p.text(std::to_string(static_cast<int>(std::ceil(left))), track.centre(),
               look::shout(shell.palette, 72, false));
}

}  // namespace Tovani::Game::BlockPuzzle
