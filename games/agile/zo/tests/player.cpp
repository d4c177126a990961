#include "app/play/game_player.h"
#include "games/agile/zo/field.h"

namespace Tovani::Game::Agile::ZO {

static void play(app::VirtualPlayer& player) {
    const Wheel& wheel = player.the<Field>().wheel();
    for (;;) {
        player.tapAt(player.middle());  // the first one sets it turning
        player.waitFor([&] { return wheel.current() == wheel.target(); });
        player.wait(0.1);
    }
}

static const app::GamePlayer gamePlayer{"ZO", {.play = play}};

}  // namespace Tovani::Game::Agile::ZO
