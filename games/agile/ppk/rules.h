#pragma once
#include <vector>

#include "engine/core/math.h"
#include "engine/core/random.h"

namespace Tovani::Game::Agile::PPK {

/// Waves of balls that fall on one bat, in screen units from the middle of the screen. Each wave has more balls than
/// the last and is played faster: whoever runs the clock takes `pace()` for its speed.
class Waves {
public:
    static constexpr float top = 600, bottom = -1300;             ///< where balls come from and where they end
    static constexpr float batHeight = -470, tableHeight = -640;  ///< a ball that reaches the table costs a life
    static constexpr float radius = 34, width = 300;              ///< of a ball; of the rain, to either side
    static constexpr engine::Vec2 bat{130, 16};                   ///< half its size

    struct Ball {
        engine::Vec2 at;
        float speed;
        bool onBat = false, lost = false;
    };
    struct Events {
        std::vector<engine::Vec2> returned, lost;
        bool faster = false;
    };

    explicit Waves(engine::Random& random) : random(random) {}

    void moveBat(float x) { place = x; }
    /// After the last life the balls on their way still come; they change nothing.
    Events advance(float seconds);

    const std::vector<Ball>& balls() const { return flying; }
    float batPlace() const { return place; }
    int lives() const { return left; }
    int wave() const { return number; }
    float pace() const { return 1 + 0.08f * static_cast<float>(number - 1); }

private:
    engine::Random& random;
    std::vector<Ball> flying;
    float place = 0, wait = 0.8f;
    int left = 3, number = 1, toCome = ballsIn(1);

    static constexpr int ballsIn(int wave) { return 2 + 2 * wave; }
    void step(float seconds, Events& events);
    void drop(Events& events);
    bool touchesBat(engine::Vec2 ball) const;
};

}  // namespace Tovani::Game::Agile::PPK
