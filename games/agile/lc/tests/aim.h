/*
 * Finds a launch by trial: each candidate is played on a copy of the game, and the first that
 * leaves the ball resting above the next deck's top is returned. The result is empty while the
 * ball moves, while that deck is too high on the screen, or if no candidate works.
 */
#pragma once
#include "games/agile/lc/rules.h"

namespace Tovani::Game::Agile::LC {

/// An impulse that brings a resting ball safely onto the next deck, with a pull that stays on the screen.
inline std::optional<Vec2> findLaunch(const GameController& game, int framesToAim = 0, float spare = 0) {
    const Vec2 ball = game.player.at;
    const auto next = std::ranges::find_if(game.buffer, [&](const Row& row) { return row.platform.y > ball.y; });
    if (!game.player.resting || next->platform.y > game.camera.y + game.halfHeight - 2.2f) return {};
    for (float up : {9 + spare, 9.8f, 9.0f})
        for (float aside : {0.0f, -0.5f, 0.5f}) {
            const Vec2 impulse{(next->platform.x + aside - ball.x) / 1.35f, up};
            // Where the finger must be for this impulse: 9 upwards means 9 / 7, about 1.29, below
            // the ball.
            const Vec2 finger = ball - impulse / powerful;
            if (std::fabs(finger.x) > halfWidth || finger.y < game.camera.y - game.halfHeight) continue;
            GameController tried = game;
            engine::Random random;
            // Negative frames are the time spent aiming, in which the saws move on before the
            // launch at frame 0.
            for (int frame = -framesToAim; frame < 110; ++frame) {
                if (frame == 0) tried.launch(impulse);
                // Larger saws in the trial leave a margin for the real flight.
                for (Row& row : tried.buffer)
                    if (row.saw && frame == 0) row.saw->radius += 0.15f;
                tried.advance(1.0f / 60, random);
            }
            if (tried.started && tried.player.resting && tried.player.at.y > next->platform.y) return impulse;
        }
    return {};
}

}  // namespace Tovani::Game::Agile::LC
