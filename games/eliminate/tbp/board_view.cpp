/*
 * Draws the shaft and plays out changes the manager has already made. show takes an event and
 * starts a clock or sets a strength, update runs these on with the frame time, and draw turns them
 * into offsets, tints and sizes; the board is only read. Cleared rows are painted from the copy
 * that came with their event, so they can burst when the board no longer has them. One cell
 * painter, told which neighbours belong to the same brick, serves resting cells, the falling brick
 * and previews.
 */
#include "games/eliminate/tbp/board_view.h"

#include "engine/core/time.h"
#include "games/eliminate/tbp/site.h"
#include "platform/look/tile.h"

namespace Tovani::Game::Eliminate::TBP {

using engine::Color;
using engine::mix;
using engine::Painter;
using engine::Rect;
using engine::Vec2;

namespace {

Color colorOf(int brickType) {
    constexpr Color colors[] = {engine::rgb(0xFF9E45), engine::rgb(0x4F6BEF), engine::rgb(0xEE4C7C),
                                engine::rgb(0x2BB598), engine::rgb(0x8558E4), engine::rgb(0x2399D6),
                                engine::rgb(0xFFCB66)};
    // Types from 7 up share the last colour, among them the level's block with its type 8.
    return brickType < brickTypes ? colors[brickType] : engine::rgb(0xB9909F);
}

// The sides on which the neighbouring cell belongs to the same brick.
struct Joined {
    bool up = false, left = false, down = false, right = false;
};

/// One cell of jelly: rounded where its brick ends, one piece with the cells beside it.
void drawPart(Painter& p, Vec2 centre, float side, Color color, Joined to = {}) {
    const float gap = 0.03f * side, lip = 0.11f * side, radius = 0.26f * side, half = side / 2;
    // A joined side reaches half a unit over the cell's edge, so that no seam shows between two
    // cells; a free side stays back by the gap.
    const float left = centre.x - half + (to.left ? -0.5f : gap), right = centre.x + half + (to.right ? 0.5f : -gap);
    const float top = centre.y + half + (to.up ? 0.5f : -gap), bottom = centre.y - half + (to.down ? -0.5f : gap);
    // A corner is round only where both sides that meet in it are free; otherwise it would leave a
    // notch in the joined piece.
    const engine::Corners corners{to.up || to.left ? 0 : radius, to.up || to.right ? 0 : radius,
                                  to.down || to.right ? 0 : radius, to.down || to.left ? 0 : radius};
    // With nothing of the brick below, the face starts higher by the lip, and the darker box under
    // it shows as an edge.
    const float face = to.down ? bottom : bottom + lip;
    if (!to.down) {  // only as wide as the cell, or it would show on the face beside it
        const float from = std::max(left, centre.x - half), till = std::min(right, centre.x + half);
        p.roundBox({from, bottom, till - from, 2 * radius}, corners, look::shaded(color));
    }
    p.roundBox({left, face, right - left, top - face}, corners, color);
    const float dot = 0.46f * side;
    p.roundBox(Rect::centred({centre.x, centre.y + lip / 2}, {dot, dot}), 0.32f * dot, look::lit(color));
}

Joined joinedIn(const Brick& brick, Cell at) {
    const auto has = [&](int dx, int dy) { return brick.hasPart({at.x + dx, at.y + dy}); };
    return {has(0, 1), has(-1, 0), has(0, -1), has(1, 0)};
}

Vec2 getCenter(const Brick& brick) {
    // The middle of the box around the brick, in cells: columns 3 to 6 give 4.5, between two
    // cells.
    return Vec2{float(brick.left() + brick.right()), float(brick.bottom() + brick.top())} / 2;
}

}  // namespace

void drawBrick(Painter& p, int brickType, Vec2 centre, float side) {
    const Brick brick = Brick::spawnBrick(brickType);
    const Vec2 middle = getCenter(brick);
    for (const Cell part : brick.parts)
        drawPart(p, centre + (Vec2{float(part.x), float(part.y)} - middle) * side, side, colorOf(brickType),
                 joinedIn(brick, part));
}

Vec2 BoardView::centreOf(float x, float y) const {
    const Rect box = object().rect();
    // Whole numbers mean the middle of a cell, hence the half: cell 0, 0 lies 16 + 32 = 48 from
    // the box's corner on both axes. Fractions are welcome, for what is between two cells.
    return {box.x + rim + (x + 0.5f) * BRICK_SIZE, box.y + rim + (y + 0.5f) * BRICK_SIZE};
}

void BoardView::show(const Event& event, look::Bursts& bursts) {
    this->bursts = &bursts;
    switch (event.kind) {
        case Event::struck: {
            // The manager must still have its falling brick when this event is shown.
            const Brick& brick = *manager.currentBrick;
            // Half a cell below the middle of the lowest row is the brick's lower edge, where it
            // hit.
            bursts.dust(centreOf(getCenter(brick).x, float(brick.bottom()) - 0.5f));
            break;
        }
        case Event::landed: landedFor = 0; break;
        case Event::cleared:
            // A new value also sets popped back to 0, so the columns burst again from the left.
            clearing = {event.rows, event.parts};
            clearedFor = 0;
            break;
        case Event::closed:
            closed = event.rows;
            // The board has closed up already; at 1 the rows are still drawn where they were, and
            // update lets them sink from there.
            coming = 1;
            break;
        case Event::lifted:
            lifted = event.count;
            lifting = 1;
            break;
        default: break;
    }
}

void BoardView::update() {
    const float dt = engine::Time::delta;
    landedFor += dt;
    clearedFor += dt;
    coming = std::max(0.f, coming - dt / 0.12f);
    lifting = std::max(0.f, lifting - dt / 0.3f);
    if (manager.currentBrick) {
        const float x = float(manager.currentBrick->brickPos.x);
        // Each frame covers a share of what is left, about half at 60 frames a second. The limit
        // of 1 keeps a long frame from overshooting.
        shownX += (x - shownX) * std::min(1.f, dt * 32);
        // Over more than three columns it jumps, as a new brick may start far from where the last
        // one came to rest.
        if (std::fabs(x - shownX) > 3) shownX = x;
    }
    // Column x bursts after 0.12 + 0.022 * x seconds, column 5 at 0.23. The loop catches up on
    // several columns after a long frame. Before the first clear there are no rows, so bursts is
    // not touched while it is null.
    for (int& x = clearing.popped; x < Board::NUM_COL && clearedFor > 0.12f + 0.022f * float(x); ++x)
        for (size_t row = 0; row < clearing.rows.size(); ++row)
            bursts->crumbs(centreOf(float(x), float(clearing.rows[row])), colorOf(clearing.parts[row][x].brickType), 2);
}

void BoardView::draw(Painter& p) {
    const Rect well = object().rect().grown(-rim);
    drawShaft(p, well, 30, BRICK_SIZE, palette);
    // Cuts off what is above the shaft. The clearing cells are drawn after popClip, so they may
    // swell over the edge.
    p.pushClip(well.grown(2));
    drawResting(p);
    if (manager.currentBrick) drawFalling(p);
    p.popClip();
    if (clearedFor < MainManager::clearTime) drawClearing(p);
}

float BoardView::rowsAbove(int y) const {
    int gone = 0;  // closed rows that lay below this one before they went
    // Counts back to the old row, and needs the closed rows ascending. With 0 and 2 closed, row 0
    // was row 1 (one gone) and row 1 was row 3 (two gone).
    for (const int row : closed) gone += row <= y + gone;
    // Squared, the way left shrinks fast at first and gently at the end. Lifted rows come from
    // below, so theirs is subtracted.
    return float(gone) * coming * coming - float(lifted) * lifting * lifting;
}

void BoardView::drawResting(Painter& p) const {
    for (int y = 0; y <= Board::rows; ++y) {
        const float above = rowsAbove(y);
        for (int x = 0; x < Board::NUM_COL; ++x) {
            const Board::BrickPart part = manager.board.at(x, y);
            if (!part.brick) continue;
            const auto same = [&](int dx, int dy) { return manager.board.at(x + dx, y + dy).brick == part.brick; };
            const bool block = part.brickType == Board::staticBrickType;
            Color color = colorOf(part.brickType);
            // The brick that has just landed starts 60% white and fades to its own colour over
            // landTime.
            if (part.brick == manager.landedBrick && landedFor < MainManager::landTime)
                color = mix(color, look::white, 0.6f * (1 - landedFor / MainManager::landTime));
            drawPart(p, centreOf(float(x), float(y) + above), BRICK_SIZE, color,
                     block ? Joined{} : Joined{same(0, 1), same(-1, 0), same(0, -1), same(1, 0)});
        }
    }
}

void BoardView::drawFalling(Painter& p) const {
    const Brick& brick = *manager.currentBrick;
    // The shadow is painted first, so that the brick covers it where the two overlap.
    const auto cells = manager.shadowBrick().cells();
    const Color shadow = mix(mix(palette.deep, look::white, 0.1f), colorOf(brick.brickType), 0.26f);
    for (const Cell cell : cells) {
        const look::TileManager tile([&](int right, int up) {
            return std::ranges::any_of(cells, [&](Cell c) { return c.x == cell.x + right && c.y == cell.y + up; });
        });
        tile.draw(p, Rect::centred(centreOf(float(cell.x), float(cell.y)), {BRICK_SIZE, BRICK_SIZE}), shadow);
    }
    // Only the column glides; the row is taken straight from the brick.
    for (const Cell part : brick.parts)
        drawPart(p, centreOf(shownX + float(part.x), float(brick.brickPos.y + part.y)), BRICK_SIZE,
                 colorOf(brick.brickType), joinedIn(brick, part));
}

void BoardView::drawClearing(Painter& p) const {
    for (size_t row = 0; row < clearing.rows.size(); ++row) {
        for (int x = 0; x < Board::NUM_COL; ++x) {
            // Below 0 the column still waits and trembles; from 0 to 1, within 0.08 seconds, it
            // swells and fades. Column 0 does so from 0.12 to 0.2 seconds, starting as update
            // throws its crumbs.
            const float pop = (clearedFor - 0.12f - 0.022f * float(x)) / 0.08f;
            if (pop >= 1) continue;
            const float wobble = std::sin(clearedFor * 55 + float(x) * 0.9f + float(clearing.rows[row]));
            const float grown = pop > 0 ? 1 + 0.35f * pop : 1 + 0.05f * wobble;
            // The origin moves to the cell's centre, so that it turns and grows about its own
            // middle; the cell is then drawn at zero.
            p.push(centreOf(float(x), float(clearing.rows[row])), 5 * wobble, {grown, grown});
            p.pushAlpha(1 - std::max(0.f, pop));
            drawPart(p, {}, BRICK_SIZE, mix(colorOf(clearing.parts[row][x].brickType), look::white, 0.25f));
            p.popAlpha();
            p.pop();
        }
    }
}

}  // namespace Tovani::Game::Eliminate::TBP
