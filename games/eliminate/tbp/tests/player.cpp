/*
 * Lets the app's virtual player play this game: the solver names a place, and taps and drags bring
 * the brick there. The static object at the end registers the two functions; giving up is dropping
 * bricks unsteered.
 */
#include "app/play/game_player.h"
#include "games/eliminate/tbp/generator/solver.h"
#include "games/eliminate/tbp/ui_manager.h"

namespace Tovani::Game::Eliminate::TBP {

constexpr engine::Vec2 onBoard{360, 900};

static void drop(app::VirtualPlayer& player) { player.drag({onBoard, onBoard + engine::Vec2{0, 400}}, 0.1); }

static void play(app::VirtualPlayer& player) {
    const MainManager& manager = *player.the<UIManager>().current();
    if (!manager.currentBrick) return;
    const auto target = levels::tbp::choose(manager);
    for (int i = 0; i < target.turns; ++i) player.tapAt(onBoard);
    // The game goes on during the taps, so the brick may have landed by now and must be checked
    // again before it is read.
    if (!manager.currentBrick) return;
    if (const int columns = target.left - manager.currentBrick->left())
        player.drag({onBoard, onBoard + engine::Vec2{static_cast<float>(columns) * BoardView::BRICK_SIZE, 0}}, 0.2);
    drop(player);
    // Returning earlier would let the next call steer a brick that is already dropped.
    player.waitFor([&] { return !manager.currentBrick; });
}

static const app::GamePlayer gamePlayer{"TBP", {.play = play, .giveUp = drop, .thinks = 0.2}};

}  // namespace Tovani::Game::Eliminate::TBP
