/*
 * Plays the skate game by itself: about ten times a second it decides whether to touch, by trying
 * seven directions on copies of the skater and comparing the room they would have. While the run
 * is still to start it touches anyway, to set it off.
 */
#include "app/play/game_player.h"
#include "games/racing/skate/play.h"

namespace Tovani::Game::Racing::SS {

// Whether to hold the screen for the next tenth of a second: he looks where the slope ahead has room.
static bool shouldHold(const Slope& slope, const PlayerManager& skater) {
    const auto roomAt = [&](Vec2 place) {
        float room = PlayerManager::limit - std::fabs(place.x);
        for (const auto& tile : slope.listGround)
            if (std::fabs(tile.from - place.y) < 2 * Slope::groundLength)
                for (const ObstacleController& one : tile.piece.obstacles)
                    room = std::min(room, distance(one.position, place) - one.radius - PlayerManager::radius);
        // Below 0 the place is beyond the fence or within touch of an obstacle.
        return room;
    };
    float best = -1e9f;
    bool holds = false;
    for (float aim = -45; aim <= 45; aim += 15) {
        PlayerManager later = skater;
        // With the room capped at 3, wide gaps count alike and the small cost of being off the
        // middle decides. At x = 25 that cost is 0.3 * 25 = 7.5, as much as 0.75 of room.
        float room = 3;  // more is no better
        for (int tenth = 0; tenth < 10; ++tenth) {
            later.move(later.heading > aim, 0.1f);
            room = std::min(room, roomAt(later.position));
        }
        const float worth = 10 * room - 0.3f * std::fabs(later.position.x);
        if (worth > best) best = worth, holds = skater.heading > aim;
    }
    return holds;
}

static void play(app::VirtualPlayer& player) {
    const GameController& run = player.the<Play>().run;
    if (run.gameState == GameState::Prepare) player.wait(1.5);
    for (bool holds = true;; player.wait(0.1)) {
        const auto ride = [holds](PlayerManager& later, float seconds) { later.move(holds, seconds); };
        holds = run.gameState == GameState::Prepare || shouldHold(run.slope, player.foreseen(run.player, ride));
        if (holds) player.touch({800, 1400});
        else player.lift();
    }
}

static const app::GamePlayer gamePlayer{"Skate", {.play = play}};

}  // namespace Tovani::Game::Racing::SS
