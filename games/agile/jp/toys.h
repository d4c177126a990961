#pragma once
#include "engine/draw/mesh.h"
#include "platform/kit/wardrobe/wardrobe.h"

namespace Tovani::Game::Agile::JP {

Wardrobe cubeSkins();

/// A robot 1 high round its middle, looking towards -z.
struct Robot {
    explicit Robot(int skin);
    engine::Mesh casing;  ///< white: it takes the colour of a brick
    engine::Mesh trim;
    engine::Color color;  ///< its own, until the first landing

    engine::Mesh whole() const;
};

/// A building brick with studs on it, round its middle.
engine::Mesh brick(float width);
engine::Color brickColor(int index);

}  // namespace Tovani::Game::Agile::JP
