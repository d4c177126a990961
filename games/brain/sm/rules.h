#pragma once
#include <optional>

#include "engine/core/math.h"
#include "games/brain/sm/level_gen.h"

namespace Tovani::Game::Brain::SM {

inline constexpr Index left{-1, 0}, right{1, 0}, down{0, -1}, up{0, 1};
inline constexpr Index directions[]{left, right, down, up};  ///< in the order in which they are asked for

inline engine::Vec2 placeOf(Index cell) { return engine::Vec2(cell.x, cell.y); }

/// What the player has asked for. A swipe waits until it is read, a tap only for a moment.
class PlayerMove {
public:
    static constexpr float debounce = 0.1f;
    std::optional<Index> gestureSwipe;

    static Index directionOfTap(float degreesFromFigure);
    void inputDownEvent(Index direction) { pressOf(direction) = debounce; }
    bool isPressed(Index direction);  ///< uses the press up
    void advance(float seconds);

private:
    float& pressOf(Index direction) { return presses[std::ranges::find(directions, direction) - directions]; }
    float presses[4] = {};
};

struct PlayerController {
    static constexpr float moveSpeed = 12;
    Index pos = LevelGen::start;  ///< where the figure walks to
    engine::Vec2 position = placeOf(pos);
    bool inPlay = false, keyDown = false;

    bool atRest() const { return distance(position, placeOf(pos)) <= 0.2f; }
};

/// One level, from the fly-in to its end. There are just as many moves as the route is long.
class GameManager {
public:
    static constexpr float flyInSeconds = 3;
    struct Events {
        std::optional<Index> walked, refused;
        bool won = false, lost = false;
    };

    GameManager(int level, engine::Random& random)
        : levelGenerator(LevelGen::heightOf(level), random), movesRemaining(std::ssize(levelGenerator.route)) {}

    LevelGen levelGenerator;
    PlayerController player;
    PlayerMove input;
    int movesRemaining;
    bool endOfLevel = false;

    Events advance(float seconds);
    Events PlayerMoved(Index direction);  ///< a button's step: at once, when the figure rests
    std::vector<Index> useBomb();         ///< the walls that went; none outside of play
    bool hasStrayed() const;              ///< the moves left don't reach the goal, unless a bomb makes a way

private:
    void step(Events& events);
    bool walk(Index direction, Events& events);  ///< false: a wall
    void playerMoved(Events& events);
    void clearLevel() { endOfLevel = true, player.inPlay = false; }

    float age = 0;
    bool bombed = false;
};

}  // namespace Tovani::Game::Brain::SM
