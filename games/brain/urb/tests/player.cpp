/*
 * Plays a level on its own by dragging tiles along the level's stored solution, one entry for each
 * call, and taps or escapes its way through the menus.
 */
#include "app/play/game_player.h"
#include "games/brain/urb/gutters.h"
#include "games/brain/urb/prefs.h"
#include "platform/gameframework/shell.h"

namespace Tovani::Game::Brain::URB {

static void play(app::VirtualPlayer& player) {
    const Gutters& gutters = player.the<Gutters>();
    player.wait(0.7);
    const engine::Json slide =
        levelRecord(Selection::of(player.the<Shell>().user()))["solution"][gutters.board().currentMove()];
    // Each entry is x, y and a direction index; the move count selects it, so other moves made
    // before would upset the sequence.
    const Index from{slide[0].toInt(), slide[1].toInt()}, to = from + aboveBelowLeftRight[slide[2].toInt()];
    player.drag({player.at(gutters, gutters.GetLocalPosition(from)), player.at(gutters, gutters.GetLocalPosition(to))});
}

// The list that follows a world's last level has no yellow button.
static void menu(app::VirtualPlayer& player) {
    if (player.sees("选择世界")) player.key("escape");
    else app::goOn(player);
}

static const app::GamePlayer gamePlayer{"URB", {.play = play, .menu = menu, .thinks = 2}};

}  // namespace Tovani::Game::Brain::URB
