/*
 * Paints the diamond game from a Board without changing it: motion follows from the board's age,
 * the jewels' positions and their time stamps. drawBoard works from the ground up, as later shapes
 * cover earlier ones: beds, the star's way, jewels, covers, and the star on top. drawFlash paints
 * a single event from the time since it began, so it needs no state of its own.
 */
#include "games/puzzles/diamondclassic/board_view.h"

#include "engine/core/concat.h"
#include "engine/scene/ease.h"
#include "games/puzzles/diamondclassic/garden.h"
#include "games/puzzles/diamondclassic/menu.h"
#include "platform/look/scenery.h"

namespace Tovani::Game::DiamondClassic {

using namespace engine;

namespace {

Rect square(Vec2 at, float side) { return Rect::centred(at, {side, side}); }

void drawBeds(Painter& p, const Board& board, const look::Palette& palette) {
    std::vector<Index> cells = board.map.cells();
    // The list may also hold places that are no part of the bed.
    std::erase_if(cells, [&](Index cell) { return !board.map.isCell(cell); });
    // A kerb along every open side, over its lip.
    for (const auto& [down, color] : {std::pair{14.0f, palette.shaded()}, {0.0f, look::paper}})
        for (Index cell : cells)
            for (Index side : aboveBelowLeftRight) {
                // The first pass is the lip, 14 lower. It shows only beneath a bottom edge, so
                // other sides are left out.
                if (board.map.isCell(cell + side) || (down > 0 && side.y >= 0)) continue;
                const Vec2 size = side.x ? Vec2{40, cellSide + 36} : Vec2{cellSide + 36, 40};
                // The kerb reaches 22 into the cell and 18 beyond it. The soil, painted later,
                // hides the inner part.
                const Vec2 at = placeOf(cell) + pointOf(side) * (cellSide / 2 - 2) - Vec2{0, down};
                p.roundBox(Rect::centred(at, size), 18, color);
            }
    const Color soil = mix(palette.deep, palette.main, 0.12f);
    // The cells side by side in a row are one strip of it: large shapes are cheaper to fill.
    for (Index first : cells) {
        // With a cell to its left, this one already belongs to an earlier strip.
        if (board.map.isCell(first - Index{1, 0})) continue;
        Index last = first;
        while (board.map.isCell(last + Index{1, 0})) ++last.x;
        // An end is rounded only where no cell lies above or below it, so strips that meet form
        // one bed without notches.
        const auto corner = [&](Index end, int up) {
            return board.map.isCell(end + Index{0, up}) ? 0 : 0.2f * cellSide;
        };
        // The added {1, 1} turns a distance into a size: from x 2 to x 4 is 2 apart, but 3 cells
        // wide.
        const Rect strip =
            Rect::centred((placeOf(first) + placeOf(last)) / 2, pointOf(last - first + Index{1, 1}) * cellSide);
        // Half a pixel more on each side, so that no seam shows between rows.
        p.roundBox(strip.grown(p.pixel() / 2), {corner(first, 1), corner(last, 1), corner(last, -1), corner(first, -1)},
                   soil);
    }
    for (Index cell : cells) {
        if (board.layers[cell] > 0) drawSlab(p, placeOf(cell), cellSide - 8, board.layers[cell]);
        else if ((cell.x + cell.y) % 2)
            p.roundBox(square(placeOf(cell), cellSide - 8), 26, mix(soil, palette.main, 0.22f));
    }
}

// The star's way down, and the gate at its end.
void drawStarWay(Painter& p, const Board& board) {
    const Index star = board.starwin->PosMap;
    // The way ends at the lowest cell of the star's column, and the gate hangs beneath it.
    const Vec2 end = placeOf(Index{star.x, board.map.MinCell(star.x)});
    for (Index cell{star.x, 0}; cell.y <= star.y; ++cell.y)
        if (board.map.isCell(cell))
            p.roundBox(square(placeOf(cell), cellSide - 8), 26, look::sunLight.alpha(0.42f + 0.12f * look::sway(4)));
    const Vec2 gate = end - Vec2{0, cellSide / 2 + 26 + 6 * look::sway(5)};
    p.circle(gate, 40, look::sun);
    p.line(std::array{gate + Vec2{-17, 6}, gate + Vec2{0, -11}, gate + Vec2{17, 6}}, 11, look::ink);
}

void drawLightningMark(Painter& p, bool row) {
    // Drawn for a row, and turned a quarter for a column.
    p.push({}, row ? 0 : 90);
    for (float side : {-1.0f, 1.0f}) {
        const float x = side * (48 + 4 * look::sway(7));
        const std::array arrow{Vec2{x, 20}, Vec2{x + side * 16, 0}, Vec2{x, -20}};
        // The wider dark line beneath leaves an outline round the white one.
        p.line(arrow, 20, look::ink);
        p.line(arrow, 11, white);
    }
    p.pop();
    p.circle({}, 29, look::ink.alpha(0.85f));
    p.picture("high-voltage", Vec2{}, 50);
}

void drawPiece(Painter& p, const Jewel& jewel, float age) {
    const bool shines = jewel.PowerUp != Power::none;
    if (shines) p.glow({}, Vec2{96, 96} * (1 + 0.08f * look::sway(6)), look::sunLight);
    if (jewel.type == starPiece) {
        p.circle({}, 72, white);
        p.circle({}, 63, look::ink);
    }
    const float turn = jewel.type == colourBomb ? -90 * age : jewel.type == starPiece ? 9 * look::sway(3) : 0;
    p.picture(jewelPicture(jewel.type), Vec2{}, jewel.type == starPiece ? 116 : 120, white, turn);
    if (jewel.PowerUp == Power::row || jewel.PowerUp == Power::column)
        drawLightningMark(p, jewel.PowerUp == Power::row);
    if (jewel.PowerUp == Power::bomb) {
        p.circle({0, -3}, 32, look::paper);
        p.picture("bomb", Vec2{4, 2}, 68 + 5 * look::sway(8));
    }
    if (jewel.PowerUp == Power::clock) p.picture("alarm-clock", Vec2{}, 76, white, 10 * look::sway(14));
    if (shines) p.sparkle(Vec2{54, 0}.rotated(160 * age), 17, white);
}

void drawJewel(Painter& p, const Board& board, const Jewel& jewel) {
    // A jewel fades in as it falls from above: unseen from y 8.8 up, about half seen at 8.5, and
    // whole from 8.175 down.
    const float age = board.age(), seen = clamp01((8.8f - jewel.position.y) * 1.6f);
    const float dying = jewel.isDestroy ? jewel.destroyedAt.since() : 0;
    // A destroyed jewel may stay in the list after its show of 0.36 seconds is over.
    if (seen <= 0 || dying > 0.36f) return;
    Vec2 at = placeOf(jewel.position + pointOf(jewel.nudge) * (0.36f * jewel.nudgedAt.hump(0.2f)));
    // It swells to 1.2 in the first 0.2 seconds, then shrinks to nothing: at 0.28 it is 1.2 * 0.08
    // / 0.16 = 0.6.
    float size = dying < 0.2f ? 1 + dying : 1.2f * (0.36f - dying) / 0.16f;
    size += 0.4f * jewel.poweredAt.hump(0.35f);
    if (board.JewelSelected == &jewel) size += 0.1f;
    // isSP() must be asked first: it vouches that SupportObj holds a move.
    if (board.isSP() && std::ranges::count(*board.SupportObj, jewel.PosMap)) {
        const auto [a, b] = *board.SupportObj;
        const float beat = std::fabs(look::sway(4));
        p.roundBox(square(at, cellSide - 6), 26, look::sunLight.alpha(0.4f + 0.6f * beat));
        // Each of the two leans up to a tenth of the way towards the other, which shows the swap.
        at = mix(at, placeOf(a == jewel.PosMap ? b : a), 0.1f * beat);
    }
    if (jewel.type == starPiece) {
        const float flown = jewel.poweredAt.share(0.9f);
        // The star flies from the horn to its cell in 0.9 seconds, and stands exactly there at the
        // end.
        at = mix(horn, at, ease::outQuad(flown));
        size += 0.8f * look::hump(flown, 1);
    }
    const float squash = 0.14f * jewel.landedAt.hump(0.18f);
    p.pushAlpha(seen);
    // The shift keeps the foot in place: at a squash of 0.14 the lower half shrinks from 60 to
    // 51.6, and 60 * 0.14 = 8.4 makes up for it.
    p.push(at - Vec2{0, 60 * squash}, 0, Vec2{1 + squash, 1 - squash} * size);
    drawPiece(p, jewel, age);
    if (jewel.isDestroy) p.sparkle({}, 330 * std::min(dying, 0.2f), white);
    p.pop();
    p.popAlpha();
}

void drawOverlay(Painter& p, Vec2 at, bool lock, float size) {
    p.picture(lock ? "chains" : "ice", at, size);
    if (lock) p.picture("locked", at - Vec2{0, 14}, size * 0.46f);
}

void drawBolt(Painter& p, Vec2 from, Vec2 to, float width, float age) {
    std::array<Vec2, 11> points;
    const Vec2 side = (to - from).normalized().perpendicular();
    for (int i = 0; i <= 10; ++i) {
        // Both ends stay put, so the bolt meets its points. Those between swing to alternate
        // sides, and take a new shape 20 times a second.
        const float swing = i % 10 ? (i % 2 ? 1.0f : -1.0f) * (8 + look::scatter(i + 11 * int(age * 20), 26)) : 0;
        points[i] = mix(from, to, float(i) / 10) + side * swing;
    }
    p.line(points, width * 2.2f, look::sun);
    p.line(points, width, white);
}

}  // namespace

Color slabColor(int layers) { return rgb(layers == 1 ? 0xDDD8E8 : layers == 2 ? 0x9FD4FF : 0xFFA3B4); }

void drawSlab(Painter& p, Vec2 at, float side, int layers) {
    const Color color = slabColor(layers);
    // More layers look thicker: for a side of 100, one layer has a lip of 8 and three have 16. The
    // face gives up that height, so the slab keeps its size.
    const float lip = side * 0.04f * float(layers + 1);
    const float corner = side * 0.2f;
    const Rect face{at.x - side / 2, at.y - side / 2 + lip, side, side - lip};
    // Only the foot of this band shows. It reaches up behind the face, so that no gap opens at the
    // rounded corners.
    p.roundBox({face.x, face.y - lip, side, 2 * corner}, {0, 0, corner, corner}, look::shaded(color));
    p.roundBox(face, corner, Paint::vertical(face, mix(color, white, 0.45f), color));
}

void drawBoard(Painter& p, const Board& board, const look::Palette& palette) {
    // The board waits 8.5 cells to the right, then comes in at 8 cells a second. It rests at about
    // 2.6 seconds, before the deal at 3.3.
    const float toSlide = std::max(0.0f, 8.5f - 8 * std::max(0.0f, board.age() - Board::slideAt));
    p.push({toSlide * cellSide, 0});
    drawBeds(p, board, palette);
    if (board.starwin) drawStarWay(p, board);
    if (const Jewel* chosen = board.JewelSelected)
        p.roundBox(square(placeOf(chosen->position), cellSide + 4), 30, look::sun);
    for (const auto& jewel : board.jewels)
        if (jewel.get() != board.starwin) drawJewel(p, board, *jewel);
    for (Index cell : board.map.cells())
        if (board.map.isCovered(cell)) drawOverlay(p, placeOf(cell), board.map.isLock(cell), cellSide);
    // Left out of the loop above and drawn last, so that neither jewels nor chains hide it.
    if (board.starwin) drawJewel(p, board, *board.starwin);
    p.pop();
}

void drawFlash(Painter& p, const Flash& flash, float now, const look::Palette& palette) {
    const Event& event = flash.event;
    // A flash lasts half a second. `share` runs from 0 to 1 and `left` back to 0, which shrinks
    // shapes to nothing.
    const float age = now - flash.began, share = clamp01(age / 0.5f), left = 1 - share, out = ease::outQuad(share);
    const Vec2 at = placeOf(event.at);
    // Full strength for the first 0.3 seconds, until `left` falls below 0.4.
    p.pushAlpha(clamp01(2.5f * left));
    switch (event.kind) {
        case Event::number: {
            TextStyle style = look::shout(palette, event.value < 4 ? 48 : 60, false);
            if (event.value >= 4) style.color = look::sunLight;
            p.text(concat(Effect::pointsOf(event.value)), at + Vec2{0, 50 * out}, style);
            break;
        }
        case Event::burst:
            for (int i = 0; i < 5; ++i) {
                // Five sparks, 72 degrees apart, fill the circle. The place is added to the angle,
                // so neighbouring bursts don't look alike.
                const Vec2 way = Vec2{120 * out, 0}.rotated(72 * float(i) + at.x + at.y);
                p.sparkle(at + way - Vec2{0, 50 * share * share}, 34 * left, look::lit(jewelColor(event.value)));
            }
            break;
        case Event::layer:
            for (Vec2 corner : {Vec2{-1, 1}, {1, 1}, {-1, -1}, {1, -1}}) {
                // Four shards fly to the corners. The squared share makes them drop slowly at
                // first, then faster.
                p.push(at + corner * (36 + 50 * out) - Vec2{0, 110 * share * share}, -70 * corner.x * share);
                p.roundBox(square({}, 54 * left), 12 * left, slabColor(event.value));
                p.pop();
            }
            break;
        case Event::boom:
            p.glow(at, Vec2{300, 300} * out, look::sunLight.alpha(left));
            p.ring(at, 230 * out, 50 * left, white);
            p.sparkle(at, 260 * look::hump(share, 1), white);
            break;
        // The bolt spans the whole board, so only the height of the event's cell matters; for a
        // column, only its x.
        case Event::rowLighting: drawBolt(p, {-520, at.y}, {520, at.y}, 24 * left, age); break;
        case Event::columnLighting: drawBolt(p, {at.x, -650}, {at.x, 650}, 24 * left, age); break;
        case Event::powerUp: p.ring(at, 150 - 90 * out, 14 * left, look::sunLight); break;
        case Event::ice:
        case Event::lock:
            drawOverlay(p, at - Vec2{0, 90 * share * share}, event.kind == Event::lock, cellSide * (1 + 0.4f * out));
            break;
        case Event::lightingPoint:
            drawBolt(p, horn, at, 11 * left, age);
            p.sparkle(at, 110 * left, white);
            break;
        // Kinds without a flash, such as clearSound, draw nothing.
        default: break;
    }
    p.popAlpha();
}

}  // namespace Tovani::Game::DiamondClassic
