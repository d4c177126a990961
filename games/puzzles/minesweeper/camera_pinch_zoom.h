#pragma once
#include "engine/core/math.h"

namespace Tovani::Game::MineSweeper {

/// Looks at a board, whose middle is (0, 0), through a window of the screen. It begins with all of it in sight.
class CameraPinchZoom {
public:
    using Vec2 = engine::Vec2;
    CameraPinchZoom(Vec2 board, Vec2 window, float screenHeight)
        : board(board),
          window(window),
          screenHeight(screenHeight),
          MAXSCALE(screenHeight / 2 / std::min(window.x / board.x, window.y / board.y)),
          size(MAXSCALE) {}

    bool orthoPinch = true;  ///< else a pinch turns the field of view, which crosses a large board sooner
    Vec2 position;           ///< in cells
    float pitch() const { return screenHeight / 2 / size; }  ///< of the cells, on the screen
    bool zoomed() const { return size < MAXSCALE; }

    void Pan(Vec2 onScreen) {
        const Vec2 slack = (board - window / pitch()) / 2, limit{std::max(0.0f, slack.x), std::max(0.0f, slack.y)};
        position -= onScreen / pitch();
        position = {std::clamp(position.x, -limit.x, limit.x), std::clamp(position.y, -limit.y, limit.y)};
    }
    /// By how much the distance of two moving fingers has grown in a frame.
    void pinch(float touchDelta) {
        if (std::abs(touchDelta) < vDist) return;
        const float step = std::copysign(speed, -touchDelta);
        if (orthoPinch) return zoom(0.03f * step);
        // The whole board is seen at 90 degrees.
        constexpr float halfDegree = engine::pi / 360;
        const float fieldOfView = std::atan(size / MAXSCALE) / halfDegree + step;
        zoom(MAXSCALE * std::tan(std::max(15.0f, fieldOfView) * halfDegree) - size);
    }
    void wheel(float notches) { zoom(-2 * notches); }

private:
    static constexpr float MINSCALE = 2, speed = 4, vDist = 5;
    void zoom(float by) {
        size = std::min(std::max(size + by, MINSCALE), MAXSCALE);
        Pan({});
    }
    Vec2 board, window;
    float screenHeight, MAXSCALE, size;  // sizes are half the screen's height, in cells
};

}  // namespace Tovani::Game::MineSweeper
