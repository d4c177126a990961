/*
 * Runs the playing field: it takes pieces from the tray, puts them on the grid, clears full rows,
 * and ends the run when no piece fits or the water gets too high. While a piece is carried, hover
 * keeps its footprint and whether it fits, and drop relies on both. A placement leads to
 * checkTetromino, which clears rows one at a time through a timer and finishes in checkIsLive.
 * Defeat is only noted in lost; update acts on it once the game is running. Drawing reads the same
 * state plus time marks, so animations never delay the rules.
 */
#include "games/eliminate/tetromino/tetromino_manager.h"

#include <algorithm>
#include <array>

#include "engine/core/time.h"
#include "engine/scene/stage.h"
#include "engine/sound/sound.h"
#include "games/eliminate/tetromino/props.h"
#include "platform/gameframework/first_run_hand.h"
#include "platform/kit/debug_mode.h"
#include "platform/kit/movers.h"

namespace Tovani::Game::Eliminate::TT {

using namespace engine;

namespace {

constexpr float pitch = 94, boardSide = 984, slotHeight = 204, slotPitch = 246, gap = 18;
// The middle of the object is the origin. The height is 984 + 18 + 204 = 1206, which puts the
// board's middle at 111 and the tray's at -501.
constexpr float height = boardSide + gap + slotHeight, boardY = height / 2 - boardSide / 2,
                trayY = slotHeight / 2 - height / 2;
constexpr float small = 0.5f;  // of a piece in the tray
const Color greenColor = look::leaf.alpha(0.62f), redColor = look::berry.alpha(0.5f);
constexpr float rowTime = 0.5f, blinkTime = 0.5f;

Vec2 middleOf(Index cell) {
    return TetrominoManager::placeOf({static_cast<float>(cell.x), static_cast<float>(cell.y)});
}

struct Extent {
    Vec2 middle, size;  // in cells, from the anchor
};
// The middle is measured between cell centres while the size counts whole cells: a square on
// columns 0 and 1 and rows 0 and 1 has middle {0.5, 0.5} and size {2, 2}.
Extent extentOf(const TetrominoBlockDrag& piece) {
    auto [left, right] = std::ranges::minmax(piece.listTetromino, {}, &Index::x);
    auto [low, high] = std::ranges::minmax(piece.listTetromino, {}, &Index::y);
    return {Vec2{static_cast<float>(left.x + right.x), static_cast<float>(low.y + high.y)} / 2,
            {static_cast<float>(right.x - left.x + 1), static_cast<float>(high.y - low.y + 1)}};
}

Color colorOf(TetrominoBlockType type) {
    // Indexed by the enum's value, so a new block type needs a colour here as well.
    constexpr Color colors[]{rgb(0x3B8EEA), rgb(0xF0606E), rgb(0xFFC22E), rgb(0x3FB58A), rgb(0xC58A58)};
    return colors[static_cast<int>(type)];
}

void drawBlock(Painter& p, Vec2 at, Color c, float scale = 1) {
    float side = 86 * scale;
    Rect face = Rect::centred(at + Vec2{0, 4 * scale}, {side, side - 8 * scale});
    look::lipBox(p, face, 0.2f * side, look::lit(c), c, look::shaded(c), 8 * scale);
    for (Vec2 pore : {Vec2{-0.22f, 0.2f}, Vec2{0.2f, -0.02f}, Vec2{-0.1f, -0.24f}})
        p.circle(face.centre() + pore * side, 0.055f * side, look::shaded(c).alpha(0.32f));
}

// A light that shoots along a row or a column and thins out, as `share` goes from 0 to 1.
void drawLineShine(Painter& p, Vec2 cell, float share, bool vertical) {
    // Callers may pass shares below 0 for a light that is yet to start, or above 1 for one that is
    // over.
    if (share <= 0 || share >= 1) return;
    const float length = Grid::side * pitch * ease::outQuad(std::min(1.0f, 3 * share)), width = pitch * (1 - share);
    p.roundBox(Rect::centred(TetrominoManager::placeOf(cell), vertical ? Vec2{width, length} : Vec2{length, width}),
               std::min(length, width) / 2, look::white.alpha(0.9f));
}

}  // namespace

TetrominoManager::TetrominoManager() : Carrier(clearance * pitch) {}

// Columns and rows run from 0 to 9, so 4.5 is the board's middle; cell {0, 0} lies at {-423,
// -312}. Fractions are allowed and give points between cells.
Vec2 TetrominoManager::placeOf(Vec2 cell) { return Vec2{cell.x - 4.5f, cell.y - 4.5f} * pitch + Vec2{0, boardY}; }
Vec2 TetrominoManager::slotMiddle(int slot) { return {(static_cast<float>(slot) - 1.5f) * slotPitch, trayY}; }

void TetrominoManager::awake() {
    Object& ground = shell.field();
    // On a screen taller than 1920, the field moves down by 40% of the extra height, so 80 for a
    // height of 2120.
    float spare = std::max(0.0f, stage().screen().y - 1920);
    object().sized(boardSide, height).anchored({0.5f, 1}).at(0, -look::Hud::below() - height / 2 - spare * 0.4f);
    harbour = ground.child("Harbour").add<Harbour>(shell.palette);
    harbour->object().setSiblingIndex(0);
    bursts = object().child("Bursts").ordered(1).add<look::Bursts>(shell.palette);
    props = ground.child("Props").add<TetrominoProps>(shell, *this);
    addFirstRunHand(shell, object(), [this] {
        // The hand shows only until the first piece of a run is placed; after that an empty
        // gesture is returned.
        return running() && !placedAt.marked() ? look::Gesture::drag({slotMiddle(1), placeOf(Vec2{4.5f, 2.5f})})
                                               : look::Gesture{};
    });
    every(1, 5, [this] { waitShowTip(); });
}

void TetrominoManager::startRun() {
    gameManager = {};
    grid = {};
    tray.fill();
    harbour->startRun();
    props->resetProps();
    listLast.clear();
    listDestroyLines.clear();
    corks.clear();
    lost = false;
    putBack();
    placedAt.clear();
    begunAt.mark();
    // Comes last because the hints are worked out from the new grid and the refilled tray.
    checkIsLive();
}

void TetrominoManager::onKey(int key, bool down) {
    if (!down || !debugMode()) return;
    if (key == 'w') harbour->water.waterDescend();
    if (key == 'c')
        randomColor = Color{dice().range(0.0f, 1.0f), dice().range(0.0f, 1.0f), dice().range(0.0f, 1.0f), 1};
}

void TetrominoManager::update() {
    harbour->pass(running());
    // The water is judged only when tick returns true, and a deadly level is remembered in lost
    // instead of ending the run right here.
    if (gameManager.tick(Time::delta) && running() && harbour->playAnim() == WaterStatus::death) lost = true;
    for (auto& cork : corks) {
        cork.age += Time::delta;
        // Speed changes before position, so a cork thrown up at 520 a second stops rising after
        // about 0.2 seconds and then falls.
        cork.speed.y -= 2600 * Time::delta;
        cork.at += cork.speed * Time::delta;
        cork.angle += cork.spin * Time::delta;
    }
    std::erase_if(corks, [](auto& cork) { return cork.age > 1; });
    if (lost && running()) playGameover();
}

void TetrominoManager::playGameover() {
    // Leaving the running state first keeps update from ending the same run twice.
    gameManager.gameState = GameState::gameOver;
    lost = false;
    putBack();
    harbour->playGameover();
    object().shake(10, 0.3f);
    sounds().play("fail");
    // Without hints there was no room for a piece; otherwise the water was the cause.
    shell.endRun(
        {.reason = listTips.empty() ? "方块没处放了" : "水漫上来了", .buttons = {props->revive()}, .delay = 1});
}

// --- the finger ---

std::optional<Carrier::Taken> TetrominoManager::pieceAt(Vec2 finger) {
    // Slots are 246 wide around the origin, so an x of -123 gives 1.5 and thus slot 1. There is no
    // lower limit on y, so a touch beneath the tray still takes a piece.
    int slot = static_cast<int>(std::floor(finger.x / slotPitch + 2));
    if (!running() || finger.y > trayY + slotHeight / 2 || slot < 0 || slot >= Tray::slots) return {};
    onDragStart();
    return Taken{slot, {slotMiddle(slot), small}, extentOf(tray.at(slot)).size * pitch};
}

void TetrominoManager::onDragStart() {
    // Clears the fit left over from the last drag, so a piece released before any hover can't land
    // on the old footprint.
    resetMap();
    harbour->playWink();
}

void TetrominoManager::hover(int slot, Vec2 middle) {
    if (!isDragable()) return;
    const TetrominoBlockDrag& piece = tray.at(slot);
    // Turns the piece's middle back into the cell of its anchor: a square centred over {4.5, 4.5}
    // has its own middle at 0.5 and so gets anchor {4, 4}.
    Vec2 anchor = (middle - placeOf({})) / pitch - extentOf(piece).middle;
    // Halves go to the even neighbour.
    Index nearest{static_cast<int>(std::nearbyint(anchor.x)), static_cast<int>(std::nearbyint(anchor.y))};
    draggingDrop(nearest, piece.listTetromino);
}

void TetrominoManager::draggingDrop(Index anchor, const std::vector<Index>& cells) {
    isGreenLight = grid.checkIsHasSpace(anchor, cells);
    // The footprint is kept even when the piece doesn't fit, since draw shows it in red; it may
    // then reach outside the grid.
    footprint = covered(anchor, cells);
}

void TetrominoManager::resetMap() {
    isGreenLight = false;
    footprint.clear();
}

// Called for a tap and for a drop whether or not the piece fits, so a failed attempt also raises
// the water and gives up the last move that could be undone.
void TetrominoManager::changeEnd() {
    harbour->water.waterRising();
    listLast.clear();
}

void TetrominoManager::tapped(int) {
    if (isDragable()) changeEnd();
}

bool TetrominoManager::drop(int slot, Vec2 middle) {
    if (!isDragable()) return false;
    // Has to come before listLast is set below, as it clears that list.
    changeEnd();
    if (!isGreenLight) return false;
    // The colour is read from the slot before tray.replace puts another piece there.
    for (Index cell : footprint) grid.at(cell) = TetrominoBlock{tray.at(slot).tetrominoBlockType};
    listLast = footprint;
    pos = middle;
    placedAt.mark();
    sounds().play("drop");
    tray.replace(slot);
    arrive(slot);
    checkTetromino();
    return true;
}

// --- rows ---

void TetrominoManager::checkTetromino() {
    // Also runs after the last row of a clearing has gone, so it looks afresh for full rows before
    // the hints are renewed.
    listDestroyLines = grid.fullRows();
    if (listDestroyLines.empty()) return checkIsLive();
    int rows = static_cast<int>(listDestroyLines.size()), points = pointsFor(rows);
    harbour->water.waterDescend(rows);
    harbour->playPraise();
    // Rows are about to shift, so the remembered cells would no longer hold the placed piece and
    // an undo would empty the wrong ones.
    listLast.clear();
    shell.user().score += points;
    look::shoutOut(object(), Vec2{std::clamp(pos.x, -340.0f, 340.0f), pos.y}, "+" + std::to_string(points),
                   shell.palette, rows > 1 ? 132 : 108);
    sounds().play("water");
    destroyLineBlock();
}

// Removes one row per call and then sets a timer for the next. The indices from fullRows already
// allow for the rows removed before them, so they are used as they are.
void TetrominoManager::destroyLineBlock() {
    if (listDestroyLines.empty()) return checkTetromino();
    int row = listDestroyLines.front();
    listDestroyLines.erase(listDestroyLines.begin());
    // Must come before removeRow, because the corks take their colours from the blocks still in
    // the row.
    playDestroyLineBlockEffect(row);
    grid.removeRow(row);
    // The board has changed under a carried piece, so its fit and footprint are worked out again.
    if (hovering()) hover(held(), *hovering());  // a piece that has waited above the board
    glideRow = row;
    glideStart.mark();
    // A revive can enter here while an earlier step is still waiting; stopping that one leaves a
    // single chain of timers.
    next.stop();
    next = after(rowTime, [this] { destroyLineBlock(); });
}

void TetrominoManager::playDestroyLineBlockEffect(int line) {
    static Random chance;  // for the eye only
    for (int x = 0; x < Grid::side; ++x)
        if (auto block = grid.at({x, line})) {
            Vec2 way{chance.range(-260.0f, 260.0f), chance.range(500.0f, 1000.0f)};
            corks.push_back({block->blockType, middleOf({x, line}), way, 0, way.x * 1.6f});
        }
    for (float x : {1.5f, 4.5f, 7.5f}) bursts->spark(placeOf(Vec2{x, static_cast<float>(line)}), 100);
    // The current row has already left the list, so three rows play variants 3, 2 and 1.
    sounds().play("pop", {.variant = 1 + static_cast<int>(listDestroyLines.size())});
    sounds().play("merge", {.variant = 3});
}

void TetrominoManager::checkIsLive() {
    listTips = grid.getSpaces(tray.all());
    // Can only set lost, so a defeat by water noted earlier isn't wiped out by a board that still
    // has room.
    lost = lost || listTips.empty();
}

// --- props ---

void TetrominoManager::change() {
    int slot = dice().range(0, Tray::slots);
    tray.replace(slot);
    arrive(slot);
    if (isDragable()) checkIsLive();
}

// Empties the cells of the last placement and keeps copies of the blocks for the blinking in
// drawEffects. The piece doesn't return to the tray, and the list is cleared so that the same move
// can't be taken back twice.
void TetrominoManager::goBack() {
    takenBack.clear();
    takenBackAt.mark();
    for (Index cell : listLast) {
        if (auto block = std::exchange(grid.at(cell), {})) takenBack.emplace_back(cell, *block);
        bursts->dust(middleOf(cell));
    }
    listLast.clear();
    if (isDragable()) checkIsLive();
}

void TetrominoManager::onRevive() {
    // The three rows may repeat, and each index applies to the board as the earlier removals left
    // it: 2, 2, 7 takes out the rows that began as 2, 3 and 9.
    for (int i = 0; i < 3; ++i) listDestroyLines.push_back(dice().range(0, Grid::side));
    gameManager = {};  // its next tick finds the water fallen
    harbour->revive();
    revivedAt.mark();
    lost = false;  // an old row's last step may have looked once more
    destroyLineBlock();
}

// --- looks ---

void TetrominoManager::draw(Painter& p) {
    const auto& c = shell.palette;
    Rect board = Rect::centred({0, boardY}, {boardSide, boardSide});
    look::floatShadow(p, {board.x, board.y - 14, board.w, board.h + 14}, 48);
    look::lipBox(p, board, 48, mix(c.sky, look::white, 0.5f), mix(c.sky, c.field, 0.35f), mix(c.field, c.main, 0.55f),
                 14);
    for (int y = 0; y < Grid::side; ++y)
        for (int x = 0; x < Grid::side; ++x)
            if (!grid.at({x, y})) p.roundBox(Rect::centred(middleOf({x, y}), {84, 84}), 17, c.main.alpha(0.13f));
    drawTray(p);

    // With half a second per step and a limit of 4, the hints pulse twice within two seconds of
    // the mark.
    float blink = tipsAt.since() / blinkTime;
    if (running() && held() < 0 && blink < 4)
        for (Index cell : listTips)
            p.roundBox(Rect::centred(middleOf(cell), {84, 84}), 17, rgb(0xFFE9A8, 0.9f * pingPong(blink, 1)));
    drawBlocks(p);
    drawEffects(p);
    if (held() >= 0)
        for (Index cell : footprint)
            if (grid.contains(cell)) {
                Rect box = Rect::centred(middleOf(cell), {88, 88});
                p.roundBox(box, 18, isGreenLight ? greenColor : redColor);
                if (isGreenLight)
                    p.roundBox(box.grown(-9), 12, colorOf(tray.at(held()).tetrominoBlockType).alpha(0.75f));
            }
    for (auto& cork : corks) {
        p.push(cork.at, cork.angle);
        // Corks stay solid for three quarters of their one second and fade during the last
        // quarter.
        p.pushAlpha(std::min(1.0f, (1 - cork.age) * 4));
        drawBlock(p, {}, colorOf(cork.color), 0.9f);
        p.popAlpha();
        p.pop();
    }
    // Before the first fill the tray holds no pieces to look up.
    if (tray.all().empty()) return;
    for (int slot = 0; slot < Tray::slots; ++slot)
        if (slot != held()) drawPiece(p, slot);
    // The held piece is drawn last so that it passes over the others.
    if (held() >= 0) drawPiece(p, held());
}

void TetrominoManager::drawPiece(Painter& p, int slot) const {
    const TetrominoBlockDrag& piece = tray.at(slot);
    const Pose now = pose(slot, {slotMiddle(slot), small});
    const float scale = now.scale;
    auto at = [&](Index cell) {
        // Cells are laid out around the middle of the piece, so it stays centred on its pose at
        // any scale.
        return now.middle +
               (Vec2{static_cast<float>(cell.x), static_cast<float>(cell.y)} - extentOf(piece).middle) * pitch * scale;
    };
    if (slot == held())
        for (Index cell : piece.listTetromino)
            p.shadow(Rect::centred(at(cell) + Vec2{0, -26 * scale}, {80 * scale, 80 * scale}), 18, 24,
                     look::ink.alpha(0.16f));
    const Color color = slot == held() && randomColor ? *randomColor : colorOf(piece.tetrominoBlockType);
    for (Index cell : piece.listTetromino) drawBlock(p, at(cell), color, scale);
}

void TetrominoManager::drawBlocks(Painter& p) const {
    float fall = 1 - ease::outBounce(glideStart.share(rowTime));
    float landed = placedAt.share(0.18f);
    for (int y = 0; y < Grid::side; ++y)
        for (int x = 0; x < Grid::side; ++x)
            if (auto block = grid.at({x, y})) {
                // The grid has already dropped these rows, so they are drawn one cell too high and
                // the offset shrinks to 0 with a bounce.
                Vec2 at = middleOf({x, y}) + Vec2{0, y >= glideRow ? fall * pitch : 0};
                bool fresh = landed < 1 && std::ranges::count(listLast, Index{x, y}) > 0;
                // A block just placed swells to 1.12 halfway through 0.18 seconds and is back at 1
                // by the end.
                drawBlock(p, at, colorOf(block->blockType), fresh ? 1 + 0.12f * std::sin(landed * pi) : 1);
            }
}

void TetrominoManager::drawEffects(Painter& p) const {
    drawLineShine(p, {4.5f, static_cast<float>(glideRow)}, glideStart.share(0.35f), false);
    // Each column starts 0.04 seconds after the one before: column 0 at 0.2 seconds into the run,
    // column 9 at 0.56.
    for (float x = 0; x < Grid::side; ++x)
        drawLineShine(p, {x, 4.5f}, (begunAt.since() - 0.2f - 0.04f * x) / 0.35f, true);
    // Blocks taken back blink for 0.4 seconds, although the grid no longer holds them.
    if (const float blink = takenBackAt.since() / 0.1f; blink < 4) {
        p.pushAlpha(mix(1.0f, 0.32f, pingPong(blink, 1)));
        for (const auto& [cell, block] : takenBack) drawBlock(p, middleOf(cell), colorOf(block.blockType));
        p.popAlpha();
    }
    // A golden portal opens for a revive, by a tenth of a cell a frame.
    if (const float left = revivedAt.left(0.8f); left > 0)
        p.ring({0, boardY}, 30 + 6 * pitch * revivedAt.since(), 48 * left, look::sun.alpha(std::min(1.0f, 2 * left)));
}

void TetrominoManager::drawTray(Painter& p) const {
    for (int slot = 0; slot < Tray::slots; ++slot)
        p.roundBox(Rect::centred(slotMiddle(slot), {slotPitch - 12, slotHeight}), 44, look::white.alpha(0.5f));
}

}  // namespace Tovani::Game::Eliminate::TT
