/*
 * Holds the state of a run in which a ball passes coloured sections, and the calls that change it.
 * jump() answers a tap, and advance() takes the frame's seconds, the running clock and the random
 * source. What happened in a frame comes back in Events, while the end of the run stays in a field
 * that isGameOver() reads.
 */
#pragma once
#include <deque>
#include <span>

#include "games/agile/cs/sections.h"
#include "platform/kit/hopper.h"

namespace Tovani::Game::Agile::CS {

constexpr float ballRadius = 0.27f, pickupReach = 0.65f;

/// The ball. It stays at x = 0, and rests at y = 0 for as long as that is in sight.
struct Player {
    static constexpr float jumpPower = 10, gravityScale = 3.6f;
    Hopper body;
    int colorIndex = 0;

    void Jump() { body.hop(jumpPower, gravityScale); }
    void advance(float seconds);
    // Wraps with the number of colours, so 3 is followed by 0.
    void NextColor() { colorIndex = (colorIndex + 1) % colorCount; }
    /// Another colour than the present one, if the list has one.
    void RandomColor(std::span<const int> values, engine::Random& random);
};

class GameController {
public:
    enum class End { none, wrongColor, sunk };
    struct Events {
        bool item = false, switched = false, passing = false;
    };

    Player player;
    std::deque<Section> placed;
    float cameraY = 3.4f, halfHeight = 7.1f;
    float startDelay = 1, scoreMultiplier = 1;
    int score = 0;
    End end = End::none;
    Block fatal{};

    void start(engine::Random& random);
    bool jump();
    Events advance(float seconds, double clock, engine::Random& random);
    // The fraction is dropped after multiplying: 1.5 adds 1 at multiplier 1 and 4 at multiplier 3.
    void ChangeScore(float value) { score += static_cast<int>(scoreMultiplier * value); }
    void SetScoreMultiplier(int value) { scoreMultiplier = static_cast<float>(value); }
    bool isGameOver() const { return end != End::none; }

private:
    std::vector<const Section*> sectionList;
    int spawned = 0;

    void SpawnObject(const Section& pattern, float y, engine::Random& random);
    void touch(TouchFunction function, Events& events);
    void meet(Section& section, engine::Random& random, Events& events);
};

}  // namespace Tovani::Game::Agile::CS
