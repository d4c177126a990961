/*
 * Plays the merge game with a virtual finger. Each turn tries the offered piece, and any owned
 * powerups, on copies of the live board, scores the results with worthOf and carries out the best
 * by taps and a drag. A sign of -1 turns the same search into play that clutters the board.
 */
#include "app/play/game_player.h"
#include "games/eliminate/merge/tests/hands.h"
#include "platform/kit/wave_algorithm.h"

namespace Tovani::Game::Eliminate::MG {

// Room once the merges are over, and like beside like.
static int worthOf(GameBoard board) {
    while (board.AreTilesMerging()) board.advance(GameBoard::MERGE_DONE);
    int worth = 0;
    for (Index cell : board.gameBoard.cells()) {
        const Tile& tile = board.gameBoard[cell];
        if (!tile) worth += 20;
        // Two touching cells each see the other, so a pair counts twice: equal tiles add 5 each
        // time, tiles one step apart 1, wider gaps nothing.
        for (Index next : WaveAlgorithm::GetAdjacentOnes(board.gameBoard, cell)) {
            const Tile& other = board.gameBoard[next];
            if (!tile && !other) worth += 1;
            else if (tile && other)
                worth += std::max(0, 5 - 4 * std::abs(indexOf(tile->pieceValue) - indexOf(other->pieceValue)));
        }
    }
    return worth;
}

static void move(app::VirtualPlayer& player, int sign) {
    const Field& field = player.the<Field>();
    if (!field.pieces.offer) return;
    std::optional<int> best;
    int slot = Field::startingTile, taps = 0;
    std::vector<Index> cells;
    for (Index cell : field.board.gameBoard.cells()) {
        for (int turns = 0; turns < (field.pieces.offer->piece2 ? 4 : 1); ++turns) {
            GameBoard board = field.board;
            GeneratePieces pieces = field.pieces;
            pieces.offer->turns += turns;
            const auto covers = pieces.offer->cells(cell);
            if (!pieces.drop(board, cell)) continue;
            if (const int worth = sign * worthOf(board); !best || worth > *best)
                best = worth, slot = Field::startingTile, taps = turns, cells = covers;
        }
        for (int type = 0; type < powerupTypes && sign > 0; ++type) {
            GameBoard board = field.board;
            if (!field.pieces.powerups[type] || !board.UsePowerup(static_cast<PowerupType>(type), cell)) continue;
            // An emptied cell is worth 20, so the handicap of 130 lets a powerup win only when it
            // gains more than six cells' worth over the best drop, or when no drop fits.
            if (const int worth = worthOf(board) - 130; !best || worth > *best)
                best = worth, slot = type, taps = 0, cells = {cell};
        }
    }
    // The trials turned copies only; the real offer is turned here, before it is dragged.
    for (; taps > 0; --taps) player.tapAt(player.at(field, Field::slotMiddle(slot)));
    if (best) carry(player, slot, cells);
    player.wait(0.3);
}

static void play(app::VirtualPlayer& player) { move(player, 1); }
static void clutter(app::VirtualPlayer& player) { move(player, -1); }

static const app::GamePlayer gamePlayer{"Merge", {.play = play, .giveUp = clutter, .thinks = 0.8}};

}  // namespace Tovani::Game::Eliminate::MG
