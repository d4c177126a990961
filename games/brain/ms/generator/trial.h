#pragma once
#include "games/brain/ms/rules.h"

namespace Tovani::Game::Brain::MS {

/// On the shortest screen.
inline GameManager gameOf(LevelMap map, int level) {
    return {std::move(map), Rect::centred({}, Vec2{9, 16} * CameraController::widening(level))};
}

/// Frames until the shot is in the box; 0 when it misses.
inline int flightOf(GameManager game, const Shot& shot) {
    for (int frame = 0; frame < shot.wait; ++frame) game.tick();
    game.press(shot.startTouch);
    game.hold(shot.endTouch);
    game.release();
    int frames = 0;
    for (; frames < 260 && game.sphere.flies(); ++frames) game.tick();
    return game.finished ? frames : 0;
}

/// It goes in also when the thumb is 5 screen units off in any direction, or a tenth of a second.
inline bool forgives(const GameManager& game, const Shot& shot) {
    const float off = 5 * game.view.w / 1080;
    for (Vec2 slip : {Vec2{}, Vec2{off, 0}, Vec2{-off, 0}, Vec2{0, off}, Vec2{0, -off}})
        if (!flightOf(game, {shot.startTouch, shot.endTouch + slip, shot.wait})) return false;
    for (int late : {-6, 6})
        if (shot.wait > 0 && !flightOf(game, {shot.startTouch, shot.endTouch, shot.wait + late})) return false;
    return true;
}

}  // namespace Tovani::Game::Brain::MS
