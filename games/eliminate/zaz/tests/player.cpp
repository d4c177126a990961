/*
 * Plays the game by itself: play() rates the groups and taps the best one, popAny() taps the
 * smallest group of two or more. Both tap at most once a call and do nothing unless the game is
 * running.
 */
#include "app/play/game_player.h"
#include "games/eliminate/zaz/main.h"

namespace Tovani::Game::Eliminate::ZAZ {

// Saves the most frequent colour for one large pop, and clears the others from the top.
static void play(app::VirtualPlayer& player) {
    const Main& main = player.the<Main>();
    player.wait(0.5);
    if (main.gameState != GameState::running) return;
    const Board& board = main.board;
    std::array<int, colorTypes> counts{};
    for (Index cell : board.gems()) ++counts[board[cell]];
    const int saved = static_cast<int>(std::ranges::max_element(counts) - counts.begin());
    const auto worth = [&](Index cell) {
        const auto group = board.GetAdjacentBlocks(cell);
        const int size = static_cast<int>(group.size());
        // Other colours are worth the row of their lowest gem, 0 or more, so high groups go first.
        // The saved colour is worth less than 0, such as -4 for a group of four, and waits until
        // no other group is left. Single gems rank below any group, as a board holds no more than
        // 100 gems.
        return size < 2 ? -1000 : board[cell] == saved ? -size : std::ranges::min(group, {}, &Index::y).y;
    };
    player.tapAt(player.at(main, main.blocks[std::ranges::max(board.gems(), {}, worth)]->place()));
}

static void popAny(app::VirtualPlayer& player) {
    const Main& main = player.the<Main>();
    if (main.gameState != GameState::running) return;
    const auto smallest = [&](Index cell) { return main.board.GetAdjacentBlocks(cell).size() - 2; };  // 1 wraps round
    player.tapAt(player.at(main, main.blocks[std::ranges::min(main.board.gems(), {}, smallest)]->place()));
}

static const app::GamePlayer gamePlayer{"ZAZ", {.play = play, .giveUp = popAny, .patience = 1200, .thinks = 0.4}};

}  // namespace Tovani::Game::Eliminate::ZAZ
