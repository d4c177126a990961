#pragma once
#include "engine/scene/behaviour.h"

namespace Tovani {

/// Three hot-air balloons that wander over the bay, nearer and farther. Its object stands on the horizon.
class BalloonAnimation : public engine::Behaviour {
public:
    void start() override;
};

}  // namespace Tovani
