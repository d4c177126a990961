#include "app/play/game_player.h"
#include "games/casual/pinball/game_manager.h"

namespace Tovani::Game::Casual::Pinball {

constexpr int flipFrames = 12;

// What comes of flipping both claws after so many frames.
static int worthOfFlip(Rules rules, int wait) {
    const int before = rules.score;
    for (int i = 0; i < wait + 130 && rules.gameState == GameState::Playing; ++i) {
        const int down = i >= wait && i < wait + flipFrames;
        rules.advance(1 / 60.0f, {down, down});
    }
    return rules.gameState == GameState::Playing ? 1 + rules.score - before : 0;
}

static void play(app::VirtualPlayer& player) {
    const Rules& rules = player.the<GameManager>().run();
    const auto coming = [](const Ball& ball) {
        return ball.velocity.y < 0 && ball.at.y + ball.velocity.y * 0.1f < -1.85f;
    };
    if (std::ranges::none_of(rules.listBalls, coming)) return;
    int best = 0, most = -1;
    for (int wait = 0; wait < 36; ++wait)
        if (int worth = worthOfFlip(rules, wait); worth > most) most = worth, best = wait;
    for (int i = 0; i < best; ++i) player.frame();
    player.touch({250, 1500}, 0), player.touch({830, 1500}, 1);
    for (int i = 0; i < flipFrames; ++i) player.frame();
    player.letGo();
}

static const app::GamePlayer gamePlayer{"Pinball", {.play = play}};

}  // namespace Tovani::Game::Casual::Pinball
