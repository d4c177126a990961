#pragma once
#include <array>

#include "engine/draw/painter.h"

namespace Tovani::Game {

/// Water or land between a straight `foot` and a crest of so many `steps`, at the height `heightAt(x)`.
template <size_t steps>
class Band {
public:
    Band(float left, float right, float foot, auto heightAt) : outline{{{right, foot}, {left, foot}}} {
        for (size_t i = 0; i <= steps; ++i) {
            const float x = engine::mix(left, right, static_cast<float>(i) / steps);
            outline[i + 2] = {x, heightAt(x)};
        }
    }
    void fill(engine::Painter& p, const engine::Paint& paint) const { p.polygon(outline, paint); }
    void drawCrest(engine::Painter& p, float width, engine::Color color) const {
        p.line(std::span(outline).subspan(2), width, color);
    }

private:
    std::array<engine::Vec2, steps + 3> outline;
};

}  // namespace Tovani::Game
