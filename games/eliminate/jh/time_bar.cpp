/*
 * Shows a level's remaining time as a bar and as whole seconds; without a level the bar stands
 * full and draw() paints nothing.
 */
#include "games/eliminate/jh/time_bar.h"

#include "engine/core/concat.h"
#include "platform/kit/star_progress.h"

namespace Tovani::Game::Eliminate::JH {

using namespace engine;

int secondsLeft(const Level& level) {
    // Rounded up, so 0 appears only when the time is used up: 30 s with 29.2 counted gives
    // ceil(0.8) = 1. Overruns are held at 0.
    return std::max(0, static_cast<int>(std::ceil(static_cast<float>(level.timeToPassLevel) - level.timeCount)));
}

void TimeBar::awake() {
    bar = object()
              .child("Bar")
              .sized(object().size().x - 260, 24)
              .at(-18, 0)
              .add<CProgress>(palette, std::vector{0.0f, Level::twoStarPercentTime, Level::threeStarPercentTime});
    bar->maxProgress = 1;
}

void TimeBar::lateUpdate() { bar->current = level ? level->timeLeft() : 1; }

void TimeBar::draw(Painter& p) {
    if (!level) return;
    const Rect box = object().rect();
    const int seconds = secondsLeft(*level);
    p.roundBox(box, box.h / 2, look::paper.alpha(0.92f));
    p.picture("stopwatch", Vec2{box.x + 46, 2}, 60);
    p.text(concat(seconds, "秒"), {box.right() - 76, 0}, look::round(40, seconds <= 10 ? look::berry : look::ink));
}

}  // namespace Tovani::Game::Eliminate::JH
