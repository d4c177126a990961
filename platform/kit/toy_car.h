#pragma once
#include <array>

#include "engine/draw/mesh.h"

namespace Tovani::Game {

/// A toy vehicle: it stands on y = 0 and looks along +z, about 1.5 wide and 2.4 long (the bus 3.6, the truck 3.2).
/// Its colours are in the meshes, so the material is white; a gloss of 0.35 makes it tin.
///
///     const ToyCar taxi = ToyCar::make(ToyCar::Taxi, look::sun, look::berry);
///     renderer.mesh(taxi.body, place, tin);
///     for (int i = 0; i < 4; ++i) renderer.mesh(taxi.wheel, place * taxi.wheelPlace(i, rolled, steering), tin);
struct ToyCar {
    enum Kind { Saloon, Taxi, Police, Van, Pickup, Racer, Bus, Truck, Tractor };
    /// `steps`: 2 is about 1,500 triangles with wheels, 1 half of that, 4 is for a close look.
    static ToyCar make(Kind kind, engine::Color paint, engine::Color trim, int steps = 2);

    engine::Mesh body;
    engine::Mesh wheel;                  ///< of radius 1, round the x axis
    std::array<engine::Vec3, 4> hubs{};  ///< the front ones first; a hub's height is its wheel's radius

    /// `rolled` and `steering` in degrees.
    engine::Affine wheelPlace(int index, float rolled = 0, float steering = 0) const;
    /// Body and wheels as one mesh.
    engine::Mesh whole() const;
};

}  // namespace Tovani::Game
