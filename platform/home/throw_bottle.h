#pragma once
#include "engine/draw/painter.h"
#include "engine/scene/behaviour.h"
#include "platform/look/stamp.h"

namespace Tovani {

/// Flings things out over the bay. Its object stands on the horizon.
class ThrowBottle : public engine::Behaviour {
public:
    void throwButtonClick();
    void throwBottleEx(engine::Picture treasure);
    bool flying() const { return thrown.since() < 3; }

private:
    void fling(engine::Picture picture, float lifetime);
    look::Stamp thrown;
};

}  // namespace Tovani
