#pragma once
#include "games/eliminate/jh/rules.h"
#include "platform/kit/star_progress.h"

namespace Tovani::Game::Eliminate::JH {

int secondsLeft(const Level& level);

/// The level's clock: a stopwatch, a bar that runs empty past the stars still to be won, and the seconds.
class TimeBar : public engine::Behaviour {
public:
    TimeBar(const std::optional<Level>& level, const look::Palette& palette) : level(level), palette(palette) {}
    void awake() override;
    void lateUpdate() override;
    void draw(engine::Painter& p) override;

private:
    const std::optional<Level>& level;
    const look::Palette& palette;
    engine::Ref<CProgress> bar;
};

}  // namespace Tovani::Game::Eliminate::JH
