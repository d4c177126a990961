#include "app/play/game_player.h"
#include "games/eliminate/jh/play.h"

namespace Tovani::Game::Eliminate::JH {

// Turns the nearest gap under the ball.
static void play(app::VirtualPlayer& player) {
    const Level& level = player.the<Play>().shown();
    if (level.below >= static_cast<int>(level.rings.size())) return player.lift();
    for (int frames = 0; frames < 220; frames += 2)
        for (bool left : {true, false}) {
            Level turned = level;
            turned.turn(left, static_cast<float>(frames) / 60);
            if (turned.pieceAt(level.below, -0.55f) == Piece::Gap && turned.pieceAt(level.below, 0.55f) == Piece::Gap)
                return frames > 0 ? player.touch({left ? 200.0f : 880.0f, 1200}) : player.lift();
        }
}

static const app::GamePlayer gamePlayer{"JH", {.play = play}};

}  // namespace Tovani::Game::Eliminate::JH
