#pragma once
#include "games/eliminate/jh/tower.h"
#include "platform/gameframework/shell.h"
#include "platform/look/motion.h"

namespace Tovani::Game::Eliminate::JH {

/// One level as it is seen and played: the ball over the tower, the camera that follows it down, the moon that looks
/// on.
class Play : public GameScene {
public:
    Play();

    void startRun() override;
    void onResult() override;
    look::Readings readings() const override;
    const Level& shown() const { return *level; }
    std::string name() const { return "第" + std::to_string(number) + "关"; }

    void awake() override { build(); }
    void update() override;
    void lateUpdate() override;

private:
    Icing icing;
    std::optional<Level> level;
    int number = 1;
    engine::Camera& camera;
    engine::Follow<float> follow;
    float eyeAbove;  // the camera over what it follows
    engine::Ref<Tower> tower;
    engine::Ref<class Ball> ball;
    engine::Ref<look::Friend> moon;
    engine::Ref<engine::Object> hint;
    bool running = false;
    bool opened = false;  // the opening fade is over: the tower turns, the clock runs

    void build();
    int secondsLeft() const;
    void show(const Level::Step& step);
    void smash(int ring, engine::Vec3 at);
    void die(engine::Vec3 at, const char* reason);
    void pass(engine::Vec3 at);
};

}  // namespace Tovani::Game::Eliminate::JH
