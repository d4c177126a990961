#pragma once
#include <array>

#include "games/racing/skate/slope.h"
#include "platform/kit/round_world.h"

namespace Tovani::Game::Racing::SS {

/// The slope's picture: snow, the wood on its banks, obstacles and coins.
class Mountain {
public:
    static constexpr int tileKinds = 8;
    explicit Mountain(RoundWorld& world);
    /// `shaken` is the place of an obstacle that rocks by so many degrees.
    void draw(const Slope& slope, Vec2 shaken, float degrees);

private:
    void drawBanks(int number, float from);

    RoundWorld& world;
    std::array<engine::Mesh, tileKinds> tiles;
    std::array<engine::Mesh, Slope::obstacleKinds> obstacles;
    engine::Mesh pine, farPine, fence, chalet, banner;
};

const char* obstacleName(int kind);
float bankHeight(float x);
void drawPeaks(engine::Painter& p, float horizon, float aside);

}  // namespace Tovani::Game::Racing::SS
