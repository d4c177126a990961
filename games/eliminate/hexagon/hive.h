#pragma once
#include "engine/draw/painter.h"
#include "engine/scene/behaviour.h"
#include "platform/look/palette.h"

namespace Tovani::Game::Eliminate::SH {

/// The bees' country behind the tower, and sunflowers that pass on both sides as it sinks.
class Meadow : public engine::Behaviour {
public:
    explicit Meadow(const look::Palette& palette) : palette(palette) {}
    void draw(engine::Painter& p) override;

private:
    const look::Palette& palette;
};

/// Drops that form where a brick was, and fall.
class Honey : public engine::Behaviour {
public:
    void drip(engine::Vec2 at, float width);
    void splash(engine::Vec2 at, float size);
    void update() override;
    void draw(engine::Painter& p) override;

private:
    struct Drop {
        engine::Vec2 at, speed;
        float size, hangs, age = 0;
    };
    std::vector<Drop> drops;
};

}  // namespace Tovani::Game::Eliminate::SH
