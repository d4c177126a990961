/*
 * Moves the digger's body: aiming, single steps to a neighbouring column, and falling. `moveing`
 * picks the kind of step and fills `move`; `advance` then carries it on by one frame per call, and
 * lets the body fall whenever no step is under way. The cell in `posX` and `posY` is kept apart
 * from `position`, and the two may differ in the middle of a step.
 */
#include "games/miner/miner/digger.h"

namespace Tovani::Game::Miner {

using engine::Vec2;

namespace {

constexpr float fallAFrame = 0.0256f, walkingSpeed = 1.5f;

float easedInOut(float t) { return t < 0.5f ? 2 * t * t : 1 - 2 * (1 - t) * (1 - t); }

}  // namespace

SwordToward Player::toward(Vec2 point) const {
    // Brings the angle into 0 to 360, so that -80 becomes 280 and counts as down.
    const float angle = std::fmod(angleOf(point - position) + 360, 360.0f);
    if (angle < 60 || angle >= 300) return SwordToward::right;
    return angle < 120 ? SwordToward::up : angle < 240 ? SwordToward::left : SwordToward::down;
}

Vec2 Player::reach(SwordToward toward) {
    // Ordered like `SwordToward`, whose value is the index.
    constexpr Vec2 ways[]{{0, 0.64f}, {0, -0.36f}, {-0.36f, 0}, {0.36f, 0}};
    return ways[int(toward)];
}

bool Player::canStep(const Maps& maps) const {
    // The row is negative while the digger drops to the next level, and no step may start then.
    return isPlayable() && !isMoveing() && posY >= 0 && maps.ray(position, {0, -0.12f}, true);
}

MoveingType Player::blockage(const Maps& maps, int column) const {
    const Block* ahead = maps.at({column, posY});
    if (!ahead) return maps.at({column, posY + 1}) ? MoveingType::walking : MoveingType::jumpSideDown;
    if (ahead->isThrough()) return MoveingType::walking;
    // A jump up needs room both above the block ahead and above the digger's own cell.
    const bool headroom = !maps.at({column, posY - 1}) && !maps.at({posX, posY - 1});
    return headroom ? MoveingType::jumpSideUp : MoveingType::blocking;
}

void Player::moveing(Maps& maps, int column) {
    const MoveingType type = blockage(maps, column);
    if (type == MoveingType::blocking) return;
    const int row = posY + (type == MoveingType::jumpSideDown) - (type == MoveingType::jumpSideUp);
    move = {type, position, maps.getPos({column, row}) - Vec2{0, belowCentre}, 0, framesASecond};
    // Jumps keep the full second, while a walk lasts as long as its distance needs: 0.6 units take
    // 0.4 seconds, or 24 frames. A jump books its new cell at once, a walk only when it ends.
    if (type == MoveingType::walking) move.length = frames(distance(move.from, move.to) / walkingSpeed);
    else setNewPosition(maps, {column, row});
    if (type == MoveingType::jumpSideUp) maps.sound(AudioType::JumpUp);
}

void Player::setNewPosition(Maps& maps, Index cell) {
    posX = cell.x;
    posY = cell.y;
    maps.resetStart(posY);
}

void Player::advance(Maps& maps) {
    if (smashedFor > 0) --smashedFor;
    if (!isMoveing()) return fall(maps);
    const float t = float(++move.frame) / float(move.length);
    const bool up = move.type == MoveingType::jumpSideUp;
    // The corner of a jump: going up, the body rises to the new height by the halfway point and
    // then moves across; going down, it moves across first and then drops.
    const Vec2 edge{(move.from.x + move.to.x) / 2, up ? move.to.y : move.from.y};
    if (move.type == MoveingType::walking) position = mix(move.from, move.to, t);
    else if (t < 0.5f) position = mix(move.from, edge, easedInOut(2 * t));
    else position = mix(edge, move.to, up ? 2 * t - 1 : easedInOut(2 * t - 1));
    if (move.type == MoveingType::jumpSideDown && move.frame == move.length / 2) maps.sound(AudioType::JumpDown);
    if (move.frame < move.length) return;
    posX = int(std::lround(move.to.x / Maps::SIZE));
    move = {};
}

void Player::fall(Maps& maps) {
    // `inAir` is cleared in the same breath, so a landing is announced once and not on each frame
    // of standing.
    if (maps.ray(position, {0, -0.1f}, true)) {
        if (std::exchange(inAir, false)) maps.tell({Event::Touchdown, position});
        return;
    }
    inAir = inAir || !maps.ray(position, {0, -0.13f}, true);  // the end of a step is no fall
    // Falling snaps the body to the middle of its column, and the cell's row follows the height.
    position = {Maps::getPosX(posX), position.y - fallAFrame};
    setNewPosition(maps, {posX, maps.getY(position.y)});
}

}  // namespace Tovani::Game::Miner
