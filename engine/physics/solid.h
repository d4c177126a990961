#pragma once
#include <cstdint>

#include "engine/scene/behaviour.h"

namespace engine {

class PhysicsWorld;

/// What flat and deep colliders have in common: carried by the nearest body at or above their object, or, where there
/// is none, standing where the object is. They follow the object however it is moved.
class Solid : public Behaviour {
public:
    void onEnable() override;
    void onDisable() override;

protected:
    Solid(PhysicsWorld& world, bool isBody) : world(world), isBody(isBody) {}
    void reshape() { reshaped = unsettled = true; }

private:
    friend class PhysicsWorld;
    friend class Collider;
    friend class World2D;
    friend class World3D;
    PhysicsWorld& world;
    Solid* carrier = nullptr;  // itself for bodies and for what stands alone
    int load = 0;              // how many others it carries
    uint32_t serial = 0;       // order of appearance: keeps runs repeatable
    uint32_t seen = 0;         // the object's place when last looked at
    uint64_t lineage = 0;      // changes when the object or a parent gets another parent
    const bool isBody;
    bool reshaped = true;
    bool unsettled = true;
    bool shifted = false;  // stands elsewhere than after the last step
};

}  // namespace engine
