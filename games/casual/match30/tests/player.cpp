/*
 * Plays the game by itself, to do well or to fill the board badly. Each move rates every landing
 * that fits, for each piece and turn, then taps the chosen piece round and drags it there. Both
 * styles share this search and differ only in the sign given to the rating.
 */
#include "app/play/game_player.h"
#include "games/casual/match30/tests/hands.h"
#include "platform/kit/wave_algorithm.h"

namespace Tovani::Game::Casual::match30 {

// Like beside like, and close to the others or the rim.
static int worthOf(const GameManager& run, const PentominoHolder& piece, Index first) {
    // The piece must fit at this place. It is not on the board while it is rated, so its own units
    // don't count towards a group. A group of 3 gives 24, a pair 5 and a lone unit 0, plus 1 for
    // each side at the rim or a filled cell.
    int worth = 0;
    auto unit = piece.pentominoUnitList.begin();
    // The colours are paired with the cells by position, so both lists must keep the same order.
    for (Index cell : covered(first, piece.shape())) {
        const pentominoColor color = unit++->pentominoUnitColor;
        const auto alike = [&](const GridUnit& other) { return other == color; };
        const int group = static_cast<int>(WaveAlgorithm::GetArea(run.gridUnitList, cell, alike).size());
        worth += group >= 3 ? 8 * group : 5 * (group - 1);
        for (Index step : aboveBelowLeftRight)
            worth += !run.gridUnitList.contains(cell + step) || run.gridUnitList[cell + step];
    }
    return worth;
}

static void place(app::VirtualPlayer& player, int sign) {
    const Field& field = player.the<Field>();
    std::optional<int> best;
    int slot = 0, taps = 0;
    Index first;
    for (int each = 0; each < GameManager::slots; ++each) {
        // A copy is turned during the search, and its turns become the taps that the real piece
        // needs.
        auto piece = field.run.pentominoHolderList[each];
        for (int turns = 0; piece && turns < 4; ++turns, piece->RotatePentominoHolder())
            for (Index cell : field.run.gridUnitList.cells()) {
                if (!field.run.fits(*piece, cell)) continue;
                if (const int worth = sign * worthOf(field.run, *piece, cell); !best || worth > *best)
                    best = worth, slot = each, taps = turns, first = cell;
            }
    }
    for (; taps > 0; --taps) player.tapAt(player.at(field, Field::defaultPosition(slot)));
    // When nothing fits, there are no taps and no drag, only the wait.
    if (best) carry(player, slot, first);
    player.wait(0.4);
}

static void play(app::VirtualPlayer& player) { place(player, 1); }
static void clutter(app::VirtualPlayer& player) { place(player, -1); }

static const app::GamePlayer gamePlayer{"match30", {.play = play, .giveUp = clutter, .thinks = 0.8}};

}  // namespace Tovani::Game::Casual::match30
