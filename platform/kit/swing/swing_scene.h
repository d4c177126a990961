#pragma once
#include "engine/physics/body.h"
#include "engine/scene/follow.h"
#include "platform/gameframework/shell.h"
#include "platform/kit/grappling.h"
#include "platform/kit/swing/pooling.h"

namespace Tovani::Game {

enum class ScoreType : uint8_t {
    XPosition,      ///< whole tens of x; it may fall
    YPosition,      ///< the same of y
    Other,          ///< left as it is
    BestYPosition,  ///< the best whole height, never below 0
};
int InGameScore(ScoreType scoreBasedOn, engine::Vec2 player, int score);

/// A course and the rope that goes with it. The player starts at the origin.
struct SwingCourse {
    static constexpr float obstacleSize = 10;
    static constexpr float behind = 4;  ///< a block reaches from so far behind its place to the next one's start
    static constexpr float corner = 0.45f, playerRadius = 0.55f;

    ScoreType scoreBasedOn;
    PoolingDirection axis;
    float halfWidth;                                ///< from the axis to the two sides
    std::vector<std::vector<engine::Rect>> blocks;  ///< what juts out between the sides
    std::optional<engine::Vec2> direction;          ///< of every shot; none: towards the finger
    float frequency, damping, maxForce;
};

/// A game of swinging through an endless course in which every touch ends the run. The game paints its world.
class SwingScene : public GameScene {
public:
    struct Looks {
        float width;        ///< of the view
        engine::Vec2 lead;  ///< of the camera before the player
        float friendSize;
        int cheersEvery;  ///< points
        std::string prompt;
        engine::Vec2 firstPress;
    };
    SwingScene(SwingCourse course, Looks looks);
    const SwingCourse course;

    void awake() override;
    void startRun() override;
    void onPause(bool paused) override;
    void update() override;
    void lateUpdate() override;

    engine::Vec2 place() const;
    engine::Vec2 velocity() const;
    bool started() const;
    const Grappling& rope() const { return *grappling; }
    /// All that ends a run, in the world: both sides and both ends of the ring too.
    std::vector<engine::Rect> solids() const;
    engine::Vec2 holdFor(engine::Vec2 from, engine::Vec2 direction) const;  ///< where a shot would stick

protected:
    virtual void drawBehind(engine::Painter& p, engine::Rect seen) const = 0;
    virtual void drawObstacle(engine::Painter& p, engine::Rect box) const = 0;
    /// The sides, over the obstacles' roots; the course is closed at `rear` along its axis.
    virtual void drawSides(engine::Painter& p, engine::Rect seen, float rear) const = 0;
    virtual std::string reasonOf(engine::Vec2 touched) const = 0;

private:
    class Swinger;
    const Looks looks;
    Pooling pooling;
    engine::Ref<engine::Camera> camera;
    engine::Ref<engine::Body> playerRg2d;
    engine::Ref<Grappling> grappling;
    std::vector<engine::Ref<engine::Object>> obstacles;
    engine::Ref<engine::Object> frame;
    engine::Follow<engine::Vec2> glide;
    int furthest = 0;
    engine::Vec2 pausedVelocity;

    std::vector<engine::Rect> frameBoxes() const;
    std::vector<engine::Rect> obstacleBoxes() const;
    void placeBlocks();
    void steer();
    void count();
    void GameOver(const engine::Contact& contact);
    void drawCourse(engine::Painter& p) const;
};

}  // namespace Tovani::Game
