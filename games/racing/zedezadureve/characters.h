/*
 * Declares the garage's list of cars and the meshes for an index into it.
 */
#pragma once
#include "platform/kit/toy_car.h"
#include "platform/kit/wardrobe/wardrobe.h"

namespace Tovani::Game::ZedezaDureve {

Wardrobe characters(const GameSpec& game);
ToyCar characterCar(int index);
engine::Mesh showroomCar(int index);

}  // namespace Tovani::Game::ZedezaDureve
