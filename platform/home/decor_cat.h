#pragma once
#include "engine/scene/behaviour.h"

namespace Tovani {

/// A cat that sits on its object's place and wags its tail.
class DecorCat : public engine::Behaviour {
public:
    void start() override;
};

}  // namespace Tovani
