/*
 * Lets a virtual player chase monsters in CM by dragging rings round them.
 */
#include "app/play/game_player.h"
#include "games/boring/cm/game_manager.h"

namespace Tovani::Game::Boring::CM {

using namespace engine;

static void play(app::VirtualPlayer& player) {
    const Hunt& hunt = player.the<GameManager>().hunt;
    player.wait(0.6);
    // A monster at rest for 0.1 seconds is likely ringed already, so it is passed over.
    const auto free = std::ranges::find_if(hunt.monsters, [](auto& monster) { return monster.time < 0.1f; });
    if (free == hunt.monsters.end()) return;
    std::vector<Vec2> ring;
    // Fourteen points reach 390 degrees, overlapping the start so that the ring closes.
    for (int i = 0; i <= 13; ++i) ring.push_back(player.inWorld(free->at + Vec2{0, -0.8f}.rotated(30.0f * i)));
    player.drag(ring, 0.7);
}

static const app::GamePlayer gamePlayer{"CM", {.play = play, .thinks = 0.4}};

}  // namespace Tovani::Game::Boring::CM
