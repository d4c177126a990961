#pragma once
#include <set>
#include <vector>

#include "engine/core/math.h"
#include "engine/core/random.h"

namespace Tovani::Game::Eliminate::SS {

struct SpawnItem {
    enum Kind : uint8_t { Block, BallItem, Bar } kind;
    engine::Vec2 at;  ///< x from the middle, y above the first line's lower edge
    int value = 0;
    float height = 0;  ///< of a bar

    float extent() const { return kind == Bar ? height / 2 : kind == Block ? 1 : 0.5f; }
    float top() const { return at.y + extent(); }
};

/// The endless column, made line after line: a few beans first, then a full barrage, a breath, and then gaps,
/// lines of one to three blocks and barrages in turn.
class Spawner {
public:
    static constexpr int column = 5;
    static constexpr float cellSize = 2, barWidth = 0.16f;
    static constexpr float beginLineBottom = 9.6f;                            ///< of the first line, above the start
    static constexpr float windowTopOffset = 9.6f, windowBottomOffset = -15;  ///< things live so far from the camera

    explicit Spawner(engine::Random& random);
    float bottom() const { return cellSize * static_cast<float>(currentLine); }  ///< of the next line
    std::vector<SpawnItem> nextLine(int ballCount);

private:
    enum Phase : uint8_t { StartingPhase, SecondPhase, Endless } phase = StartingPhase;
    engine::Random& random;
    int currentLine = 0;
    int currentIntervalHeight = 0, lineRemainingBeforeNextBlockLine = 0;
    int currentBlockLineCountBetweenBarrage = 0, blockLineRemainingBeforeNextBarrage = 0;
    using Coordinates = std::pair<int, int>;  // line and column
    std::set<Coordinates> startingPhaseBallCoordinates;

    int draw(int min, int max) { return random.range(min, max + 1); }
    void selectNextIntervalHeight(int height);
    void selectNextBarrage();
    std::vector<bool> chooseColumns();
};

}  // namespace Tovani::Game::Eliminate::SS
