/*
 * Plays by itself: each call rates the five columns by the beans and pots ahead, then drags the
 * finger toward the best one.
 */
#include "app/play/game_player.h"
#include "games/eliminate/snake/game_controller.h"

namespace Tovani::Game::Eliminate::SS {

// What lies ahead in a column: beans for, pots against, the nearer the more.
static float worthOf(float x, engine::Vec2 head) {
    // Counts things within half a cell of the column and less than 7 ahead: at 3 ahead the weight
    // is 1 / 2.5 = 0.4.
    const auto weight = [&](const engine::Behaviour& thing) {
        const engine::Vec2 place = thing.object().position().xy();
        const float ahead = place.y - head.y;
        return std::fabs(place.x - x) < 1 && ahead > 0 && ahead < 7 ? 1 / (1 + ahead * ahead / 6) : 0;
    };
    float worth = -0.05f * std::fabs(x - head.x);
    for (const BallItem* beans : engine::stage().all<BallItem>()) worth += 3 * weight(*beans);
    for (const Block* block : engine::stage().all<Block>()) worth -= static_cast<float>(block->left()) * weight(*block);
    return worth;
}

static void play(app::VirtualPlayer& player) {
    const engine::Vec2 head = player.the<GameController>().snake().mainBall();
    const float x = std::ranges::max({-4.0f, -2.0f, 0.0f, 2.0f, 4.0f}, {}, [&](float x) { return worthOf(x, head); });
    const engine::Vec2 finger{player.middle().x, 1500};
    const float way = player.inWorld({x, head.y}).x - player.inWorld(head).x;
    // A way longer than 200 pixels is left for later calls, which rate the columns afresh.
    player.drag({finger, finger + engine::Vec2{std::clamp(way, -200.0f, 200.0f), 0}}, 0.15);
}

static const app::GamePlayer gamePlayer{"Snake", {.play = play}};

}  // namespace Tovani::Game::Eliminate::SS
