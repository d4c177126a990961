#pragma once
#include "games/racing/ecc/rules.h"
#include "platform/kit/toy_car.h"

namespace Tovani::Game::Racing::ECC {

/// The player's cars are cool in colour, the chasing ones hot or dark.
ToyCar makeCar(ECCCar::Model model, int steps);

/// The meshes of the field, made once a scene.
struct Toys {
    Toys();
    std::vector<ToyCar> cars;
    std::array<engine::Mesh, 4> obstacles;
    engine::Mesh coin, repair, straw, ball, tuft, flower;
    engine::Mesh patch;  ///< lies flat, from −1 to 1, for a picture
};

}  // namespace Tovani::Game::Racing::ECC
