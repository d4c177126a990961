#pragma once
#include <string_view>

#include "platform/kit/round_shape.h"

/// The bounce throw, in a plane 10 units high.
namespace Tovani::Game::Brain::RF {

using engine::Rect, engine::Vec2;

inline constexpr int levelCount = 75;
inline constexpr float frameTime = 1.0f / 60;

struct MoverRotator {
    bool isRotate = false, isMovable = false;
    float rotateSpeed = 0, moveSpeed = 0;
    Vec2 endPos, startPos;
    float startTime = 0;

    void update(RoundShape& shape);
};

struct Figure {
    RoundShape shape;
    bool NotDisappear = false;
    MoverRotator mover = {};
    bool isTrigger = false;  ///< touched in this throw: the ball passes through
    bool touching = false;
};

struct Level {
    std::vector<Figure> Figures;
    Vec2 from, to;  ///< a throw that wins, which is what the hint shows
    int wait = 0;   ///< frames until the moving figures stand right for it
    bool Hint = true;

    int DisappearedFiguresQTY() const;
    static std::optional<Level> read(std::string_view line);
    std::string written() const;
};

struct Event {
    enum Kind : uint8_t { disappeared, kicked, passed, stopped } kind;
    int figure = -1;
    Vec2 at;
    int hits = 0;
};

class Obstacles {
public:
    Level currentLevel;
    bool isCurrentLevelPassed = false;
    int hitsQTY = 0;
    std::vector<Event> events;

    void HitResponse(int figure, Vec2 at);
    void Reset();

private:
    void CheckForLevelComplete();
};

struct BallBehaviour {
    static constexpr float speed = 3.5f;
    static constexpr float BallRadius = 0.28f;  ///< its full width
    Vec2 position, direction;
    bool CanMove = false, IsReflected = false;
};

class GameManager {
public:
    Obstacles obstacles;
    BallBehaviour ball;
    Rect bounds = Rect::centred({}, {5.625f, 10});

    explicit GameManager(Level level = {}) { obstacles.currentLevel = std::move(level); }

    bool Press(Vec2 posPress);  ///< puts the ball there, unless a figure is
    bool Throw(Vec2 point);     ///< not when that is on the ball, and once a press
    void tick();                ///< one frame

private:
    void moveBall();
    void ResetLevel();
    bool isBallThrown = true;
};

}  // namespace Tovani::Game::Brain::RF
