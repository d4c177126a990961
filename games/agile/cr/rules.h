#pragma once
#include <optional>

#include "engine/core/random.h"

namespace Tovani::Game::Agile::CR {

enum class Level { Medium, Hard };

/// A candy with a colour on each side that turns under falling gumdrops. A gumdrop lands on whatever side is on top.
/// Lengths are units of the screen, heights count from the middle of the candy.
class Candy {
public:
    static constexpr float rotateSpeed = 600, dropEvery = 1.5f;  ///< degrees a second; seconds
    static constexpr float dropRadius = 56, spawnHeight = 890,
                           gravity = 1370;  ///< one has landed before the next falls

    explicit Candy(Level level) : sides(level == Level::Hard ? 6 : 4), inner(level == Level::Hard ? 262 : 240) {}

    struct Landing {
        int drop, side;
        bool matches() const { return drop == side; }
    };
    std::optional<Landing> advance(float seconds, engine::Random& random);
    /// 1 turns left (counter-clockwise), -1 right. False while it is still turning: such a tap is lost.
    bool turn(int way);

    const int sides;
    const float inner;  ///< from the middle to a side
    float step() const { return 360.0f / static_cast<float>(sides); }
    float outer() const;                    ///< from the middle to a corner
    float angle() const { return turned; }  ///< degrees, counter-clockwise
    int top() const;                        ///< the side that is on top
    /// How often and which way to bring a colour on top.
    int turnsTo(int colour) const;
    struct Drop {
        int colour;
        float height, speed;
    };
    const std::optional<Drop>& falling() const { return drop; }

private:
    float turned = 0, wanted = 0, untilDrop = 0;
    std::optional<Drop> drop;

    float surface() const;  // where the middle of a gumdrop is when it touches
};

}  // namespace Tovani::Game::Agile::CR
