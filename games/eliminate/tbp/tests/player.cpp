#include "app/play/game_player.h"
#include "games/eliminate/tbp/generator/solver.h"
#include "games/eliminate/tbp/main_manager.h"

namespace Tovani::Game::Eliminate::TBP {

constexpr engine::Vec2 onBoard{360, 900};

static void drop(app::VirtualPlayer& player) { player.drag({onBoard, onBoard + engine::Vec2{0, 400}}, 0.1); }

static void play(app::VirtualPlayer& player) {
    const Round& round = *player.the<MainManager>().current();
    if (!round.currentBrick) return;
    const auto target = levels::tbp::choose(round);
    for (int i = 0; i < target.turns; ++i) player.tapAt(onBoard);
    if (!round.currentBrick) return;
    if (const int columns = target.left - round.currentBrick->left())
        player.drag({onBoard, onBoard + engine::Vec2{static_cast<float>(columns) * BoardView::BRICK_SIZE, 0}}, 0.2);
    drop(player);
    player.waitFor([&] { return !round.currentBrick; });
}

static const app::GamePlayer gamePlayer{"TBP", {.play = play, .giveUp = drop}};

}  // namespace Tovani::Game::Eliminate::TBP
