/*
 * Rolls a ball down the blocks that the finger lays, while the view sinks at its own speed. Each
 * advance moves the clock and score, then the view, then the ball in three parts, and tests the
 * two walls last, against the view just moved. Knocks and the end are queued as events. Only
 * `playing` scores, sinks the view and takes blocks.
 */
#include "games/boring/htb/rules.h"

#include "platform/kit/rebound.h"

namespace Tovani::Game::Boring::HTB {

using namespace engine;

void River::setPaused(bool paused) {
    // Swaps only playing and pause; a call in any other state changes nothing, so a pause can
    // neither start a run nor revive one.
    if (state == (paused ? GameState::playing : GameState::pause))
        state = paused ? GameState::pause : GameState::playing;
}

bool River::lay(Vec2 at) {
    // Heights count from the view, so blocks are taken only between the two rows of stakes.
    if (state != GameState::playing || at.y - viewY > upperWall || at.y - viewY < DownWall) return false;
    blocks.push_back({at, clock});
    return true;
}

void River::advance(float seconds) {
    // The clock runs on even out of play. A call passes at most one mark, so a long frame catches
    // up over the next ones.
    if ((clock += seconds) >= nextScore) {
        ++nextScore;
        if (state == GameState::playing) ++score;
    }
    if (!inPlay || seconds <= 0) return;
    if (state == GameState::idle && (startDelay -= seconds) <= 0) state = GameState::playing;
    if (state == GameState::playing) viewY -= Speed * seconds;
    // Shorter steps keep a fast ball from sinking deep into a block or passing it between two
    // tests.
    for (int i = 0; i < 3; ++i) roll(seconds / 3);
    meetWalls();
}

void River::bounce(Vec2 normal, float bounciness) {
    // Must come before the rebound turns the velocity. Below 0.9 into the surface it stays silent,
    // or a ball rolling over blocks would knock all the time.
    if (dot(player.velocity, normal) < -0.9f) events.push_back({Event::knock, player.at - normal * ballRadius});
    rebound(player.velocity, normal, bounciness);
    // Matches the spin to the speed along the surface, so the ball rolls without slipping.
    player.spin = toDegrees(cross(normal, player.velocity) / ballRadius);
}

void River::roll(float seconds) {
    constexpr float gravity = 3.6f, drag = 0.9f, reach = ballRadius + blockRadius;
    // Gravity and drag balance at 3.6 / 0.9, so a free fall tends to 4 a second.
    player.velocity += (Vec2{0, -gravity} - player.velocity * drag) * seconds;
    player.at += player.velocity * seconds;
    player.angle += player.spin * seconds;

    // Only the nearest block acts in each part of a step; with none laid this is the end and the
    // ball falls freely.
    const auto nearest = std::ranges::min_element(
        blocks, {}, [this](const Block& block) { return (block.at - player.at).lengthSquared(); });
    if (nearest != blocks.end() && distance(nearest->at, player.at) < reach) {
        const Vec2 normal = (player.at - nearest->at).normalized();
        // A block laid into the ball nudges it aside.
        player.at += normal * std::min(reach - distance(nearest->at, player.at), 6 * seconds);
        bounce(normal, 0.4f);
    }
    if (const float room = bank - ballRadius; std::fabs(player.at.x) > room) {
        player.at.x = std::clamp(player.at.x, -room, room);
        bounce({player.at.x > 0 ? -1.0f : 1.0f, 0}, 0.8f);
    }
}

void River::meetWalls() {
    std::erase_if(blocks, [this](const Block& block) { return block.at.y - viewY > upperWall; });
    const float y = player.at.y - viewY;
    // Remembers the last answer, so one stay in the stakes costs one `hp` and not one every frame.
    const bool wasIn = std::exchange(inWall, y + ballRadius > upperWall || y - ballRadius < DownWall);
    if (!inWall || wasIn || --hp > 0) return;
    state = GameState::gameOver;
    inPlay = false;
    blocks.clear();
    events.push_back({y > 0 ? Event::hitAbove : Event::hitBelow, player.at});
}

}  // namespace Tovani::Game::Boring::HTB
