#pragma once
#include "games/brain/rf/rules.h"

namespace Tovani::Game::Brain::RF {

/// Whether this throw would pass the level, made so many frames from now.
inline bool wins(GameManager game, Vec2 from, Vec2 to, int wait = 0) {
    for (int frame = 0; frame < wait; ++frame) game.tick();
    if (!game.Press(from) || !game.Throw(to)) return false;
    for (int frame = 0; frame < 700 && game.ball.CanMove && !game.obstacles.isCurrentLevelPassed; ++frame) game.tick();
    return game.obstacles.isCurrentLevelPassed;
}

/// The level's own throw wins also when it is made up to half `degrees` to either side, or a little beside its place.
inline bool forgives(const Level& level, float degrees) {
    const GameManager game(level);
    const Vec2 way = level.to - level.from;
    for (float share : {0.0f, -0.5f, 0.5f, -0.25f, 0.25f})
        if (!wins(game, level.from, level.from + way.rotated(share * degrees), level.wait)) return false;
    const Vec2 beside = way.normalized().perpendicular() * 0.06f;
    return wins(game, level.from + beside, level.to + beside, level.wait) &&
           wins(game, level.from - beside, level.to - beside, level.wait);
}

}  // namespace Tovani::Game::Brain::RF
