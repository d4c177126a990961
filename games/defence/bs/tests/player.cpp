/*
 * Plays the game by itself: each call of play reads the running GameController, chooses one place
 * to go and makes one drag towards it.
 */
#include "app/play/game_player.h"
#include "games/defence/bs/sea.h"
#include "games/defence/bs/ui_controller.h"

namespace Tovani::Game::Defence::BS {

// Goes for a low jelly that is near, picks up what comes by, and spends weapons when it gets tight.
static void play(app::VirtualPlayer& player) {
    const GameController& game = player.the<UIController>().game;
    const Vec2 at = game.player.at;
    Vec2 goal{at.x, 40};
    // Height counts fully and sideways distance at 0.4: a jelly 10 up and 5 aside costs 12, so one
    // straight above at 11 wins.
    const auto cost = [&](Vec2 place) { return place.y + 0.4f * std::abs(place.x - at.x); };
    for (const BallController& ball : game.listBallControl)
        if (ball.at.y > -18 && cost(ball.at) < cost(goal)) goal = ball.at;
    const float lowest = goal.y;
    // Stay 7 below the chosen jelly but no higher than -12: a jelly at -8 gives -15, one at 0
    // gives -12.
    goal.y = std::min(-12.0f, lowest - 7);
    for (const ItemController& item : game.items)
        if (item.at.y < -6 && item.at.y < lowest - 2) goal = item.at;
    if (lowest < -11)
        for (auto [type, name] : {std::pair{BOMB, "水雷"}, {LASER, "闪电"}, {MISSILE, "鱼叉"}})
            if (ItemsManager::stock(type) > 0 && !game.launchers[type] && player.tap(name)) break;
    // The stroke is centred on (540, 1300), and y is negated because the screen counts downwards.
    const Vec2 by = (goal - at) / seaUnit, from{540 - by.x / 2, 1300 + by.y / 2};
    player.drag({from, from + Vec2{by.x, -by.y}}, 0.1 + by.length() / 2500);
    player.wait(0.2 - player.late());
}

static const app::GamePlayer gamePlayer{"BS", {.play = play}};

}  // namespace Tovani::Game::Defence::BS
