#pragma once
#include <optional>
#include <vector>

#include "engine/core/math.h"
#include "engine/core/random.h"

namespace Tovani::Game::Casual::RoundBall {

using engine::Vec2;

constexpr float PlatformRadius = 2.5f, ballRadius = 0.3f, pointRadius = 0.3f;
constexpr float rotateSpeed = 90;

struct Spike {
    static constexpr float anim_speed = 4, length = 0.46f, halfWidth = 0.15f;
    float degrees;  ///< clockwise from the ring's own top
    float height = 0;
    bool shown = true;  ///< else it is folding away, and harmless
};

/// Where a new set of spikes stands at this score.
std::vector<float> spikeAngles(int score, engine::Random& random);

/// One run: a weightless ball in a ring whose turning drags it sideways at each bounce.
class Wheel {
public:
    struct Events {
        bool wallHit = false, dead = false;
        std::optional<Vec2> point;  ///< where one was collected
    };

    explicit Wheel(uint64_t seed) : random(seed) { ShowFullSpikes(); }
    /// `turn`: 1 counter-clockwise, -1 clockwise, 0 at rest.
    Events advance(float seconds, int turn);

    Vec2 landing() const;                                ///< the ball's place at its next wall hit
    bool touches(Vec2 place, const Spike& spike) const;  ///< would the ball, there
    std::optional<Vec2> pointPlace() const;

    int score = 0;
    bool Alive = true;
    float time = 0, degrees = 0;
    Vec2 ball{0.45f, 0.4f}, velocity;
    std::vector<Spike> spikes;
    std::optional<Vec2> point;  ///< on the ring, and turning with it

private:
    engine::Random random;
    std::vector<float> renewals;  // when sets of spikes are due

    void Launch(float before);
    void ShowFullSpikes();
    bool HideSpikes();
    void ShowSpikes();
    void SpikeSession();
    void CreatePoint();
    void bounce(int turn);
};

}  // namespace Tovani::Game::Casual::RoundBall
