/*
 * Plays the game by itself by looking ahead on copies of the level. For each decision it carries
 * the shown level forward, then bestWay() asks wayToGap() for a direction and survives() whether
 * the next landing would be deadly. The result, -1, 0 or 1, is the half of the screen to hold
 * until the next decision.
 */
#include "app/play/game_player.h"
#include "games/eliminate/jh/game_manager.h"

namespace Tovani::Game::Eliminate::JH {

constexpr float aFrame = 1 / 60.0f;

// -1 left, 1 right, 0 when it is under the ball.
static int wayToGap(const Level& level) {
    // Tries the shortest turns first, left before right, up to 216 frames or 180 degrees each way.
    // 0 also means that no gap was found or that only the finish is left.
    for (int frames = 0; frames < 220 && level.helixDetector.currentHelix < static_cast<int>(level.rings.size());
         frames += 4)
        for (int way : {-1, 1}) {
            Level turned = level;
            turned.rotator.turn(way < 0, static_cast<float>(frames) * aFrame);
            if (turned.pieceAt(level.helixDetector.currentHelix, -0.55f) == HelixPiece::Gap &&
                turned.pieceAt(level.helixDetector.currentHelix, 0.55f) == HelixPiece::Gap)
                return frames > 0 ? way : 0;
        }
    return 0;
}

// Whether the next landing is survived after turning for so many frames.
static bool survives(Level level, int way, int frames) {
    // A ball that hasn't landed within 200 frames, about 3.3 seconds, counts as living.
    for (int i = 0; i < 200; ++i) {
        if (way != 0 && i < frames) level.rotator.turn(way < 0, aFrame);
        if (level.step(aFrame).landed) break;
    }
    return level.player.playerState != PlayerState::Die;
}

// Prefers the way to the gap, then standing still. A way will do if either a single frame of it or
// holding it throughout survives, since the choice is soon made again.
static int bestWay(const Level& level) {
    for (int way : {wayToGap(level), 0, -1, 1})
        if (survives(level, way, 1) || survives(level, way, 200)) return way;
    return 0;
}

static void play(app::VirtualPlayer& player) {
    const GameManager& game = player.the<GameManager>();
    for (int way = 0;; player.settle()) {
        // The lambda keeps the previous `way`, so the half held so far goes on turning the tower
        // in the forecast until the new choice replaces it.
        way = bestWay(player.foreseen(game.shown(), [way](Level& later, float seconds) {
            if (way != 0) later.rotator.turn(way < 0, seconds);
            later.step(seconds);
        }));
        player.holdHalf(way);
    }
}

static const app::GamePlayer gamePlayer{"JH", {.play = play}};

}  // namespace Tovani::Game::Eliminate::JH
