/*
 * Plays the falling-brick game by scoring the five columns and nudging the brick toward the best,
 * then tapping to drop it. The live game is read anew each turn, so a long way takes several small
 * drags. Giving up just drops bricks where they are.
 */
#include "app/play/game_player.h"
#include "games/eliminate/r2048/game_controller.h"

namespace Tovani::Game::Eliminate::R2048 {

// Likes merges, low places, and a larger number beneath.
static int worthOf(const GameController& game, int column) {
    BrickField field = game.field;
    Index cell = game.currentBrick;
    const int number = std::exchange(field[cell], 0);
    while (cell.x != column) {
        cell.x += column > cell.x ? 1 : -1;
        // The brick has to pass through every cell between at its present height, so one occupied
        // cell rules the column out.
        if (field[cell] > 0) return -1000;
    }
    while (cell.y > 0 && field[cell - Index{0, 1}] == 0) --cell.y;
    field[cell] = number;
    // The floor counts as a 64, which makes it a poor support only for larger numbers.
    const int beneath = cell.y > 0 ? field[cell - Index{0, 1}] : 64;
    return 20 * static_cast<int>(field.groupOf(cell).size()) - cell.y +
           (beneath < number        ? -10
            : beneath == 2 * number ? 4
                                    : 0);
}

static void play(app::VirtualPlayer& player) {
    const auto& game = player.the<GameController>();
    if (!game.steerable()) return;
    player.wait(0.25);
    // The first of equal scores wins, so ties go to the outer columns and the entrance's column
    // comes last.
    const int column = std::ranges::max({0, 4, 1, 3, 2}, {}, [&](int x) { return worthOf(game, x); });
    const engine::Vec2 from = player.middle();
    if (column == game.currentBrick.x) player.tapAt(from);
    else player.drag({from, from + engine::Vec2{column > game.currentBrick.x ? 100.0f : -100.0f, 0}}, 0.08);
}

static void drop(app::VirtualPlayer& player) { player.tapAt(player.middle()); }

static const app::GamePlayer gamePlayer{"R2048", {.play = play, .giveUp = drop}};

}  // namespace Tovani::Game::Eliminate::R2048
