/*
 * Turns a finger's path over the tray into a chain of tiles and paints the result. Press and drag
 * feed screen points to AddSelectedLetter(), which asks the active board whether a tile may join;
 * release hands the chain to onSelected and then clears it. Setup() must run whenever another
 * board becomes active, because size and layout are kept here while tile states are read from the
 * manager at each use.
 */
#include "games/brain/wg/letter_board.h"

#include "engine/sound/sound.h"
#include "engine/ui/hit.h"
#include "games/brain/wg/breakfast.h"
#include "platform/kit/grid_layout.h"

namespace Tovani::Game::Brain::WG {

using namespace engine;

void LetterBoard::Setup() {
    letGo();
    currentBoardSize = manager.ActiveBoardState->wordBoardSize;
    lettered = {1, 1};
    // Tiles run row by row, so the last used one gives the row count, while columns need a
    // maximum. If only tiles 0, 1, 4 and 5 of a 4 by 4 board are used, lettered becomes 2 by 2.
    for (int tile = 0; tile < currentBoardSize * currentBoardSize; ++tile)
        if (manager.ActiveBoardState->tileStates[tile] != TileState::NotUsed)
            lettered = {std::max(lettered.x, tile % currentBoardSize + 1), tile / currentBoardSize + 1};
    dealt.mark();
}

std::string LetterBoard::selectedWord() const {
    return manager.ActiveBoardState ? manager.ActiveBoardState->spelled(selectedLetterTiles) : "";
}

Vec2 LetterBoard::centre(int tile) const {
    // The grid covers just the lettered part, but pitch() still divides by the full board size, so
    // a small group of letters is centred and not enlarged.
    return GridLayout{lettered.x, lettered.y, pitch()}.centre({tile % currentBoardSize, tile / currentBoardSize});
}

void LetterBoard::AddSelectedLetter(Vec2 screenPoint) {
    // Small enough for a diagonal to pass between two tiles; the first tile is taken anywhere on it.
    const float tileTouchOffset = selectedLetterTiles.empty() ? 1 : 0.7f;
    const Vec2 point = toLocal(object(), screenPoint);
    for (int tile = 0; manager.ActiveBoardState && tile < currentBoardSize * currentBoardSize; ++tile) {
        const Vec2 off = point - centre(tile);
        // A square test around the centre. With tiles 92 wide the first is caught within 46 units,
        // later ones within 32.2.
        if (std::max(std::abs(off.x), std::abs(off.y)) >= currentTileSize() * tileTouchOffset / 2) continue;
        if (!manager.ActiveBoardState->CheckCanSelectTile(selectedLetterTiles, tile)) return;
        // Played before the tile is added, so the variant is 0 for the first tile and stays at 8
        // from the ninth on.
        sounds().play("biscuit", {.variant = std::min<int>(8, std::ssize(selectedLetterTiles))});
        selectedLetterTiles.push_back(tile);
        added.mark();
    }
}

void LetterBoard::onPress(const Touch& touch) {
    // Only one finger draws at a time; others are ignored until letGo() resets finger to -1.
    if (finger >= 0) return;
    finger = touch.finger;
    AddSelectedLetter(touch.position);
}

// A quick finger passes whole tiles between two frames.
void LetterBoard::onDrag(const Touch& touch) {
    if (touch.finger != finger) return;
    // Samples the way since the last event from old to new, so tiles join in the order they were
    // crossed. A move of 80 is tested 60, 40, 20 and 0 before its end.
    for (float back : {0.75f, 0.5f, 0.25f, 0.0f}) AddSelectedLetter(touch.position - touch.delta * back);
}

void LetterBoard::onRelease(const Touch& touch) {
    if (touch.finger != finger) return;
    // A single tile counts as a tap and is dropped without a refusal. onSelected must be set by
    // then, as calling an empty std::function throws.
    if (selectedLetterTiles.size() > 1 && !onSelected(selectedLetterTiles)) {
        refusedTiles = selectedLetterTiles;
        refused.mark();
    }
    letGo();
}

void LetterBoard::draw(Painter& p) {
    drawTray(p, object().rect(), palette);
    const BoardState* state = manager.ActiveBoardState;
    if (!state) return;
    const float side = currentTileSize();
    // Shared by two passes with the same positions and scales: first all biscuits, then the line,
    // then the letters, so the line runs over biscuits but under letters.
    const auto eachBiscuit = [&](auto paint) {
        for (int tile = 0; tile < currentBoardSize * currentBoardSize; ++tile) {
            if (state->tileStates[tile] != TileState::UsedButNotFound) continue;
            const bool selected = std::ranges::count(selectedLetterTiles, tile);
            const float shake = std::ranges::count(refusedTiles, tile) * 14 * refused.wobble(0.3f, 80);
            // Biscuits pop up one after another: tile 10 starts 0.15 after the deal and is full
            // size at 0.41.
            float scale = ease::outBack(clamp01((dealt.since() - 0.015f * tile) / 0.26f));
            if (selected && tile == selectedLetterTiles.back()) scale += 0.1f * added.hump(0.18f);
            if (scale > 0.01f) paint(tile, centre(tile) + Vec2{shake, 0}, side * scale, selected);
        }
    };
    for (int tile = 0; tile < currentBoardSize * currentBoardSize; ++tile)
        if (state->tileStates[tile] == TileState::Found)
            for (int crumb = 0; crumb < 4; ++crumb)
                p.circle(centre(tile) + Vec2(side * 0.08f * (crumb + 1), 0).rotated(tile * 77.0f + crumb * 140),
                         side * (0.035f - 0.005f * crumb), palette.field.alpha(0.8f));
    eachBiscuit([&](int tile, Vec2 at, float size, bool selected) {
        // Tilts each biscuit by a fixed amount between -2 and 2.2; tile 3 gets 15 % 7 * 0.7 - 2 =
        // -1.3.
        drawBiscuit(p, at, size, selected, tile * 5 % 7 * 0.7f - 2);
    });
    std::vector<Vec2> line;
    for (int tile : selectedLetterTiles) line.push_back(centre(tile));
    if (line.size() > 1) p.line(line, side * 0.24f, look::berry);
    eachBiscuit([&](int tile, Vec2 at, float size, bool selected) {
        if (selected) p.circle(at, size * 0.35f, look::berry);
        drawLetter(p, at, size, state->tileLetters[tile], selected ? white : palette.deep);
    });
}

}  // namespace Tovani::Game::Brain::WG
