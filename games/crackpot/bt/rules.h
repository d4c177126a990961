#pragma once
#include <vector>

namespace Tovani::Game::Crackpot::BT {

enum class Shot : unsigned char { none, light, strong };

/// The boss in flight, straight up and down at steady speeds. Heights count from the shooter.
class MoveShootedCharacter {
public:
    static constexpr float lostBelow = -6, nightAbove = 100, restingView = 8;
    static constexpr int metresAUnit = 35;

    float y = -0.2f, speed = 0;
    float distanceDeTir = 5;  ///< how far above the shooter a shot reaches
    float fallingSpeed = 0, shootingSpeed = 3, FlyingTime = 1;
    int current_score = 0, score = 0;  ///< metres now, and the most of the run
    bool falling = false, done = false;
    bool standIn = false;  ///< he is so far up that a close-up takes his place

    Shot Shooting();
    void advance(float seconds);

    bool inReach() const { return y > -1.2f * distanceDeTir && y < distanceDeTir; }
    float viewSize() const;  ///< the greatest height that is to be seen

private:
    std::vector<float> fallDown;  // what is left of each shot's flying time: the first to end turns him round
};

}  // namespace Tovani::Game::Crackpot::BT
