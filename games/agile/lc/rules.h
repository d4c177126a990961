#pragma once
#include <optional>
#include <vector>

#include "engine/core/math.h"
#include "engine/core/random.h"

namespace Tovani::Game::Agile::LC {

using engine::Vec2;

constexpr float halfWidth = 2.8125f, wallX = halfWidth - 0.1f, floorY = -3.2f, rowGap = 3.5f;
constexpr float ballRadius = 0.3f, deckHalf = 0.95f, deckThickness = 0.25f, edgeHeight = 0.6f;
constexpr float powerful = 7, maxPower = 11.5f, gravity = 9.81f;

enum class Template { plain, sideSaw, movingSaw, portalSaw };

struct Saw {
    Vec2 at;
    float radius, speed = 0, direction = 1;
    bool withPortal = false;

    void advance(float seconds);
};

/// A platform, and the saw below it.
struct Row {
    Vec2 platform;  ///< the middle of its top
    std::optional<Saw> saw = {};
    bool used = false;
    float timer = 0;  ///< of the ball's stay
};

struct CameraController {
    static constexpr float minSpeed = 0.4f, maxSpeed = 1.8f, accelerationTime = 120;
    float y = 0, timer = 0;
    bool isMoving = false;

    void advance(float seconds);
};

struct Player {
    Vec2 at{0, floorY + ballRadius}, velocity;
    bool resting = true;

    /// A slingshot: away from the pointer.
    Vec2 impulse(Vec2 pointer) const;
};

class GameController {
public:
    enum class End { none, saw, edge };
    struct Events {
        bool scored = false, coin = false, landed = false, bounced = false;
    };

    float halfHeight = 5;
    std::vector<Row> buffer;
    Player player;
    CameraController camera;
    int score = 0;
    bool started = false;
    End end = End::none;

    void StartGame(engine::Random& random);
    void NextStep(engine::Random& random);
    void launch(Vec2 impulse);
    /// The ball's way from a launch to where it would come down, in points a fifteenth of a second apart.
    std::vector<Vec2> flight(Vec2 impulse) const;
    Events advance(float seconds, engine::Random& random);
    float lowerEdge() const { return camera.y - halfHeight + edgeHeight; }

private:
    float stepPosition = 0;
    Template previouslyStep = Template::plain;

    void addRow(Template kind, engine::Random& random);
    void moveBall(float seconds, Events& events);
    void visit(Row& row, float seconds, Events& events);
    void GameOver(End why);
};

}  // namespace Tovani::Game::Agile::LC
