#pragma once
#include "games/eliminate/jh/tower.h"
#include "platform/gameframework/shell.h"
#include "platform/look/motion.h"

namespace Tovani::Game::Eliminate::JH {

/// One level as it is seen and played: the ball over the tower, the camera that follows it down, the moon that looks
/// on.
class Play : public engine::Behaviour {
public:
    explicit Play(Shell& shell);

    void build();
    void startRun();
    const Level& shown() const { return *level; }
    std::string name() const { return "第" + std::to_string(number) + "关"; }

    void update() override;
    void lateUpdate() override;

private:
    Shell& shell;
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

    int secondsLeft() const;
    void show(const Level::Step& step);
    void smash(int ring, engine::Vec3 at);
    void die(engine::Vec3 at);
    void pass(engine::Vec3 at);
};

}  // namespace Tovani::Game::Eliminate::JH
