#pragma once
#include <span>
#include <string_view>
#include <vector>

#include "engine/core/math.h"
#include "engine/core/random.h"

namespace Tovani::Game::Crackpot::FD {

using engine::Vec2;

enum class Tag : uint8_t { Fruit, Hotdog, Money, Girl, Bomb, Time };

struct Sprite {
    std::string_view name;
    const char* picture;
    std::string_view colour = "#FF0";  ///< of its combo and its points
    float width = 0.84f;
};

/// What an item is made from.
struct Prefab {
    Tag tag;
    std::vector<std::string_view> sprites;
    float speed;
    float torque = 70;  ///< it turns by up to so many degrees a second, either way
};

struct Item {
    Tag tag;
    const Sprite* sprite;
    Vec2 at, speed;
    float spin = 0, age = 0;

    float radius() const { return sprite->width / 2; }
};

/// Moves something by `speed` a frame until it is within a step of its destination.
struct InstanceMoveTo {
    Vec2 speed, destination;
    void step(Vec2& at) const {
        if (distance(at, destination) > speed.length()) at += speed;
    }
};

const Sprite& spriteNamed(std::string_view name);

class Spawner {
public:
    static constexpr int normalPrefabs = 12;  ///< the rest is for the king alone
    static constexpr float height = 2.9f;
    static constexpr Vec2 delayRange{1, 2};
    static std::span<const Prefab> prefabs();

    bool enable = true;
    float delay = 2;
    float nextX = 0;  ///< drawn ahead, so that the picture can walk there

    /// True when it has added an item.
    bool advance(float seconds, std::vector<Item>& items, int score, bool playNormal, engine::Random& dice);
    void ResetDelay(int score, engine::Random& dice);
};

}  // namespace Tovani::Game::Crackpot::FD
