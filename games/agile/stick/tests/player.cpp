#include "app/play/game_player.h"
#include "games/agile/stick/field.h"

namespace Tovani::Game::Agile::Stick {

static void play(app::VirtualPlayer& player) {
    const Bridge& bridge = player.the<Field>().bridge();
    player.touch(player.middle());
    player.wait(0.05);
    player.waitFor([&] { return !bridge.growing() || Bridge::edge + bridge.length() >= bridge.target().x; });
    player.lift();
}

static void fallShort(app::VirtualPlayer& player) { player.tapAt(player.middle()); }

static const app::GamePlayer gamePlayer{"Stick", {.play = play, .giveUp = fallShort}};

}  // namespace Tovani::Game::Agile::Stick
