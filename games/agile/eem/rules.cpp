/*
 * Runs the egg game on three by three cells, without drawing. move() changes the cell at once,
 * while the place from which contacts are measured slides after it for 0.1 seconds. advance()
 * moves the player, then sees to the egg, then rolls the dots, and spawns a new dot last, so that
 * it stays at its start until the next call.
 */
#include "games/agile/eem/rules.h"

#include "engine/scene/ease.h"

namespace Tovani::Game::Agile::EEM {

using namespace engine;

bool GameController::Axis::step(int by) {
    if (std::abs(cell + by) > 1) return false;
    cell += by;
    // Starting from the present place keeps a second step during a slide from jumping.
    from = at;
    age = 0;
    return true;
}

void GameController::Axis::advance(float seconds) {
    age += seconds;
    // The slide ends on the whole number itself, which SpawnBlue() needs for its exact comparison.
    at = age >= moveSeconds ? static_cast<float>(cell)
                            : mix(from, static_cast<float>(cell), ease::standard(age / moveSeconds));
}

bool GameController::move(Direction direction) {
    Vec2 before(static_cast<float>(x.cell), static_cast<float>(y.cell));
    bool sideways = direction == Direction::Right || direction == Direction::Left;
    int by = direction == Direction::Right || direction == Direction::Up ? 1 : -1;
    if (!controlsON || !(sideways ? x : y).step(by)) return false;
    left = before;
    sinceLeft = 0;
    return true;
}

void GameController::SpawnBlue(Random& random) {
    do {
        const auto a = static_cast<float>(random.range(-1, 2)), b = static_cast<float>(random.range(-1, 2));
        eggAt = startPosition + Vec2(horizontalValue * a, verticalValue * b);
    } while (*eggAt == player());
}

void GameController::SpawnBlack(Vec2 from) {
    // The longer part decides the direction: (11, 1) rolls left along y = 1.
    Vec2 way =
        std::fabs(from.x) > std::fabs(from.y) ? Vec2(from.x > 0 ? -1.0f : 1.0f, 0) : Vec2(0, from.y > 0 ? -1.0f : 1.0f);
    rolling.push_back({from, way, blackSoFar++});
}

GameController::Events GameController::advance(float seconds, Random& random) {
    constexpr float tailsBreadth = 0.25f;  // seconds in which the cell just left still counts as a narrow escape
    Events events;
    x.advance(seconds);
    y.advance(seconds);
    sinceLeft += seconds;

    blueIn -= seconds;
    if (!eggAt && blueIn <= 0) SpawnBlue(random);
    if (eggAt && distance(*eggAt, player()) < reach) {
        events.eaten = std::exchange(eggAt, std::nullopt);
        // The next call brings a new egg; only the first one waits a second.
        blueIn = 0;
    }

    for (auto& enemy : rolling) {
        enemy.at += enemy.direction * (DotEnemy::speed * seconds);
        if (distance(enemy.at, player()) < reach) events.hit = true;
        // The flag allows each dot one narrow escape at most.
        if (!enemy.dodged && sinceLeft < tailsBreadth && distance(enemy.at, left) < reach) {
            enemy.dodged = true;
            events.dodged = left;
        }
    }
    std::erase_if(rolling, [](const DotEnemy& b) { return std::max(std::fabs(b.at.x), std::fabs(b.at.y)) > blackEnd; });
    if (events.hit) {
        // A hit outdoes an escape in the same call, and the controls stay off until the controller
        // is replaced.
        events.dodged.reset();
        controlsON = false;
    }

    blackIn -= seconds;
    if (blackIn <= 0) {
        // Adding keeps the overshoot: -0.01 becomes 0.99, so the rhythm doesn't drift.
        blackIn += BlackSpawnRate;
        SpawnBlack(random.pick(positionsBlackSpawn));
    }
    return events;
}

}  // namespace Tovani::Game::Agile::EEM
