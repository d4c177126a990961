#pragma once
#include <vector>

#include "engine/core/math.h"

namespace Tovani::Game::Boring::BP {

using engine::Vec2;

constexpr float fieldWidth = 7, bubbleRadius = 1.05f, protectorRadius = 0.95f;
constexpr Vec2 bubblePlace{0, -4}, protectorPlace{0, -1.2f};
constexpr int waveCount = 7;

struct Piece {
    enum Kind : uint8_t { hail, clod, twig } kind;
    Vec2 at;
    Vec2 size() const { return kind == twig ? Vec2{1.6f, 0.26f} : Vec2{0.52f, 0.52f}; }
};

/// The pieces of wave 1 to 7, where they start over a bubble at this height.
std::vector<Piece> obstacles(int wave, float bubbleHeight);

/// The clocks of score and waves. What they have counted stays from one run to the next.
struct ObstacleSpawn {
    float timer = 0, scoreTimer = 0;
    struct Due {
        bool point, wave;
    };
    Due advance(float seconds);
};

/// The bubble's scale: in to 1.2, out to 1, once in 4.2 seconds.
float breathe(float seconds);

}  // namespace Tovani::Game::Boring::BP
