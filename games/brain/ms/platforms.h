#pragma once
#include "platform/kit/round_shape.h"

namespace Tovani::Game::Brain::MS {

using engine::Rect, engine::Vec2;

struct FindPath {
    std::vector<Vec2> ListPoint;
    bool loop = false;
    int direct = 1;  ///< shared by all platforms on it

    int after(int index);
};

enum class TypeMove : uint8_t { Forward, Learp };

struct PlatformMove {
    RoundShape shape;
    int path = 0;
    float speed = 2;
    TypeMove typeMove = TypeMove::Forward;
    bool turn = false;  ///< faces each new target
    int index = 0;      ///< of the point it goes to
    bool mirrored = false;
    std::optional<Vec2> curenPosition = {};

    void lateUpdate(FindPath& along, float seconds);
};

}  // namespace Tovani::Game::Brain::MS
