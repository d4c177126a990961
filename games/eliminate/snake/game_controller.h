#pragma once
#include "engine/physics/body3d.h"
#include "games/eliminate/snake/ball_movement.h"
#include "games/eliminate/snake/ball_snake.h"
#include "games/eliminate/snake/camera_follow_controller.h"
#include "games/eliminate/snake/garden.h"
#include "games/eliminate/snake/spawner.h"
#include "platform/kit/first_touch.h"
#include "platform/look/stamp.h"

namespace Tovani::Game::Eliminate::SS {

class GameController;

/// A numbered flowerpot in the way: every ball that runs into it from below takes one off.
class Block : public engine::Behaviour {
public:
    Block(GameController& play, int value) : play(play), value(value) {}
    int left() const { return value; }
    void awake() override;
    void onContact(const engine::Contact3D& contact) override;
    void onContactStay(const engine::Contact3D& contact) override { onContact(contact); }

private:
    GameController& play;
    int value;
    engine::Ref<Pot> pot;

    void hit();
    void kill();
};

/// Beans that lengthen the snake.
class BallItem : public engine::Behaviour {
public:
    BallItem(GameController& play, int value) : play(play), value(value) {}
    void awake() override;
    void onTrigger(engine::Object& other) override;

private:
    GameController& play;
    int value;
};

/// Stands between two columns. A head that meets its foot slips off to the nearer side.
class Bar : public engine::Behaviour {
public:
    Bar(GameController& play, float height) : play(play), height(height) {}
    void awake() override;
    void onContact(const engine::Contact3D& contact) override;
    void onContactStay(const engine::Contact3D& contact) override { onContact(contact); }

private:
    GameController& play;
    float height;
};

/// One climb: steers the head, follows it with the camera, and lets the garden grow above.
class GameController : public GameScene {
public:
    GameController();

    void startRun() override;
    bool hit(engine::Vec3 block);  ///< the head ran into it; false while it still reels from the last hit
    void shatter(engine::Vec3 block, engine::Color color);
    void give(int beans, engine::Vec3 from);
    void slipOff(float bar);  ///< the head is under the foot of a bar at this x
    const BallSnake& snake() const { return balls; }

    void fixedUpdate() override;
    void update() override;
    void lateUpdate() override;

private:
    BallSnake balls;
    BallMovement movementController;
    BallMovementManager hits;
    std::optional<Spawner> spawner;
    engine::Camera& camera;
    CameraFollowController cameraFollow;
    struct Spawned {
        engine::Ref<engine::Object> thing;
        float top;
    };
    std::vector<Spawned> spawned;
    float sinceStep = 0;  // what is seen runs ahead of the last physics step by this much
    float slip = 0;       // sideways speed in the next step, unless the finger steers
    int streak = 0;       // hits in one go
    look::Stamp lastHit;
    engine::Ref<engine::Body3D> mainBall;
    engine::Ref<engine::Object> garden;
    engine::Ref<FirstTouch> first;
    engine::Ref<Caterpillar> caterpillar;
    engine::Ref<Trellis> trellis;

    void onLoadGame();
    void setMainBall();
    void addScore(int points) { shell.user().score += points; }
    void gameOver();
    look::Panel::Choice onRevive();
    void recycle();
    void grow();
};

}  // namespace Tovani::Game::Eliminate::SS
