#pragma once
#include "engine/scene/behaviour.h"
#include "engine/scene/model.h"
#include "games/eliminate/snake/ball_snake.h"
#include "platform/look/palette.h"

namespace Tovani::Game::Eliminate::SS {

/// The colour of a block: red for 1, by way of yellow and green to cyan at 50.
struct BlockColorManager {
    static constexpr float blockValueBegin = 1, blockValueEnd = 50, hBegin = 0, hEnd = 180, s = 210, b = 210;
    static engine::Color GetBlockColor(int value);
};

/// A flowerpot with its number; it fills a cell but for a narrow seam.
class Pot : public engine::Behaviour {
public:
    explicit Pot(int value) : value(value) {}
    int value;
    void drawMeshes(engine::Renderer& renderer) override;
    void draw(engine::Painter& p) override;
};

/// A bean that waits to join, with the number of those that come with it.
class Bean : public engine::Behaviour {
public:
    static constexpr int sprites = 3;  ///< its skins
    Bean(int value, int sprite, const look::Palette& palette) : value(value), sprite(sprite), palette(palette) {}
    int value, sprite;
    const look::Palette& palette;
    void drawMeshes(engine::Renderer& renderer) override;
    void draw(engine::Painter& p) override;
};

/// A number that pops up and fades. It stays where it is on the trellis, so no pot slides under it.
void popNumber(engine::Vec3 at, std::string text, const look::Palette& palette, float size);

/// A bamboo stick between two columns.
class Stick : public engine::Behaviour {
public:
    explicit Stick(float height);
    void drawMeshes(engine::Renderer& renderer) override;

private:
    std::shared_ptr<const engine::Mesh> mesh;
};

/// The caterpillar of beans.
class Caterpillar : public engine::Behaviour {
public:
    Caterpillar(const BallSnake& snake, const look::Palette& palette);
    float grin = 0;  ///< 1 right after something good
    void update() override;
    void drawMeshes(engine::Renderer& renderer) override;
    void draw(engine::Painter& p) override;

private:
    const BallSnake& snake;
    const look::Palette& palette;
    engine::Material dark, light, head, eye, pupil, cheek;
};

/// The lattice before a hedge that everything climbs; it goes on for ever.
class Trellis : public engine::Behaviour {
public:
    explicit Trellis(const look::Palette& palette) : palette(palette) {}
    void draw(engine::Painter& p) override;

private:
    const look::Palette& palette;
    void drawHedge(engine::Painter& p, engine::Rect seen) const;
    void drawLattice(engine::Painter& p, engine::Rect seen) const;
    void drawVine(engine::Painter& p, engine::Rect seen, float side) const;
};

}  // namespace Tovani::Game::Eliminate::SS
