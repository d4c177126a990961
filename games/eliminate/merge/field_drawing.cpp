/*
 * Paints the merge field from back to front: the room, the shelf of levels, the tray with its
 * tiles, the effects, the slots, and last the things that lie in the slots or are being carried.
 * The helpers are const and read what the board, the pieces, the tile marks and the timers hold,
 * so a picture follows from that state alone. Motion is worked out from the share of a time that
 * has passed, and a finished effect draws nothing.
 */
#include "engine/scene/stage.h"
#include "engine/ui/hit.h"
#include "games/eliminate/merge/bakery.h"
#include "games/eliminate/merge/field.h"
#include "games/eliminate/merge/layout.h"
#include "platform/look/scenery.h"

namespace Tovani::Game::Eliminate::MG {

using namespace engine;

void Field::draw(Painter& p) {
    // Dividing by the field's own scale cancels it in x, and the 0.02 adds a margin: at a scale of
    // 0.5 the factor is 2.02, which comes out as 1.01.
    p.push({}, 0, {1 / object().scale().x + 0.02f, 1});  // the room fills the screen, also while the tray shakes
    drawBakery(p, tray, toLocal(object(), stage().screen()).y + 20, shell.palette);
    p.pop();
    drawLadder(p);
    drawTray(p, tray);
    drawTiles(p);
    drawEffects(p);
    drawSlots(p);
    // The held thing is left out here and drawn after the loop, so that it lies over the other
    // slots.
    for (int slot = 0; slot <= startingTile; ++slot)
        if (slot != held()) drawCarried(p, slot);
    if (held() >= 0) drawCarried(p, held());
}

// The seven levels on a shelf; those not yet baked are pale.
void Field::drawLadder(Painter& p) const {
    // Level 0 stands at x = -233 and the seventh at 403, both within the shelf, which runs from
    // -290 to 460.
    const float y = tray.top() + 14;
    look::lipBox(p, {-290, y - 8, 750, 16}, 8, rgb(0xE5A553), rgb(0xD9933F), rgb(0xB97834), 7);
    for (int level = 0; level < levels; ++level) {
        p.pushAlpha(level <= board.highestMergeLevelAchieved ? 1 : 0.34f);
        drawPiece(p, {-233 + 106 * static_cast<float>(level), y + 56}, static_cast<PieceValue>(level), 0.54f);
        p.popAlpha();
    }
}

// Works in layers: hollows, the landing light, resting pieces, then the pieces of a running merge.
// A sliding piece already leaves a hollow behind, and it passes over the resting ones because it
// comes later.
void Field::drawTiles(Painter& p) const {
    const auto cells = board.gameBoard.cells();
    const auto& merge = board.merge();
    for (Index cell : cells)
        if (const Tile& tile = board.gameBoard[cell]; !tile || tile->sliding) drawHollow(p, placeOf(cell));
    drawLanding(p);
    for (Index cell : cells)
        if (const Tile& tile = board.gameBoard[cell]; tile && !tile->sliding)
            drawPiece(p, placeOf(cell), tile->pieceValue, 1 + 0.14f * marks[cell].popped.hump(0.22f));
    if (!merge) return;
    // Runs from 0 to 1 over the merge. Halfway, a sliding piece is midway to the target and at
    // 0.875 of its size.
    const float way = clamp01(merge->age / GameBoard::MERGE_TIME);
    for (Index cell : cells)
        if (const Tile& tile = board.gameBoard[cell]; tile && tile->sliding)
            drawPiece(p, mix(placeOf(cell), placeOf(merge->target), way), tile->pieceValue, 1 - 0.25f * way);
    // The target is painted again with the merge's value, over the pieces that arrive. The check
    // is needed because a power-up can empty that tile during the merge.
    if (board.gameBoard[merge->target]) drawPiece(p, placeOf(merge->target), merge->value, 1 + 0.14f * way);
}

// Where the carried thing would land, and what a power-up would take.
void Field::drawLanding(Painter& p) const {
    if (!hovering()) return;
    const Index at = cellUnder(held(), *hovering());
    const bool offer = held() == startingTile;
    // An offer must fit with all its tiles, while a power-up needs just the tile under it to be
    // free. Since fits() is false without an offer, the next line can dereference it.
    if (offer ? !pieces.fits(board, at) : !board.CanPlacePieceOnTile(at)) return;
    for (Index cell : offer ? pieces.offer->cells(at) : board.tilesHitBy(static_cast<PowerupType>(held()), at))
        p.roundBox(Rect::centred(placeOf(cell), {pitch + 4, pitch + 4}), 42, look::sunLight);
}

void Field::drawEffects(Painter& p) const {
    for (Index cell : marks.cells()) {
        // The icing grows in during the first sixth of its time, holds, and shrinks from 0.6 on. A
        // puff shows only once the icing is over: seven circles, 51 degrees apart, move out from
        // 30 to 110 while they shrink to nothing.
        if (const float t = marks[cell].iced.share(1.3f); t < 1)
            drawIcing(p, placeOf(cell), cell.x + 5 * cell.y,
                      ease::outBack(clamp01(t * 6)) * (1 - ease::inCubic(clamp01(t * 2.5f - 1.5f))));
        else if (const float poof = marks[cell].poofed.share(0.5f); poof < 1)
            for (int i = 0; i < 7; ++i)  // a puff of flour
                p.circle(placeOf(cell) + Vec2{30 + 80 * ease::outCubic(poof), 0}.rotated(51 * static_cast<float>(i)),
                         52 * (1 - poof), look::white.alpha(0.92f));
    }
    const float way = rolledAt.share(0.4f);
    // Leaves before the clip is pushed, so that each push keeps its pop.
    if (way >= 1) return;
    const Vec2 from = placeOf(rolledFrom);
    p.pushClip(tray, 56);
    if (rolled == PowerupType::Bomb) p.ring(from, 300 * ease::outCubic(way), 90 * (1 - way), look::sunLight);
    // Two copies fly apart from the tile where the power-up was used. Along a row they carry the
    // ClearColumn picture and along a column the ClearRow one; the kind that clears both sends out
    // all four.
    for (float far : {-800 * way, 800 * way}) {
        if (rolled == PowerupType::ClearRow || rolled == PowerupType::ClearRowAndColumn)
            drawPowerup(p, from + Vec2{far, 0}, PowerupType::ClearColumn, 1.3f);
        if (rolled == PowerupType::ClearColumn || rolled == PowerupType::ClearRowAndColumn)
            drawPowerup(p, from + Vec2{0, far}, PowerupType::ClearRow, 1.3f);
    }
    p.popClip();
}

void Field::drawSlots(Painter& p) const {
    const Vec2 middle = slotMiddle(startingTile);
    drawDoily(p, middle, 184);
    // Only a pair gets the turning sign, as a single piece covers the same tile however it is
    // turned.
    if (pieces.offer && pieces.offer->piece2) {
        p.circle(middle + Vec2{172, -128}, 40, shell.palette.pop);
        p.picture("ui/refresh", middle + Vec2{172, -128}, 50);
    }
    for (int slot = 0; slot < powerupTypes; ++slot) {
        const Vec2 at = slotMiddle(slot);
        const Rect box = Rect::centred(at, {200, 156});
        // The glow comes up during the first 0.5 and fades from 1.25 to 1.5.
        if (const float age = grantedAt[slot].since(); age < 1.5f)
            p.glow(at, {240, 220}, look::white.alpha(clamp01(age / 0.5f) * clamp01((1.5f - age) * 4)));
        // A filled slot gets just its box here, because drawCarried() draws the power-up, which
        // may be away from its slot. An empty one shows a pale picture of what belongs there.
        if (pieces.powerups[slot]) {
            look::lipBox(p, box, 44, look::white, mix(look::white, shell.palette.pop, 0.2f), shell.palette.pop, 12);
            continue;
        }
        p.roundBox(box, 44, shell.palette.deep.alpha(0.12f));
        p.pushAlpha(0.4f);
        drawPowerup(p, at, static_cast<PowerupType>(slot), 0.7f);
        p.popAlpha();
    }
}

void Field::drawCarried(Painter& p, int slot) const {
    const auto [middle, scale] = pose(slot, restOf(slot));
    if (slot != startingTile) {
        if (pieces.powerups[slot]) drawPowerup(p, middle, static_cast<PowerupType>(slot), scale);
        return;
    }
    if (!pieces.offer) return;
    const Offer& offer = *pieces.offer;
    // Falls from 1 to 0 after a tap. With turns at 1 the angle starts at 0, swings a little past
    // -90 and settles there; an offer that was never turned doesn't swing.
    const float turning = offer.turns > 0 ? 1 - ease::outBack(turnedAt.share(0.2f)) : 0;
    const float angle = -90 * (static_cast<float>(offer.turns) - turning);
    // Reaches from the middle to the second piece, and is zero for a single one. The pieces are
    // drawn outside the turned frame, so they change places but stay upright.
    const Vec2 half = Vec2{offer.piece2 ? pitch / 2 * scale : 0, 0}.rotated(angle);
    p.push(middle - Vec2{0, 4}, angle, {scale, scale});  // a frame for one piece or for two
    p.roundBox(Rect::centred({}, {(offer.piece2 ? 2 : 1) * pitch + 14, pitch + 14}), 48, shell.palette.main);
    p.pop();
    drawPiece(p, middle - half, offer.piece1, scale);
    if (offer.piece2) drawPiece(p, middle + half, *offer.piece2, scale);
}

}  // namespace Tovani::Game::Eliminate::MG
