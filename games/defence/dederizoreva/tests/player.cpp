/*
 * Plays the game for the virtual player: it looks for a meteor that the turning player is about to
 * pass, holds once, and waits for the hit before looking again.
 */
#include "app/play/game_player.h"
#include "games/defence/dederizoreva/game_manager.h"

namespace Tovani::Game::DederIzoreva {

// Lays a generous arc, once for each meteor.
static void play(app::VirtualPlayer& player) {
    const GameLoop& loop = player.the<GameManager>().loop;
    // The angle as it was `late()` seconds ago, as a real player reacts late.
    const float angle = loop.playerAngle - GameLoop::rotationSetp * player.late() / stepSeconds;
    for (const MetiorScript& metior : loop.metiorPool) {
        if (!metior.active || metior.destroy || metior.age < 0.4f || metior.age > 2.8f) continue;
        // Brought into -180 to 180, so 10 against 340 gives 30, not -330.
        const float before = std::remainder(angle - angleOf(metior.at), 360.0f);
        if (before < 25 || before > 50) continue;
        player.hold(player.middle() + Vec2{0, 780}, engine::dice().range(0.3f, 0.5f));
        player.waitFor([&] { return metior.destroy; }, 3);
        return;
    }
}

static const app::GamePlayer gamePlayer{"DederIzoreva", {.play = play}};

}  // namespace Tovani::Game::DederIzoreva
