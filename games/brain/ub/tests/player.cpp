/*
 * Lets the virtual player win levels by dragging the bars as the level file's solution says.
 */
#include "app/play/game_player.h"
#include "games/brain/ub/progress.h"
#include "games/brain/ub/yard.h"

namespace Tovani::Game::Brain::UB {

static void play(app::VirtualPlayer& player) {
    const Yard& yard = player.the<Yard>();
    const int world = currentWorld(player.the<Shell>());
    // The moves made so far are the index of the next one, so each call plays one move and the
    // sequence holds only if every drag counts as a move.
    const engine::Json move =
        LoadLevelJson(world, LevelController::GetCurrentLevel(world))["solution"][yard.region().moveCount()];
    const Index cell{move[0].toInt(), move[1].toInt()};
    player.wait(0.6);
    for (const Bar& bar : yard.region().listBars())
        if (bar.pos == cell)
            return player.drag({player.at(yard, yard.centreOf(cell)),
                                player.at(yard, yard.centreOf(cell + bar.axis(move[2].toInt())))});
}

// The list that follows a world's last level has no yellow button.
static void menu(app::VirtualPlayer& player) {
    // The number 64 on screen is what tells the level list from other menus.
    if (player.sees("64")) player.key("escape");
    else app::goOn(player);
}

static const app::GamePlayer gamePlayer{"UB", {.play = play, .menu = menu, .thinks = 2}};

}  // namespace Tovani::Game::Brain::UB
