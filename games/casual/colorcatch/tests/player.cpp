#include "app/play/game_player.h"
#include "games/casual/colorcatch/field.h"

namespace Tovani::Game::Casual::ColorCatch {

static void play(app::VirtualPlayer& player) {
    Field& field = player.the<Field>();
    if (!field.neededTurn()) return;
    player.wait(0.3);
    while (const int turn = field.neededTurn()) {
        player.tapAt(player.at(field, field.buttonPlace(turn)));
        player.wait(0.1);
    }
}

static const app::GamePlayer gamePlayer{"ColorCatch", {.play = play}};

}  // namespace Tovani::Game::Casual::ColorCatch
