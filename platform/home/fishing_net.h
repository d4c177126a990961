#pragma once
#include "engine/draw/painter.h"
#include "engine/scene/behaviour.h"
#include "platform/look/stamp.h"

namespace Tovani {

/// The net as it is cast. Its object stands on the horizon.
class FishingNetAnimation : public engine::Behaviour {
public:
    /// Calls back a second after the net has met the water; not at all while it is still on its way.
    void catchingAnimation(std::function<void()> over);
    void draw(engine::Painter& p) override;

private:
    bool isMoving = false;
    look::Stamp cast, waterSplash;
};

}  // namespace Tovani
