#pragma once
#include "games/racing/zarorizeze/rules.h"

namespace Tovani::Game::ZarorIzeze {

/// Frames, up to `most`, that the ship lives among the missiles which can be seen now, turning about after `turnAt`.
inline int framesAlive(GameController game, int turnAt, int most) {
    for (int frame = 0; frame < most; ++frame) {
        if (frame == turnAt) game.tap();
        game.launcher.waited = 0;
        game.advance();
        if (game.isGameOver) return frame;
    }
    return most;
}

/// Frames for which a missile has been in sight: a fast one from when its aim was shown, which a turn changes.
inline float framesInSight(const GameController& game, const MissileController& missile) {
    const float flown = missile.position.length() / (missile.missileSpeed * game.missileStepFactor());
    if (game.missileStepFactor() == 1) return flown;
    const float loaded = game.launcher.missileCreationDelay(game.level) / game.frameTime;
    return std::clamp(game.ship.sinceTap / game.frameTime, flown, flown + loaded);
}

/// Turns about shortly before a missile, and away from a long empty stretch. `slowness`: frames until it has noticed
/// one.
inline bool shouldTurn(GameController game, int slowness) {
    std::erase_if(game.missiles, [&](const auto& one) { return !one.stuck && framesInSight(game, one) < slowness; });
    const int straight = framesAlive(game, -1, 8), turned = framesAlive(game, 0, 30);
    if (straight < 8) return turned > straight;
    float ahead = 9, behind = 9;
    for (int coin : game.coins) {
        const Vec2 ship = game.shipPosition(), place = game.coinPosition(coin);
        float& side = cross(place, ship) * game.ship.dir > 0 ? ahead : behind;
        side = std::min(side, distance(ship, place));
    }
    return turned == 30 && game.ship.sinceTap > 0.6f && behind + 1 < ahead;
}

}  // namespace Tovani::Game::ZarorIzeze
