/*
 * Moves the spawner sideways, up and down in steps of speed times the seconds given. drop starts a
 * wait and travel counts it down; while scanning is set, ScrollCamera sinks until scan clears the
 * flag.
 */
#include "games/casual/boxstacker/rules.h"

namespace Tovani::Game::Casual::BoxStacker {

bool BoxSpawner::drop() {
    if (waiting()) return false;
    wait = 1;
    return true;
}

void BoxSpawner::travel(float seconds, engine::Random& random) {
    // Turning takes a call of its own without movement, and the spawner may pass maxWidth by up to
    // one step, 5 / 60 = 0.08 at 60 calls a second.
    if (movingRight ? position.x < maxWidth : position.x > -maxWidth)
        position.x += (movingRight ? speed : -speed) * seconds;
    else movingRight = !movingRight;
    // This happens once per wait, since waiting() is false from then on, so the next box sets off
    // in a random direction.
    if (waiting() && (wait -= seconds) <= 0) movingRight = random.chance(0.5f);
}

void BoxSpawner::ScrollCamera(float seconds, float high) {
    if (scanning) position.y -= speed * seconds;
    else if (position.y < high + headroom) position.y += speed * seconds;
}

float BoxSpawner::scan(float top, float high) {
    const float scanner = position.y - scannerBelow;
    // Over a stack with its top at 1.8, a scanner at 3.2 goes on and high stays as it is; at 1.75
    // it ends and returns 1.75. Over the bare table, top 0.6, it ends below 1.7 and returns 0.
    if (scanner > top && scanner >= 1.7f) return high;
    scanning = false;
    return scanner <= top ? scanner : 0;
}

}  // namespace Tovani::Game::Casual::BoxStacker
