#pragma once
#include <algorithm>
#include <utility>
#include <vector>

namespace Tovani::Game::Eliminate::TT {

enum class WaterStatus { safety, danger, breathhold, stifle, death };

/// The harbour's level: creeps up all the time, a step with every piece let go, and falls with cleared rows.
class TetrominoWaterManager {
public:
    static constexpr float startLevel = -18;

    float level = startLevel;
    void creep();  ///< once a frame while the run goes on
    void waterRising() { move(0.05f); }
    void waterDescend(int rows) { move(-static_cast<float>(rows * rows)); }
    void waterDescend() { move(level < startLevel ? 0 : -0.5f); }
    void flow(float seconds);
    float metres() const { return std::max(0.0f, level + 20); }  ///< it may have fallen below the harbour's bed
    /// Through a snorkel the cat breathes far longer.
    WaterStatus getWaterStatus(bool snorkel) const;

private:
    struct Move {
        float speed, left;
    };
    std::vector<Move> moves;  // all at once, each over half a second
    void move(float by) { moves.push_back({by / 0.5f, 0.5f}); }
};

enum class TetrominoCatAnimState { Idle, Wink, Breath, Stifle, Breathhold, Cry };

/// How the cat takes the water.
struct TetrominoCatManager {
    TetrominoCatAnimState catAnimState = TetrominoCatAnimState::Idle;

    bool isPipe() const { return catAnimState == TetrominoCatAnimState::Breath; }
    bool playAnim(WaterStatus status);  ///< true when it is newly troubled
    void playWink() { play(TetrominoCatAnimState::Wink); }
    bool playCry() { return play(TetrominoCatAnimState::Cry); }
    bool playBreathhold() { return play(TetrominoCatAnimState::Breathhold); }
    bool playStifle() { return play(TetrominoCatAnimState::Stifle); }
    void playBreath() { play(TetrominoCatAnimState::Breath); }
    /// A snorkel stays on while the cat can't do without.
    void playPraise(WaterStatus bare) {
        if (bare < WaterStatus::stifle) catAnimState = TetrominoCatAnimState::Idle;
    }

private:
    bool play(TetrominoCatAnimState next) { return !isPipe() && std::exchange(catAnimState, next) != next; }
};

}  // namespace Tovani::Game::Eliminate::TT
