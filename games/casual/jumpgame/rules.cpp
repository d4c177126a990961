/*
 * Runs the bouncing game without any drawing: blocks slide left towards x = 0, where the player
 * bounces. Bouncing::advance asks when the player lands and which block will be there then, and
 * either moves a whole step or splits it at the touch. A wrong colour or a fall sets `over`, after
 * which taps and steps do nothing.
 */
#include "games/casual/jumpgame/rules.h"

namespace Tovani::Game::Casual::JumpGame {

BlockManager::BlockManager(engine::Random& random) : random(random) {
    blockFamily.push_back({.position = {blocksDistance / 2, 0}});  // under the player when its first fall ends
    for (int i = 0; i < 5; ++i) append();
}

void BlockManager::append() {
    blockFamily.push_back({{blockFamily.back().position.x + blocksDistance, 0}, random.chance(0.5f)});
}

void BlockManager::RePopulate() {
    blockFamily.pop_front();
    append();
}

void BlockManager::advance(float seconds) {
    for (auto& block : blockFamily) {
        if (block.sinceTouch) {
            *block.sinceTouch += seconds;
            block.position.y -= 4 * BlockControl::speed * seconds;
        } else {
            block.position.x -= BlockControl::speed * seconds;
        }
    }
    // An untouched front block has an empty sinceTouch, which compares less than any number, so
    // only a touched one is replaced. The row thus stays at six blocks.
    if (blockFamily.front().sinceTouch >= BlockControl::blockPopulateDelay) RePopulate();
}

BlockControl* BlockManager::below(float later) {
    for (auto& block : blockFamily)
        if (!block.sinceTouch && std::fabs(block.position.x - later * BlockControl::speed) <= BlockControl::width / 2)
            return &block;
    return nullptr;
}

float Player::untilLanding() const {
    // The later root of y + velocity * t - gravity * t * t / 2 = 0. The max keeps the square root
    // defined far below the row.
    return (velocity + std::sqrt(std::max(0.0f, velocity * velocity + 2 * gravity * y))) / gravity;
}

bool Bouncing::tap() {
    if (over || player.rotating()) return false;
    player.looksBlue = !player.looksBlue;
    player.sinceTap = 0;
    return true;
}

void Bouncing::move(float seconds) {
    blocks.advance(seconds);
    player.y += (player.velocity - Player::gravity * seconds / 2) * seconds;
    player.velocity -= Player::gravity * seconds;
    player.sinceTap += seconds;
    if (player.sinceTap >= Player::swapTime / 2) player.isBlue = player.looksBlue;
}

Bouncing::Event Bouncing::advance(float seconds) {
    if (over) return Event::none;
    constexpr float floor = -5;
    const float until = std::max(0.0f, player.untilLanding());
    // A player already under the row can no longer land; the small tolerance absorbs rounding at
    // the touch itself.
    BlockControl* block = player.y >= -1e-3f && until <= seconds ? blocks.below(until) : nullptr;
    if (!block) {
        move(seconds);
        over = player.y < floor;
        return over ? Event::fell : Event::none;
    }
    move(until);  // to the very moment of the touch, however fast the game runs
    player.y = 0;
    block->sinceTouch = 0;
    over = block->isBlue != player.isBlue;
    if (over) return Event::wrongColor;
    player.velocity = Player::bounceSpeed;
    // The rest of the step is spent rising, so the bounce loses no time.
    move(seconds - until);
    return Event::bounced;
}

}  // namespace Tovani::Game::Casual::JumpGame
