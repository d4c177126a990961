#pragma once
#include <vector>

#include "engine/core/random.h"

namespace Tovani::Game::Casual::Duroz100 {

// Seconds.
constexpr float appearAfter = 0.8f, changePicAfter = 0.8f, resetLevel = 0.4f, disappearTime = 0.8f;
constexpr float instantiateObjectAfter = 1, popTime = 0.2f, revealAfter = popTime + 0.1f, dieAfter = revealAfter + 0.8f;

struct Level {
    int side, numberOfHit;
};
Level levelAfter(int numberOfWinning);

struct Tile {
    bool inPattern = false, isHit = false;
};

/// One run: a pattern flashes and is tapped back, again and again, until the first wrong tap.
class Run {
public:
    enum class Phase { waiting, flashing, closing, tapping, completed, leaving, failed, revealed };
    enum class Tap { ignored, correct, wrong };

    explicit Run(engine::Random& random) : random(&random) {}
    bool advance(float seconds);  ///< true when a new phase has begun
    Tap tap(int tile);

    Phase phase() const { return now; }
    float phaseAge() const { return age; }
    bool canClick() const { return now == Phase::tapping; }
    bool isFail() const { return now >= Phase::failed; }
    bool isOpen(int tile) const;

    int side = 3, numberOfHit = 3, count = 0, numberOfWinning = 0;
    int score = 0;  ///< a point is counted when its tile has popped
    std::vector<Tile> pics = std::vector<Tile>(9);

private:
    bool enter(Phase next);
    void RandomAppear();
    void ResetBack();

    engine::Random* random;
    Phase now = Phase::waiting;
    float age = 0;
    std::vector<float> pointsDue;
};

}  // namespace Tovani::Game::Casual::Duroz100
