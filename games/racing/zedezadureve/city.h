#pragma once
#include "games/racing/zedezadureve/road.h"
#include "platform/kit/round_world.h"

namespace Tovani::Game::ZedezaDureve {

/// The road's picture: a carpet on a wooden floor, between houses made of boxes.
class City {
public:
    explicit City(RoundWorld& world);
    void draw(const Road& road);

private:
    RoundWorld& world;
    engine::Mesh carpet, kerbs, lamp;
    std::array<engine::Mesh, Path::treeAndRockKinds> roadside;
};

void drawSkyline(engine::Painter& p, float horizon, float aside);

}  // namespace Tovani::Game::ZedezaDureve
