#pragma once
#include "engine/draw/painter.h"
#include "engine/scene/object.h"
#include "platform/look/stamp.h"

/// What flies out over the bay. Both stand on the horizon, and reckon in metres from the eye.
namespace Tovani {

class ThrowBottle : public engine::Behaviour {
public:
    void throwButtonClick();
    void throwBottleEx(engine::Picture treasure);
    bool flying() const { return thrown.since() < 3; }

private:
    void fling(engine::Picture picture, float lifetime);
    look::Stamp thrown;
};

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
