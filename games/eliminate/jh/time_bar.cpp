#include "games/eliminate/jh/time_bar.h"

#include "engine/core/concat.h"

namespace Tovani::Game::Eliminate::JH {

using namespace engine;

int secondsLeft(const Level& level) {
    return std::max(0, static_cast<int>(std::ceil(static_cast<float>(level.timeToPassLevel) - level.timeCount)));
}

void drawTimeBar(Painter& p, Rect box, const Level& level, const look::Palette& palette) {
    const float middle = box.centre().y;
    p.roundBox(box, box.h / 2, palette.deep.alpha(0.72f));
    p.picture("stopwatch", Vec2{box.x + 46, middle + 2}, 60);
    const Rect bar{box.x + 92, middle - 12, box.w - 240, 24};
    p.roundBox(bar, 12, look::white.alpha(0.2f));
    if (const float left = level.timeLeft(); left > 0)
        p.roundBox({bar.x, bar.y, std::max(bar.h, bar.w * left), bar.h}, 12,
                   secondsLeft(level) <= 10 ? palette.main : look::white);
    p.text(concat(secondsLeft(level), "秒"), {box.right() - 76, middle}, look::round(40, look::white));
}

}  // namespace Tovani::Game::Eliminate::JH
