/*
 * Steps the jump by hand: press() starts the squash, release() turns the time held into a
 * velocity, and advance() does the rest each frame. It moves the blocks first, then either flies
 * the cube against them or carries it along on its block. Once the cube rests on the next block,
 * that one becomes the current block and a new one spawns; a failed jump sets lose, after which
 * nextBlock() lets no press through.
 */
#include "games/agile/jp/rules.h"

#include "platform/kit/towards.h"

namespace Tovani::Game::Agile::JP {

// A hold of 0.2 s gives 38, raised to 60; 1 s gives 190; from 3 s on it is a flat 280.
float jumpForce(float held) { return std::max(held < 3 ? held * 190 : 280, 60.0f); }

float RandScale(engine::Random& random) { return random.range(1.2f, random.range(0, 100) < 81 ? 1.5f : 2.0f); }

// The view turns hard at 4, easy at 15, hard at 16 and easy at 22. At 8 both conditions match and
// the first one wins.
bool Harder(bool hard, int count_blocks) {
    if (count_blocks > 0 && count_blocks % 4 == 0) return true;
    return hard && count_blocks % 7 != 1;
}

void SpawnBlocks::spawn(int count_blocks, engine::Random& random) {
    // The first spawn finds no next block, so nothing moves up and the cube keeps the block it
    // stands on.
    if (std::exchange(hasNext, true)) oldBlock = std::exchange(nowBlock, blockInst), hasOld = true;
    blockPos = {random.range(0.7f, 1.7f), -random.range(0.6f, 3.2f)};
    blockInst = {{5, -6},
                 RandScale(random),
                 (nowBlock.color + random.range(1, blockColors)) % blockColors,
                 count_blocks > 0 && count_blocks % 2 == 0};
}

void SpawnBlocks::glide(float seconds) {
    blockInst.at = moveTowards(blockInst.at, blockPos, speed * seconds);
    nowBlock.at = moveTowards(nowBlock.at, currentSpot, speed * seconds);
    oldBlock.at = moveTowards(oldBlock.at, {-5, 5}, speed * seconds);
}

bool CubeJump::press() {
    if (!nextBlock() || animate) return false;
    held = 0;
    return animate = true;
}

// The force acts for one physics step on a mass of 1, as much across as upwards.
bool CubeJump::release() {
    if (!std::exchange(animate, false)) return false;
    velocity = Vec2{1, 1} * (jumpForce(held) * 0.02f);
    yPosCube = at.y, sinceRelease = 0, onNext = false;
    return jump = true;
}

CubeJump::Events CubeJump::advance(float seconds, engine::Random& random) {
    Events events;
    if (opening < 0) return events;
    if ((opening += seconds) >= spawnsAt && !blocks.hasNext) blocks.spawn(0, random);
    held += seconds, sinceRelease += seconds;
    scaleY = std::clamp(scaleY + (animate ? -1 : 3) * scratch_speed * seconds, 0.4f, 1.0f);
    drift.at = moveTowards(drift.at, drift.target, 5 * seconds);
    // Taken before the blocks glide, so that the cube rides along with its block while it slides
    // to the middle of it.
    const Vec2 aside = at - blocks.nowBlock.at;
    blocks.glide(seconds);
    if (jump) {
        fly(seconds, events);
        if (lose == Loss::none) checkCubePos(random, events);
    } else {
        at = blocks.nowBlock.at + moveTowards(aside, {0, standHeight}, 3 * seconds);
    }
    return events;
}

void CubeJump::fly(float seconds, Events& events) {
    const float before = at.y;
    velocity.y -= 9.81f * seconds;
    at += velocity * seconds;
    const auto standsOn = [&](const Block& block, float overhang, float friction) {
        const float level = block.at.y + standHeight;
        // The cube stands only if this step brought it down to the top or through it, so it isn't
        // lifted onto a block from below.
        if (before < level - 0.001f || at.y > level || std::fabs(at.x - block.at.x) > block.width / 2 + overhang)
            return false;
        at.y = level;
        velocity = {std::max(0.0f, velocity.x - friction * seconds), 0};
        return true;
    };
    // The block it came from is slippery: from a wide one, a near and deep block is reached by skidding off its end.
    if (standsOn(blocks.nowBlock, 0, 2.5f)) return;
    Block& next = blocks.blockInst;
    const Vec2 off = at - next.at;
    if (standsOn(next, 0.05f, 8)) {
        if (std::exchange(onNext, true)) return;
        velocity.x *= 0.15f;
        events.touched = true;
        events.diamond = std::exchange(next.diamond, false);
    } else if (tumble == 0 && std::fabs(off.y) < standHeight && std::fabs(off.x) < next.width / 2 + 0.5f) {
        velocity = {std::copysign(1.8f, off.x), velocity.y * 0.3f};
        // The sign remembers the side: a hit on the near face gives +0.01, which grows by 260 a
        // second and reads as too short once the cube has fallen.
        tumble = std::copysign(0.01f, -off.x);
        events.bumped = true;
    }
    if (tumble != 0) tumble += std::copysign(260 * seconds, tumble);
    if (at.y < -5 && lose == Loss::none)
        lose = (tumble != 0 ? tumble > 0 : off.x < 0 || velocity.x < 1.5f) ? Loss::tooShort : Loss::tooFar;
}

void CubeJump::checkCubePos(engine::Random& random, Events& events) {
    if (sinceRelease < 1.5f || velocity != Vec2{}) return;
    // The next block rests at -0.6 or lower and the current one at 1.9, so an unchanged height
    // means the cube came down on the block it left.
    if (std::fabs(at.y - yPosCube) < 0.01f) {
        lose = Loss::stayed;
        return;
    }
    jump = false;
    events.landed = true;
    hard = Harder(hard, ++count_blocks);
    blocks.spawn(count_blocks, random);
    drift.target += {-2.75f, 2.29f};
}

}  // namespace Tovani::Game::Agile::JP
