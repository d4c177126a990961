#pragma once
#include <vector>

namespace Tovani::Game::Eliminate::TT {

enum class WaterStaus { safety, danger, breathhold, stifle, death };

/// The harbour's level: creeps up all the time, a step with every piece let go, and falls with cleared rows.
class Water {
public:
    static constexpr float startLevel = -18;

    float level = startLevel;
    void creep();  ///< once a frame while the run goes on
    void rising() { move(0.05f); }
    void descend(int rows) { move(-static_cast<float>(rows * rows)); }
    void flow(float seconds);
    /// Through a snorkel the cat breathes far longer.
    WaterStaus staus(bool snorkel) const;

private:
    struct Move {
        float speed, left;
    };
    std::vector<Move> moves;  // all at once, each over half a second
    void move(float by) { moves.push_back({by / 0.5f, 0.5f}); }
};

enum class CatAnim { Idle, Wink, Breath, Stifle, Breathhold, Cry };

/// What the cat shows for a state of the water.
CatAnim animFor(WaterStaus staus);

}  // namespace Tovani::Game::Eliminate::TT
