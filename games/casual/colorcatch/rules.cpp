/*
 * Runs the catching rules without any drawing. GameController::advance moves the basket, spawns
 * socks, drops them and returns what happened; a sock that touches is caught or ends the run by
 * the colour of the side facing it. After that, time stands still.
 */
#include "games/casual/colorcatch/rules.h"

#include "platform/kit/wrapped_index.h"

namespace Tovani::Game::Casual::ColorCatch {

using engine::Vec2;

namespace {

int colorAfter(float degrees) { return wrappedIndex(static_cast<int>(std::lround(degrees / 90)), colors); }

}  // namespace

void PlayerController::turn(float degrees) {
    const float now = angle();
    rotation += degrees;
    // Same pose, at most 180 degrees from the target: three quick left turns from 0 aim at 270,
    // start from 360 and swing back 90.
    from = rotation + std::remainder(now - rotation, 360.0f);  // the shorter way
    sinceTurn = 0;
}

float PlayerController::angle() const {
    const float left = 1 - engine::clamp01(sinceTurn / turnTime);
    return engine::mix(rotation, from, left * left * left);
}

int PlayerController::colorOnTop(int leftTurns) const { return colorAfter(rotation + 90.0f * leftTurns); }

bool PlayerController::touches(const Enemy& enemy) const {
    const Vec2 local = (enemy.position - centre).rotated(-angle());
    const auto beyond = [](float v) { return std::max(0.0f, std::fabs(v) - (half - corner)); };
    return Vec2{beyond(local.x), beyond(local.y)}.length() <= corner + Enemy::radius;
}

// Directly above, angleOf gives 90, which cancels the 90 and leaves the angle shown, even in mid
// turn.
int PlayerController::colorTowards(Vec2 place) const { return colorAfter(angle() + 90 - angleOf(place - centre)); }

std::vector<GameController::Event> GameController::advance(float seconds) {
    std::vector<Event> events;
    player.advance(over ? 0 : seconds);
    if (over) return events;
    if ((untilSpawn -= seconds) <= 0) {
        untilSpawn += spawnWait;
        enemies.push_back({{random.pick(XPosition), spawnHeight}, random.range(0, colors), StartSpeed});
        StartSpeed += IncreaseInSpeed;
        events.push_back({Event::spawned, enemies.back()});
    }
    std::erase_if(enemies, [&](Enemy& enemy) {
        enemy.position.y -= enemy.speed * seconds;
        // After a miss the rest still fall this frame but touch nothing, so a run has one miss at
        // most.
        if (over || !player.touches(enemy)) return false;
        over = player.colorTowards(enemy.position) != enemy.color;
        events.push_back({over ? Event::missed : Event::caught, enemy});
        return true;
    });
    return events;
}

}  // namespace Tovani::Game::Casual::ColorCatch
