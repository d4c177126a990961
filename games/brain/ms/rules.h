#pragma once
#include "games/brain/ms/level_map.h"

/// The aim, the shot and the ball's flight. Levels are extrusions, so all of it happens in their plane.
namespace Tovani::Game::Brain::MS {

inline constexpr float gravity = -9.81f, frameTime = 1.0f / 60;

enum class GameStare : uint8_t { Normal, InstanceSphere, Move };

/// Free flight; ball and preview both go by it.
struct Ballistic {
    Vec2 position, velocity;
    void step(float seconds) {
        position += velocity * seconds + Vec2{0, gravity * seconds * seconds / 2};
        velocity.y += gravity * seconds;
    }
};

struct SphereControl : Ballistic {
    static constexpr float radius = 0.24f, force = 5;
    bool active = false, kinematic = true;
    int restingFrames = 0;

    bool flies() const { return active && !kinematic && restingFrames < 30; }
};

struct Event {
    enum Kind : uint8_t { bounced, triggerBox, finishBox, lost } kind;
    Vec2 at;
    float speed = 0;
};

constexpr int starsFor(int shootTotal) { return shootTotal == 1 ? 3 : shootTotal == 2 ? 2 : 1; }

class GameManager {
public:
    static constexpr int resolution = 400;
    static constexpr float timeEffect = 900;

    /// `view` is what the camera sees, and the play area.
    GameManager(LevelMap map, Rect view);

    LevelMap map;
    Rect view;
    GameStare state = GameStare::Normal;
    SphereControl sphere;
    Vec2 startTouch, endTouch;
    int shootTotal = 0;
    bool finished = false;
    std::vector<Event> events;

    void press(Vec2 point);
    void hold(Vec2 point);
    void release();
    void cancel();
    void tick();  ///< one frame

    /// Dots 0 to 100 lead from the finger to the ball, the others along its flight.
    std::vector<Vec2> UpdateParticle() const;

private:
    void fly(float seconds);
    void rebound(RoundShape::Gap contact, float bounciness, Event::Kind kind);

    std::array<RoundShape, 3> boxWalls;
    RoundShape boxFinish;
};

}  // namespace Tovani::Game::Brain::MS
