#pragma once
#include <vector>

#include "engine/core/math.h"
#include "engine/core/random.h"

namespace Tovani::Game::Boring::FR {

using engine::Vec2;

constexpr float fixedStep = 0.02f, ballRadius = 0.4f, platformTop = 0.25f;
/// Only so deep is a platform met: more than the longest fall covers in a step, too little for a blind sweep to catch.
constexpr float icing = 0.28f;

struct Platform {
    enum Kind : uint8_t { platform1, platform2, platform3, startPlatform } kind;  ///< wide, narrow, sliding
    Vec2 at;
    bool left = true, touching = false;
    static constexpr float speed = 0.05f;

    float halfWidth() const { return kind == platform2 ? 0.5f : kind == platform3 ? 0.65f : 0.8f; }
    float slide() const { return kind != platform3 ? 0 : left ? -speed : speed; }  ///< in the next step
};

struct Event {
    enum Kind : uint8_t { kicked, fell } kind;
    Vec2 at;
    float platformHeight = 0;
};

/// One run: the ball, the platforms and the view, whose lower edge ends it.
class Climb {
public:
    explicit Climb(engine::Random& dice, float halfHeight = 5) : dice(&dice), halfHeight(halfHeight) {}

    Vec2 ball{0, 0.65f};
    float velocity = 0, cameraY = 0.65f;
    std::vector<Platform> platforms{{Platform::startPlatform, {}}};
    float time = 1;  ///< the game's speed
    int score = 0;
    bool start = false, over = false;

    void press(Vec2 at);
    void advance(float seconds, float pointerX);  ///< one frame
    float stepShare() const { return sinceStep / fixedStep; }
    float shownHeight() const { return ball.y + velocity * sinceStep; }
    std::vector<Event> takeEvents() { return std::exchange(events, {}); }

private:
    engine::Random* dice;
    float halfHeight, sinceStep = 0, lastSpawnPlatformYPosition = 0, posY = 0.65f;
    std::vector<Event> events;

    void kick(const Platform& from);
    void spawn();
    void step();
};

}  // namespace Tovani::Game::Boring::FR
