#include "app/play/game_player.h"
#include "games/agile/raverirav/field.h"

namespace Tovani::Game::Agile::RaverIrav {

static void play(app::VirtualPlayer& player) {
    const Reef& reef = player.the<Field>().reef();
    if (reef.balls().empty() && reef.open()) player.tapAt(player.middle());
}

static void fireBlindly(app::VirtualPlayer& player) { player.tapAt(player.middle()); }

static const app::GamePlayer gamePlayer{"RaverIrav", {.play = play, .giveUp = fireBlindly}};

}  // namespace Tovani::Game::Agile::RaverIrav
