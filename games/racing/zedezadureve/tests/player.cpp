/*
 * Plays the game automatically, by copying the traffic and the player's car, searching the copy
 * for a way through and dragging to the side found. A tutorial gets one swipe a call; otherwise
 * the loop repeats the search every 21 frames and has no exit of its own.
 */
#include "app/play/game_player.h"
#include "games/racing/zedezadureve/game_manager.h"
#include "games/racing/zedezadureve/tests/pilot.h"

namespace Tovani::Game::ZedezaDureve {

static void play(app::VirtualPlayer& player) {
    const GameManager& game = player.the<GameManager>();
    if (game.tutorial != GameManager::Tutorial::none) {
        player.wait(1);
        return player.swipe(game.tutorial == GameManager::Tutorial::leftRight ? engine::Direction::Right
                                                                              : engine::Direction::Up);
    }
    for (engine::Random guess;; guess.next()) {
        const double next = player.now() + framesAMove / 60.0;
        Outlook now{game.drive.road.traffic, game.drive.player};
        // The copied cars would otherwise make the very choices of the real ones. The guess
        // changes with each round.
        for (CarController& car : now.traffic.cars) car.whim = guess;  // nobody knows which way it will turn
        const int side =
            wayThrough(player.foreseen(now, [](Outlook& later, float dt) { later.advance(dt); })).value_or(0);
        const engine::Vec2 from{540, 1500};
        // Wait out the rest of the 21 frames, since wayThrough reckons with one swipe in that
        // time; the small slack absorbs rounding of the clock.
        if (side != 0) player.drag({from, from + engine::Vec2{200.0f * static_cast<float>(side), 0}}, 0.02);
        while (player.now() < next - 0.001) player.frame();
    }
}

static const app::GamePlayer gamePlayer{"ZedezaDureve", {.play = play}};

}  // namespace Tovani::Game::ZedezaDureve
