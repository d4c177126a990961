#pragma once

namespace Tovani::Game::Eliminate::TT {

enum class GameState { running, pause, gameOver };  ///< pause: the water stands still while the player shops

/// The state of a run, and the tick at which the cat looks at the water.
struct GameManager {
    GameState gameState = GameState::running;
    float timer = 1;

    /// True once a second.
    bool tick(float seconds) {
        timer -= seconds;
        if (timer > 0) return false;
        timer = 1;
        return true;
    }
};

}  // namespace Tovani::Game::Eliminate::TT
