/*
 * Holds the flight of the boss apart from all drawing. Shooting sets his speed upwards and adds a
 * timer, and advance moves him, turns him round when a timer ends and keeps the score.
 */
#include "games/crackpot/bt/rules.h"

#include <algorithm>

namespace Tovani::Game::Crackpot::BT {

Shot MoveShootedCharacter::Shooting() {
    if (done || !inReach() || y == 0) return Shot::none;
    const bool strong = y < 0;
    if (distanceDeTir < 20) distanceDeTir *= strong ? 1.2f : 1.15f;
    // The gain builds up over the run: a strong first shot turns 3 into 4.5, and the fall after it
    // runs at -6.75.
    speed = shootingSpeed *= strong ? 1.5f : 1.2f;
    fallingSpeed = (strong ? -1.5f : -1.1f) * shootingSpeed;
    FlyingTime *= strong ? 1.2f : 1.1f;
    falling = false;
    fallDown.push_back(FlyingTime);
    return strong ? Shot::strong : Shot::light;
}

void MoveShootedCharacter::advance(float seconds) {
    if (done) return;
    y += speed * seconds;
    for (float& left : fallDown) left -= seconds;
    // Any timer that ends starts the fall, even one from an earlier shot. The later ones run on
    // and set the same falling speed again.
    if (std::erase_if(fallDown, [](float left) { return left <= 0; }) > 0) {
        falling = true;
        speed = fallingSpeed;
    }
    standIn = y >= 23;
    // The clamp comes before the cast and keeps the product within an int: 60 million times 35 is
    // 2.1 billion.
    current_score = static_cast<int>(std::clamp(y, 0.0f, 6e7f)) * metresAUnit;  // the most that a score can hold
    score = std::max(score, current_score);
    done = y < lostBelow;
}

float MoveShootedCharacter::viewSize() const { return std::max(restingView, y + 7); }

}  // namespace Tovani::Game::Crackpot::BT
