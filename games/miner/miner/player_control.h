#pragma once
#include "engine/scene/behaviour.h"
#include "games/miner/miner/game_control.h"

namespace Tovani::Game::Miner {

/// The fingers on the mine. A tap strikes towards its side of the digger; a sideways swipe walks for as long as it is
/// held; a swipe up or down strikes when it ends.
class PlayerControl : public engine::Behaviour {
public:
    PlayerControl(GameControl& game, std::function<bool()> listens) : game(game), listens(std::move(listens)) {}

    void onDrag(const engine::Touch& touch) override;
    void onRelease(const engine::Touch& touch) override;
    void onCancel(const engine::Touch& touch) override { swipes.erase(touch.finger); }
    void update() override;

private:
    void walk(engine::Direction direction);

    GameControl& game;
    std::function<bool()> listens;
    std::map<int, engine::Vec2> swipes;  // by finger: its way so far
};

}  // namespace Tovani::Game::Miner
