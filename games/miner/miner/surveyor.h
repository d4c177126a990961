#pragma once
#include "games/miner/miner/game_control.h"
#include "platform/gameframework/shell.h"
#include "platform/kit/praise.h"

namespace Tovani::Game::Miner {

/// For developers: shows the digger's cell, depth and score, and has keys that change the mine (docs/settings.md).
class Surveyor : public engine::Behaviour {
public:
    Surveyor(Shell& shell, GameControl& game, UIAction& praise) : shell(shell), game(game), praise(praise) {}

    void onKey(int key, bool down) override;
    void draw(engine::Painter& p) override;

private:
    void replace(Index cell, BlockType type);

    Shell& shell;
    GameControl& game;
    UIAction& praise;
};

}  // namespace Tovani::Game::Miner
