#pragma once
#include <optional>

#include "engine/scene/follow.h"
#include "engine/scene/object.h"

/// What keeps to another object.
namespace Tovani::Game {

/// Keeps its z axis on a target.
class LookAt : public engine::Behaviour {
public:
    explicit LookAt(engine::Object& target) : target(target) {}
    engine::Ref<engine::Object> target;
    void update() override;
};

/// Goes with a target, between `least` and `most`. On a camera, these hold its whole view.
class FollowTarget2D : public engine::Behaviour {
public:
    explicit FollowTarget2D(engine::Object& target, engine::Vec2 offset = {}) : target(target), offset(offset) {}
    engine::Ref<engine::Object> target;
    engine::Vec2 offset;
    float damping = 0;    ///< seconds that it lags behind
    float lookAhead = 0;  ///< seconds of the target's speed that it aims ahead
    engine::Vec2 least{-1e9f, -1e9f}, most{1e9f, 1e9f};
    void lateUpdate() override;

private:
    engine::Follow<engine::Vec2> follow;
    std::optional<engine::Vec2> before;
};

}  // namespace Tovani::Game
