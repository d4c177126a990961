/*
 * Registers an automatic player for JP that taps during the opening and otherwise holds for the
 * middle one of the good holds. Giving up uses the same hold, made 20 frames longer.
 */
#include "app/play/game_player.h"
#include "games/agile/jp/play.h"
#include "games/agile/jp/tests/holds.h"

namespace Tovani::Game::Agile::JP {

static void leap(app::VirtualPlayer& player, int framesTooLong) {
    const CubeJump& cube = player.the<Play>().cube();
    player.wait(0.4);
    if (cube.opening < 0) return player.tapAt({540, 1400});
    if (!cube.nextBlock()) return;
    const std::vector<int> holds = goodHolds(cube);
    player.hold({540, 1400}, (holds.at(holds.size() / 2) + framesTooLong) / 60.0);
}

static const app::GamePlayer gamePlayer{
    "JP", {.play = [](auto& player) { leap(player, 0); }, .giveUp = [](auto& player) { leap(player, 20); }}};

}  // namespace Tovani::Game::Agile::JP
