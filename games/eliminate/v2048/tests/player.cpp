/*
 * Plays V2048 by itself for the framework, through two callbacks. A turn tries pairs of moves on
 * copies of the board, scores both resulting boards and swipes the first move of the best pair;
 * giving up swipes in all four directions.
 */
#include "app/play/game_player.h"
#include "games/eliminate/v2048/field.h"

namespace Tovani::Game::Eliminate::V2048 {

// Much room, and neighbours of a like size.
static int tidiness(const GameManager& board) {
    int sum = 0;
    for (int cell = 0; cell < 16; ++cell) {
        // An empty cell earns 16, yet it still counts as 0 in the differences below, so a filled
        // neighbour costs its full value.
        sum += board[cell] == 0 ? 16 : 0;
        if (cell % 4 < 3) sum -= std::abs(board[cell] - board[cell + 1]);
        if (cell < 12) sum -= std::abs(board[cell] - board[cell + 4]);
    }
    return sum;
}

// Looks two moves ahead.
static void play(app::VirtualPlayer& player) {
    using engine::Direction;
    constexpr std::pair<MoveDirection, Direction> ways[]{{MoveDirection::Down, Direction::Down},
                                                         {MoveDirection::Left, Direction::Left},
                                                         {MoveDirection::Right, Direction::Right},
                                                         {MoveDirection::Up, Direction::Up}};
    std::optional<std::pair<int, Direction>> best;
    for (auto [first, swipe] : ways) {
        GameManager board = player.the<Field>().cells();
        // A first move that shifts nothing is no candidate; if none is left, best stays empty and
        // nothing is swiped.
        if (!board.move(first).moveMade()) continue;
        for (auto second : ways) {
            GameManager later = board;
            later.move(second.first);
            // The strict comparison keeps the earlier pair on a tie.
            if (const int worth = tidiness(later) + tidiness(board); !best || worth > best->first)
                best = {worth, swipe};
        }
    }
    player.wait(0.1);
    if (best) player.swipe(best->second);
}

static void stir(app::VirtualPlayer& player) {
    using enum engine::Direction;
    for (auto way : {Left, Right, Up, Down}) player.swipe(way);
}

static const app::GamePlayer gamePlayer{"V2048", {.play = play, .giveUp = stir, .thinks = 0.3}};

}  // namespace Tovani::Game::Eliminate::V2048
