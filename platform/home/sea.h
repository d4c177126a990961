#pragma once
#include "engine/scene/behaviour.h"

namespace Tovani {

/// The bay behind the home: sky, an island, a boat, and waves that roll in.
class Sea : public engine::Behaviour {
public:
    void draw(engine::Painter& p) override;
};

}  // namespace Tovani
