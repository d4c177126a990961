/*
 * Plays a board through by dragging. The moves are worked out once, before the first drag, but the
 * gap is asked of the cabinet each time, so a drawer not next to it is skipped.
 */
#include "app/play/game_player.h"
#include "games/agile/fp/cabinet.h"
#include "games/agile/fp/tests/solution.h"

namespace Tovani::Game::Agile::FP {

static void play(app::VirtualPlayer& player) {
    const Cabinet& cabinet = player.the<Cabinet>();
    const auto at = [&](int cell) { return player.at(cabinet, Cabinet::placeOf(cell)); };
    for (int cell : solution(cabinet.cells()))
        if (const auto gap = cabinet.cells().GetTransform(cell)) player.drag({at(cell), at(*gap)}, 0.1);
}

static const app::GamePlayer gamePlayer{"FP", {.play = play, .thinks = 0.8}};

}  // namespace Tovani::Game::Agile::FP
