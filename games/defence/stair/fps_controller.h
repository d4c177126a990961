#pragma once
#include <chrono>
#include <utility>

#include "engine/core/concat.h"
#include "engine/scene/stage.h"
#include "engine/ui/label.h"
#include "platform/look/pieces.h"

namespace Tovani::Game::Defence::MG {

/// For developers: the time from one picture to the next, at the top left. By the wall clock, since the game's own
/// counts every frame as a sixtieth of a second.
class FPS_Controller : public engine::Label {
public:
    static void onto(engine::Object& canvas) {
        const engine::Vec2 screen = engine::stage().screen();
        const float size = screen.y * 6 / 100;
        look::place(canvas, screen.x / 2, size * 0.6f, {screen.x, size * 1.2f}, "FPS").add<FPS_Controller>(size);
    }

    explicit FPS_Controller(float size)
        : Label({}, {.size = size, .color = {0, 0, 0.5f}, .align = engine::Align::Left, .lines = 1}) {}

    void draw(engine::Painter& p) override {
        const Clock::time_point now = Clock::now();
        deltaTime += (std::chrono::duration<float>(now - std::exchange(drawn, now)).count() - deltaTime) * 0.1f;
        text = engine::concat(look::grouped(deltaTime * 1000, 1), " ms (", std::lround(1 / deltaTime), " fps)");
        Label::draw(p);
    }

private:
    using Clock = std::chrono::steady_clock;
    Clock::time_point drawn = Clock::now();
    float deltaTime = 1.0f / 60;
};

}  // namespace Tovani::Game::Defence::MG
