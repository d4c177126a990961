/*
 * Keeps the plane's shot timer and boosts. advance() runs once a frame and tells when to call
 * Shoot(); take() changes damage or pace, and advance() restores the base values once the time is
 * up.
 */
#include "games/racing/pb/plane.h"

#include "games/racing/pb/numbers.h"

namespace Tovani::Game::Racing::PB {

void Player::activate(int dmg, float atkSpeed) {
    active = true;
    damage = baseDamage = dmg;
    timeBetweenShoot = baseAtkSpeed = atkSpeed;
}

bool Player::advance(float seconds) {
    shotElapsed += seconds;
    const bool due = shotElapsed > timeBetweenShoot;
    if (due) shotElapsed = 0;
    if (speedBoostTime > 0) speedBoostTime -= seconds;
    else timeBetweenShoot = baseAtkSpeed;
    dmgBoost = dmgBoostTime > 0;
    if (dmgBoost) dmgBoostTime -= seconds;
    else damage = baseDamage;
    return due;
}

// The offset changes sign with each shot, so balls leave left and right in turn.
Ball Player::Shoot() { return {at + Vec2{std::exchange(ballOffset, -ballOffset), 0.5f}, damage}; }

void Player::take(BoostType boost) {
    if (boost == BoostType::dmg) {
        double boosted = damage;
        // Each test sees the result of the one before: 50 becomes 200, but 66 passes all three and
        // becomes 31680.
        if (boosted >= 66) boosted *= 30;
        if (boosted >= 111) boosted *= 2;
        if (boosted >= 166) boosted *= 2;
        damage = saturated(boosted * 4);
        dmgBoostTime = 10;
    } else if (speedBoostTime > 0) {
        speedBoostTime = 20;
    } else {
        if (timeBetweenShoot > 0.04f) timeBetweenShoot -= 0.3f * baseAtkSpeed;
        speedBoostTime = 10;
    }
}

void Player::DragPlayer(float x) {
    // A drag beyond the reach is ignored, so the plane stays where it last was.
    if (std::fabs(x - xStartPos) < reach) at.x = x - xStartPos;
}

}  // namespace Tovani::Game::Racing::PB
