/*
 * Plays Stair by itself. `play` waits for the enemy to stand, picks an angle and taps when the
 * forecast swing comes near it; `miss` serves as giveUp and taps while the aim is almost level,
 * too low for the enemy.
 */
#include "app/play/game_player.h"
#include "games/defence/stair/ui_manager.h"

namespace Tovani::Game::Defence::MG {

using namespace engine;

// Aims at the neck, and is a little early or late.
static void play(app::VirtualPlayer& player) {
    const GameManager& level = player.the<UIManager>().level;
    if (!level.mayShoot() || !level.enemy->stop) return;
    const Vec2 way = Vec2{level.enemy->at.x, level.enemy->head().y + 0.05f} - level.gunPivot();
    const float wanted = angleOf({std::abs(way.x), way.y}) + dice().range(-3.5f, 3.5f);
    const auto due = [&] {
        // Runs on a forecast state, so the real level isn't advanced.
        const auto swing = [](GameManager& later, float seconds) { later.advance(seconds); };
        return std::abs(player.foreseen(level, swing).aim - wanted) < 0.6f;
    };
    if (player.waitFor(due, 3)) player.tapAt(player.middle());
}

static void miss(app::VirtualPlayer& player) {
    const GameManager& level = player.the<UIManager>().level;
    if (level.mayShoot() && level.aim < 2) player.tapAt(player.middle());
}

static const app::GamePlayer gamePlayer{"Stair", {.play = play, .giveUp = miss}};

}  // namespace Tovani::Game::Defence::MG
