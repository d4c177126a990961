#pragma once
#include <array>
#include <optional>
#include <vector>

#include "engine/core/random.h"
#include "games/eliminate/jh/levels.h"
#include "games/eliminate/jh/player_controller.h"

namespace Tovani::Game::Eliminate::JH {

enum class HelixPiece : uint8_t { Normal, Gap, Deadly };

/// Measures of the tower. Its pieces count round from the x axis, as seen from above.
struct Shape {
    static constexpr int pieces = 12;
    static constexpr float helixSpace = 5, firstHelixPosition = -1, thickness = 0.8f, inner = 1.5f, outer = 4.3f;
    static constexpr float axis = 2.5f;                           ///< z of the tower's middle
    static constexpr float ballRadius = 0.72f, ballPlace = 3.1f;  ///< the ball bounces so far in front of the middle
    static constexpr float ringAt(int ring) { return firstHelixPosition - helixSpace * static_cast<float>(ring); }
};

struct HelixController {
    std::array<HelixPiece, Shape::pieces> helixPieces{};
    bool smashed = false;
    void disable(size_t piece) { helixPieces[piece] = HelixPiece::Gap; }
    void setDeadPiece(size_t piece) { helixPieces[piece] = HelixPiece::Deadly; }
    void setNormalPiece(size_t piece) { helixPieces[piece] = HelixPiece::Normal; }
    void shatterAllPieces() { smashed = true, helixPieces.fill(HelixPiece::Gap); }
};
/// Deadly pieces lie only where they leave a way: none under a gap of the ring above, three never side by side,
/// and a gap can be reached from every other piece. So a crowded ring may get fewer than asked for.
HelixController handlingHelix(int gaps, int deadly, const HelixController& above, engine::Random& random);

/// Counts the rings of one fall.
struct HelixDetector {
    int passedCount = 0;   ///< since the last landing
    int currentHelix = 0;  ///< the next ring under the ball; as many as there are: the finish
    void resetPassedCount() { passedCount = 0; }
};

struct RotatorController {
    static constexpr float rotatingSpeed = 50;
    float degrees = 0;  ///< the tower about its axis, clockwise from above
    /// Half a screen held: the left one turns the front of the tower to the left.
    void turn(bool left, float seconds) { degrees += (left ? 1.0f : -1.0f) * rotatingSpeed * seconds; }
};

/// One level: the turning tower, the ball that bounces down it, and the clock.
class Level {
public:
    static constexpr int helixPassedCountForBreak = 2;
    static constexpr float threeStarPercentTime = 50, twoStarPercentTime = 30;

    Level(const LevelData& data, engine::Random& random);

    enum class Contact : uint8_t { None, Bounce, Smash, Death, Finish, TimeUp };
    /// What happened in one frame.
    struct Step {
        bool landed = false;
        float x = 0, top = 0;  ///< where the ball touched
        int ring = 0;          ///< as many as there are: the finish
        Contact contact = Contact::None;
        bool passedRing = false;
    };
    Step step(float seconds, bool clockRuns = true);

    /// After a deadly piece: it is harmless now, and the ball jumps from it.
    void setContinueGame();

    int stars() const;
    float timeLeft() const { return 1 - timeCount / static_cast<float>(timeToPassLevel); }  ///< as a share
    HelixPiece pieceAt(int ring, float x) const;  ///< under this place beside the ball's middle
    float groundBelow() const;                    ///< height of what the ball's shadow falls on
    float finishTop() const { return Shape::ringAt(static_cast<int>(rings.size())) + 1.5f * Shape::thickness; }

    std::vector<HelixController> rings;
    PlayerController player;
    HelixDetector helixDetector;
    RotatorController rotator;
    int timeToPassLevel;
    float timeCount = 0;

private:
    bool countingDownTimeBar(float seconds);  // false: the time is up
    size_t indexAt(float x) const;
    std::optional<float> touch() const;
    Contact contactAt(float x) const;
};

}  // namespace Tovani::Game::Eliminate::JH
