#pragma once
#include "engine/scene/behaviour.h"

namespace Tovani::Game {

/// For developers: logs what a finger meets as it comes down and as it is lifted. An island that it rests on opens.
class MapPicks : public engine::Behaviour {
public:
    void update() override;

private:
    float rested = 0;  ///< seconds
};

}  // namespace Tovani::Game
