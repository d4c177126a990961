#pragma once
#include "engine/scene/behaviour.h"

namespace Tovani {

/// Takes the phone's back key to a scene.
struct BackTo : engine::Behaviour {
    explicit BackTo(const char* scene) : scene(scene) {}
    const char* scene;
    bool onBack() override;
};

}  // namespace Tovani
