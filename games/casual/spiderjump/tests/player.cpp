#include "app/play/game_player.h"
#include "platform/kit/swing/swing_scene.h"

namespace Tovani::Game::Casual::SpiderJump {

// Holds on while it sinks through the middle, and lets go as soon as it rises.
static void swing(app::VirtualPlayer& player) {
    const auto& scene = player.the<SwingScene>();
    const app::UnsteadyHands hands(player.hands);
    player.letGo();
    player.wait(0.5);
    for (bool holds = false;; player.frame()) {
        const float soon = scene.place().y + scene.velocity().y * player.late();
        const bool wants = !scene.started() || (holds ? scene.velocity().y < 0 : soon < 2);
        if (wants && !holds) player.touch({800, 1400});
        if (!wants && holds) player.lift();
        holds = wants;
    }
}

static const app::GamePlayer gamePlayer{"SpiderJump",
                                        {.play = swing, .giveUp = [](app::VirtualPlayer& player) { player.letGo(); }}};

}  // namespace Tovani::Game::Casual::SpiderJump
