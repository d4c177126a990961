#pragma once
#include "engine/draw/renderer.h"
#include "games/casual/colordash/rules.h"

/// The big top at night, and the hoops of light in it.
namespace Tovani::Game::Casual::ColorDash {

constexpr engine::Color colors[colorCount] = {engine::rgb(0xFF4F7B), engine::rgb(0xFFC933), engine::rgb(0x45E08A),
                                              engine::rgb(0x38B6FF), engine::rgb(0xF3E9FF)};

/// The tent's colour: the same in the first scene since the app's start, any of them later.
engine::Color BGRandomizer();

void drawTent(engine::Painter& p, engine::Color tent);  ///< behind the meshes, in screen units
void drawArena(engine::Renderer& renderer, float ballZ);

/// Draws hoops, and holds what they are drawn with until the frame is over.
class Hoops {
public:
    struct Look {
        float light = 0;  ///< 1: ablaze
        float alpha = 1, size = 1;
        bool markers = false;
    };
    void beginFrame() { materials.clear(); }
    void draw(engine::Renderer& renderer, const Hurdle& hurdle, Look look);
    const engine::Material& keep(engine::Material material) { return materials.emplace_back(material); }

private:
    std::deque<engine::Material> materials;
};

}  // namespace Tovani::Game::Casual::ColorDash
