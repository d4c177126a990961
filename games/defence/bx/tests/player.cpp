/*
 * Plays the game for a virtual player: it tries twelve aims on copies of the run, shoots the best
 * one as a drag, and shoots straight up to give up.
 */
#include "app/play/game_player.h"
#include "games/defence/bx/field.h"

namespace Tovani::Game::Defence::BX {

using namespace engine;

static void shoot(app::VirtualPlayer& player, float degrees) {
    const Vec2 from = player.middle();
    player.drag({from, from + Vec2{-420, 0}.rotated(-degrees)}, 0.5);
}

/// Thinks a few aims through, and takes the one that leaves least near the floor.
static void play(app::VirtualPlayer& player) {
    const GameManager& run = player.the<Field>().run;
    if (run.phase != GameManager::aiming) return;
    float best = 90, least = 1e9f;
    for (int i = 0; i < 12; ++i) {
        // One random aim from each slice of 12.5 degrees between 15 and 165.
        const float degrees = 15 + 12.5f * (static_cast<float>(i) + dice().range(0.0f, 1.0f));
        GameManager trial = run;
        if (!trial.EndFiring(Vec2{1, 0}.rotated(degrees))) continue;
        while (trial.phase == GameManager::volley) trial.advance(stepLength);
        // The copy has already moved down a row but not yet added its rings, so they still count
        // here, 300 each. A brick with Count 5 on row 10 adds 8 * 100 / 4 = 200; the new line on
        // row 1 is left out.
        float left = -300.0f * trial.ballToAddCount;
        for (const Cell& cell : trial.cells)
            if (!cell.pickable() && cell.row > 1) left += (cell.Count + 3) * cell.row * cell.row / 4.0f;
        if (left < least) least = left, best = degrees;
    }
    shoot(player, best);
}

static void waste(app::VirtualPlayer& player) { shoot(player, 90); }

static const app::GamePlayer gamePlayer{"BX", {.play = play, .giveUp = waste, .thinks = 1}};

}  // namespace Tovani::Game::Defence::BX
