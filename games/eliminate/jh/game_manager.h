#pragma once
#include "games/eliminate/jh/camera_controller.h"
#include "games/eliminate/jh/tower.h"
#include "platform/gameframework/shell.h"
#include "platform/kit/fingers.h"
#include "platform/look/motion.h"

namespace Tovani::Game::Eliminate::JH {

enum class GameState : uint8_t { Prepare, Playing, PassLevel, GameOver };

/// One level as it is seen and played: the ball over the tower, the camera that follows it down, the moon that looks
/// on.
class GameManager : public GameScene {
public:
    GameManager();

    void startRun() override;
    void onResult() override;
    void onRunLeft(Leaving why) override;
    look::Readings readings() const override;
    const Level& shown() const { return *level; }
    std::string name() const { return "LEVEL: " + std::to_string(number); }

    void awake() override { createLevel(); }
    void update() override;
    void lateUpdate() override;

private:
    Icing icing;
    std::optional<Level> level;
    int number = 1;
    engine::Camera& camera;
    CameraController cameraController;
    HeldHalf thumbs;
    engine::Ref<Tower> tower;
    engine::Ref<class Ball> ball;
    engine::Ref<look::Friend> moon;
    engine::Ref<engine::Object> hint, timeBar;
    GameState gameState = GameState::Prepare;
    bool isRevived = false;
    bool isFinishedFading = false;  // the opening fade is over: the tower turns, the clock runs

    bool ballMoves() const { return gameState == GameState::Playing || gameState == GameState::PassLevel; }
    void createLevel();
    void fadeOutPanel();
    void show(const Level::Step& step);
    void shatterAllPieces(int ring, engine::Vec3 at);
    void gameOver(engine::Vec3 at, bool timeUp);
    void setContinueGame();
    void decreaseCurrentLevel();
    void passLevel(engine::Vec3 at);
};

}  // namespace Tovani::Game::Eliminate::JH
