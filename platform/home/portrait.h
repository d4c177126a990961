#pragma once
#include "engine/scene/behaviour.h"

namespace Tovani {

/// The signed-in player's picture in a white ring.
class Portrait : public engine::Behaviour {
public:
    void draw(engine::Painter& p) override;
};

}  // namespace Tovani
