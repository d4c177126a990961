/*
 * Draws the board and turns touches and rule changes into sound, sparks and callbacks. A press, a
 * hint or a finished step of the rules leads to noteClosed, which compares the closed blocks with
 * those it saw last and reports what is new. Animations are not stepped: stamps note when
 * something happened, and drawing works out size and glow from the time since then. Blocks already
 * closed when a game begins are taken as known, so they raise no alarm.
 */
#include "games/brain/ls/loop_board.h"

#include "engine/scene/ease.h"
#include "engine/sound/excerpt.h"
#include "engine/sound/sound.h"
#include "engine/ui/hit.h"

namespace Tovani::Game::Brain::LS {

using namespace engine;
using GameColorManager::GetColor;

namespace {

constexpr float shadowOffset = 0.08f, bodyOffset = 0.04f;  // in cells

GridLayout fitted(int w, int h) {
    const Vec2 screen = stage().screen();
    const float cell = screen.y / 2 / CalcCamera(w, h, static_cast<int>(screen.x), static_cast<int>(screen.y));
    const Rect room = freeRoom();
    // The tightest of three limits wins: the camera's scale, the room's width less 32, and the
    // height between the lawn's edge and 240 above the room's foot.
    return {w, h, std::min({cell, (room.w - 32) / w, (lawnEdge() - room.y - 240) / h})};
}

}  // namespace

LoopBoard::LoopBoard(const look::Palette& palette, const RudirDataModule& level)
    : game(level, dice()), layout(fitted(level.w, level.h)), palette(palette), swollen(level.w, level.h) {}

void LoopBoard::awake() {
    object().sized(layout.box().size());
    bursts = &object().child("Bursts").add<look::Bursts>(palette);
    begin();
}

void LoopBoard::begin() {
    constexpr GameElementColorType listBlockColorType[] = {BEGINNER_COLOR, MEDIUM_COLOR, EXPERT_COLOR, MASTER_COLOR};
    currentBlockColorType = dice().pick(listBlockColorType);
    const auto now = game.closedBlocks();
    // Has to follow the new start, or noteClosed would compare with the blocks of the game before.
    closed = {now.begin(), now.end()};
    built.mark();
}

void LoopBoard::Restart() {
    sounds().play("whoosh");
    game.StartNewGame(dice());
    begin();
}

void LoopBoard::Hint() {
    sounds().play("perfect");
    for (Index cell : game.Hint()) {
        swollen[cell].mark();
        bursts->spark(layout.centre(cell), layout.cell / 2);
    }
    noteClosed();
}

void LoopBoard::onPress(const Touch& touch) {
    const auto cell = layout.cellAt(toLocal(object(), touch.position));
    // In the editor the first tap on a cell only chooses it, and a second tap on the same cell
    // turns it. During normal play the exchange isn't reached, so choosingBlock stays empty.
    if (!cell || (game.isLevelEditor && std::exchange(choosingBlock, cell) != cell)) return;
    if (!game.press(*cell)) return;
    // Each quarter turn has its own sound: an angle of 0 plays variant 1 and 270 plays variant 4.
    sounds().play("PlacePipe", {.variant = 1 + game.listBlocks[*cell].angle / 90});
    noteClosed();
}

void LoopBoard::update() {
    if (game.advance(Time::delta)) noteClosed();
}

void LoopBoard::noteClosed() {
    const auto now = game.closedBlocks();
    std::optional<Index> woken;
    for (Index cell : now) {
        if (closed.contains(cell)) continue;
        swollen[cell].mark();
        // The first newly closed block stands for the group unless an end is among them; of
        // several ends the last one is taken.
        if (!woken || game.listBlocks[cell].type == Point_1) woken = cell;
    }
    // Blocks that have come open again drop out here, so they can wake a second time.
    closed = {now.begin(), now.end()};
    if (woken) bursts->spark(layout.centre(*woken), layout.cell / 2);
    // The mark lets onWin run once for this board. A win also takes the place of onClosed for the
    // same move.
    if (game.gameState == GameState::WIN && !won.marked()) {
        won.mark();
        sounds().play("LevelSuccess");
        onWin();
    } else if (woken) {
        sounds().play(excerpt("LevelSuccess", 0, 0.26));  // a foretaste
        onClosed();
    }
}

float LoopBoard::joinedShare() const {
    float ends = 0, joined = 0;
    for (Index cell : game.listBlocks.cells())
        for (int side = 0; side < 4; ++side) {
            const LoopBlock& block = game.listBlocks[cell];
            // Counts open ends, not blocks, so a joint between two cells adds two. With 6 of 8
            // ends met the share is 0.75.
            if (opensTo(openingsOf(block.type, block.angle), side)) ++ends, joined += game.meets(cell, side);
        }
    // A board without any ends gives 0 instead of dividing by zero.
    return joined / std::max(1.0f, ends);
}

float LoopBoard::winPulse(Index cell) const {
    // The pulse runs through the cells in reading order: with 5 columns, the cell at column 2 of
    // row 1 starts 0.07 seconds after the first.
    return look::hump(won.since() - 0.01f * (cell.y * layout.columns + cell.x), 0.55f);
}

Color LoopBoard::colorOf(Index cell) const {
    const float glow = std::max(winPulse(cell), 0.6f * swollen[cell].hump(0.35f));
    return mix(GetColor(currentBlockColorType), look::sunLight, 0.8f * glow);
}

// Leaves a transform on the painter, which the caller must pop. The drop shifts the centre itself
// and not the turned piece, so shadows fall downwards at every angle.
void LoopBoard::place(Painter& p, Index cell, float drop) const {
    const float grown = look::popSize(built.since() - 0.02f * (cell.x + cell.y));
    const float scale = layout.cell * (grown + 0.14f * winPulse(cell));
    p.push(layout.centre(cell) - Vec2{0, drop * layout.cell}, game.listBlocks[cell].shownAngle(), {scale, scale});
}

void LoopBoard::drawBed(Painter& p) const {
    const Color ground = GetColor(BACKGROUND);
    const Rect bed = layout.box().grown(16);
    look::lipBox(p, bed.grown(16), 56, rgb(0xD9A066), rgb(0xB87545), rgb(0x8A5236), 16);
    p.roundBox(bed, 42, ground);
    for (Index cell : game.listBlocks.cells()) {
        const bool marked = game.listBlocks[cell].isHint || choosingBlock == cell;
        // Outside the editor only every other cell gets a tile, apart from marked ones. The
        // lighter mix depends on the ground: the first theme's green is 245/255 and takes 0.45,
        // the second's is 99/255 and takes 0.06.
        if (marked || game.isLevelEditor || (cell.x + cell.y) % 2 == 0)
            p.roundBox(Rect::centred(layout.centre(cell), Vec2{0.96f, 0.96f} * layout.cell), layout.cell * 0.18f,
                       marked ? GetColor(GP_CELL) : mix(ground, white, ground.g > 0.5f ? 0.45f : 0.06f));
        if (game.listBlocks[cell].isHint)
            p.picture("ui/lock", layout.centre(cell) + Vec2{-0.34f, 0.34f} * layout.cell, layout.cell * 0.2f,
                      palette.deep.alpha(0.6f));
    }
}

void LoopBoard::draw(Painter& p) {
    drawBed(p);
    const auto cells = game.listBlocks.cells();
    // Paints one whole layer over all cells before the next, so that no block's shadow lands on a
    // neighbour's body.
    const auto layer = [&](float drop, auto paint) {
        for (Index cell : cells) {
            place(p, cell, drop);
            paint(cell, game.listBlocks[cell]);
            p.pop();
        }
    };
    if (!game.isLevelEditor) {
        const Color shadow = GetDarkColor(mix(GetColor(BACKGROUND), palette.deep, 0.15f));
        layer(shadowOffset, [&](Index, const LoopBlock& block) { drawBody(p, block.type, shadow); });
        layer(bodyOffset, [&](Index cell, const LoopBlock& block) {
            drawBody(p, block.type, GetDarkColor(look::shaded(colorOf(cell))));
        });
    }
    layer(0, [&](Index cell, const LoopBlock& block) { drawBody(p, block.type, colorOf(cell)); });
    layer(0, [&](Index cell, const LoopBlock& block) {
        drawSkin(p, block.type, game.currentLevelData.skinID, colorOf(cell));
        if (block.type == Point_1) drawFace(p, closed.contains(cell));
        // The canvas is already turned with the block, so sides here are the block's own and must
        // be turned back to ask the rules. At 90 degrees its upper end, side 3, is the board's
        // side 2, the left. A block still turning shows all its couplings.
        for (int side = 0; side < 4; ++side)
            if (opensTo(openingsOf(block.type, 0), side) &&
                (block.turnLeft > 0 || !game.meets(cell, (side - block.angle / 90) & 3)))
                drawCoupling(p, side);
    });
}

}  // namespace Tovani::Game::Brain::LS
