/*
 * Holds one round of ball juggling: the ball with its rules, the phase that decides how update
 * moves it, and the stamps that draw and moveSeal turn into motion.
 */
#pragma once
#include "engine/scene/follow.h"
#include "games/boring/bj/rules.h"
#include "platform/gameframework/shell.h"
#include "platform/look/motion.h"
#include "platform/look/stamp.h"
#include "platform/look/trail.h"

namespace Tovani::Game::Boring::BJ {

enum class GameState : uint8_t { idle, playing, gameOver };

/// A run begins with the ball hanging still; the serve button lets it go.
class GameManager : public GameScene {
public:
    // Public, like the ball, because the virtual player reads both to plan its taps.
    GameState state = GameState::idle;
    BallJuggle ball;

    void startRun() override;
    std::vector<look::Panel::Choice> ways() override;
    void awake() override;
    void update() override;
    void draw(engine::Painter& p) override;

private:
    engine::Ref<engine::Object> playButton;
    engine::Ref<look::Friend> seal;
    engine::Follow<float> swim;
    look::Trail trail{0.16f};
    // struck squashes the ball after kicks and bounces, tapped times the ring at lastTap, and
    // header times the seal's leap.
    look::Stamp struck, tapped, header;
    Vec2 lastTap;

    void play();
    void press(Vec2 tap);
    void OnGameOver();
    void moveSeal();
};

}  // namespace Tovani::Game::Boring::BJ
