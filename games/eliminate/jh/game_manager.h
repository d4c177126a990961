#pragma once
#include "games/eliminate/jh/tower.h"
#include "platform/gameframework/shell.h"
#include "platform/look/motion.h"

namespace Tovani::Game::Eliminate::JH {

/// One level as it is seen and played: the ball over the tower, the camera that follows it down, the moon that looks
/// on.
class GameManager : public GameScene {
public:
    GameManager();

    void startRun() override;
    void onResult() override;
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
    engine::Follow<float> follow;
    float originalDistance;  // the camera over what it follows
    engine::Ref<Tower> tower;
    engine::Ref<class Ball> ball;
    engine::Ref<look::Friend> moon;
    engine::Ref<engine::Object> hint, timeBar;
    bool running = false, isRevived = false;
    bool isFinishedFading = false;  // the opening fade is over: the tower turns, the clock runs

    void createLevel();
    void show(const Level::Step& step);
    void shatterAllPieces(int ring, engine::Vec3 at);
    void playerDie(engine::Vec3 at, bool timeUp);
    void revive();
    void passLevel(engine::Vec3 at);
};

}  // namespace Tovani::Game::Eliminate::JH
