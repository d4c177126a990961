#pragma once
#include <array>

#include "engine/draw/painter.h"
#include "engine/scene/behaviour.h"
#include "platform/look/palette.h"

namespace Tovani::Game::Eliminate::SH {

/// The hive around the tower: two walls of comb that never end, the farther the slower.
class Hive : public engine::Behaviour {
public:
    explicit Hive(const look::Palette& palette);
    void draw(engine::Painter& p) override;

private:
    struct Wall {
        float radius, share, tint;
        int open;  ///< columns in the middle without cells, to both sides
    };
    const look::Palette& palette;
    std::array<engine::Vec2, 12> cell, hollow;
    void drawWall(engine::Painter& p, const Wall& wall);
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
