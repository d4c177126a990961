/*
 * Plays the tower without drawing it: a block slides between two limits, a drop fixes it on the
 * tower, and the next one starts. A drop is tested for a miss, then for a snap, and only then cut;
 * these steps compare it with the top block, so it is pushed after them. Snapping and cutting rely
 * on the sliding block being as wide as the top one.
 */
#include "games/agile/tower/rules.h"

#include <algorithm>
#include <cmath>

namespace Tovani::Game::Agile::TT {

void BlockMovement::move(Block& block, float seconds) {
    const float next = block.x + seconds * speed * direction;
    if (next <= maxMovementRight && next >= maxMovementLeft) {
        block.x = next;
        return;
    }
    // A step past a limit isn't taken: the block stays where it is for this frame and turns. The
    // cap is tested before adding, so speed can pass it, as from 5.2 to 6.2.
    direction = -direction;
    if (shouldIncreaseSpeed && speed < maxSpeed) speed += speedIncrement;
}

void GameManager::initialize(engine::Random& random) {
    *this = {};
    // The default state is a finished game, in which nothing would move or drop.
    isGameOver = false;
    createNewBlock(random);
}

// It starts at the limit that it heads for, so its first step turns it round.
void GameManager::createNewBlock(engine::Random& random) {
    movement = {.direction = random.chance(0.5f) ? 1.0f : -1.0f, .shouldIncreaseSpeed = score() > 0};
    movement.speed += imperfectBlockSpeed;
    // Keeps the right edge's limit at 4.4 whatever the width: a width of 2 lets x go up to 2.4.
    movement.maxMovementRight += blockWidth - oldBlock().width;
    activeBlock = {movement.direction < 0 ? BlockMovement::maxMovementLeft : movement.maxMovementRight,
                   oldBlock().width, score() + 1};
}

void GameManager::advance(float seconds) {
    if (!isGameOver) movement.move(activeBlock, seconds);
}

bool GameManager::checkForGameOver() const {
    // Edges that just touch still count as a hit, which leaves a block of width zero.
    return activeBlock.x > oldBlock().right() || activeBlock.right() < oldBlock().x;
}

bool GameManager::snapToOldBlock() {
    if (std::fabs(oldBlock().x - activeBlock.x) > blockSnapOffset + 1e-6f) {
        imperfectBlockSpeed += blockSpeedIncrement;
        return false;
    }
    activeBlock.x = oldBlock().x;
    ++perfectScore;
    return true;
}

Block GameManager::resizeActiveBlock() {
    const float over = activeBlock.x - oldBlock().x;
    // With the old block from 0 to 2.4, x = 0.4 cuts off 0.4 starting at 2.4, and x = -0.4 cuts
    // off 0.4 starting at -0.4; a width of 2 is left either way.
    const Block cut{over < 0 ? activeBlock.x : oldBlock().right(), std::fabs(over), activeBlock.floor};
    activeBlock.width = std::max(0.0f, activeBlock.width - cut.width);
    activeBlock.x = std::max(activeBlock.x, oldBlock().x);
    return cut;
}

GameManager::Drop GameManager::drop(engine::Random& random) {
    if (isGameOver) return {};
    if ((isGameOver = checkForGameOver())) return {.brokenBlock = activeBlock};
    Drop result{.hit = true, .perfect = snapToOldBlock()};
    if (!result.perfect) result.brokenBlock = resizeActiveBlock();
    tower.push_back(activeBlock);
    createNewBlock(random);
    return result;
}

// The camera rises by a full step or not at all. It first moves for block 9, whose y of 4.5 less
// the offset of 2 is above the initial 2.4.
void CameraManager::advance(const GameManager& game, float seconds) {
    if (game.isGameOver) y = std::max(initialPosition, y - seconds * downSpeed);
    else if (y + seconds * speed <= game.activeBlock.y() - movementYOffset) y += seconds * speed;
}

}  // namespace Tovani::Game::Agile::TT
