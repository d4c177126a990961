/*
 * Plays the block game through a virtual finger. A turn waits a moment, taps past an introduction
 * or follows the guided practice, and otherwise weighs each legal pair of slot and cell and drags
 * the winner home. One search serves both ways of playing: sign 1 picks the highest worth, -1 the
 * lowest, which is how the run is given up.
 */
#include "app/play/game_player.h"
#include "games/puzzles/blockpuzzle/tests/hands.h"

namespace Tovani::Game::BlockPuzzle {

// Lines first, those with bombs most; else in line with a bomb, and snug against the others or the hem.
static int worthOf(const GamePlay& play, const Block& shape, Index anchor) {
    int worth = 0;
    for (const Line& line : play.board.linesWith(shape, anchor))
        for (Index cell : line) worth += play.bombAt(cell) ? 30 : 2;
    // The shape isn't on the board yet, so its own cells still count as empty. A side earns a
    // point only against the hem or a filled cell.
    for (Index cell : covered(anchor, shape.objectBlocksids))
        for (Index step : aboveBelowLeftRight)
            worth += !play.board.has(cell + step) || play.board.isFilled(cell + step);
    for (const auto& [bomb, counter] : play.bombPlacingDetails)
        for (auto along : {&Index::x, &Index::y}) {
            // The member pointer lets one test serve twice: equal x is one line through the bomb,
            // equal y the other.
            const auto inLine = [&](Index cell) { return cell.*along == bomb.*along; };
            const auto filled = std::ranges::count_if(
                play.board.BlockList, [&](Index cell) { return inLine(cell) && play.board.isFilled(cell); });
            // Squaring favours lines that are nearly full, and a low counter makes them urgent: 2
            // cells in line, 5 filled, counter 3 give 2 * 25 / 6, so 8.
            worth += static_cast<int>(std::ranges::count_if(covered(anchor, shape.objectBlocksids), inLine) * filled *
                                      filled) /
                     (2 * counter);
        }
    return worth;
}

static void place(app::VirtualPlayer& player, int sign) {
    const UIManager& field = player.the<UIManager>();
    player.wait(0.4);
    if (field.isIntroShowing()) return void(app::goOn(player));
    if (field.help) {
        if (field.help->usableSlot() >= 0) carry(player, field.help->usableSlot(), field.help->target());
        return;
    }
    // An empty optional is less than one with a value, so the first legal move gets in. Equal
    // worths go to the higher slot, then to the greater cell.
    std::optional<std::tuple<int, int, Index>> best;
    for (int slot = 0; slot < BlockTrayManager::slots; ++slot)
        for (Index cell : field.play.board.BlockList)
            if (const Block* shape = field.play.tray.blockContainer[slot];
                shape && field.play.board.CheckForEmptyBlocks(*shape, cell))
                best = std::max(best, std::optional(std::tuple{sign * worthOf(field.play, *shape, cell), slot, cell}));
    if (best) carry(player, std::get<1>(*best), std::get<2>(*best));
}

static void tidy(app::VirtualPlayer& player) { place(player, 1); }
static void clutter(app::VirtualPlayer& player) { place(player, -1); }

static const app::GamePlayer gamePlayer{"BlockPuzzle", {.play = tidy, .giveUp = clutter, .thinks = 1.5}};

}  // namespace Tovani::Game::BlockPuzzle
