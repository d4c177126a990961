#pragma once
#include <array>
#include <optional>
#include <vector>

#include "engine/core/random.h"

namespace Tovani::Game::Eliminate::V2048 {

enum class MoveDirection { Right, Left, Up, Down };

struct Tile {
    int number = 0;               ///< 0: empty
    bool mergedThisTurn = false;  ///< each merges once a move
};

/// The 4 x 4 grid. Cells count from the upper left, row by row.
class GameManager {
public:
    static constexpr int side = 4;
    using Cells = std::array<int, side * side>;

    GameManager() = default;
    explicit GameManager(const Cells& numbers);
    Cells all() const;
    int operator[](int cell) const { return allTiles[static_cast<size_t>(cell)].number; }

    struct Step {
        int from, to;
        bool merged;  ///< into a tile that came before it
        bool operator==(const Step&) const = default;
    };
    struct Move {
        std::vector<Step> steps;  ///< of every tile that went somewhere
        int gained = 0;
        bool moveMade() const { return !steps.empty(); }
    };
    Move move(MoveDirection direction);

    /// A 2, or once in ten a 4, in a random empty cell; none when there is none.
    std::optional<int> generate(engine::Random& random);
    bool canMove() const;
    MoveDirection likelyMove() const;     ///< one that merges, or else one that moves something
    void revive(engine::Random& random);  ///< frees one cell of each row

private:
    using Line = std::array<int, side>;  // cells, from the left or the top

    Tile& tile(int cell) { return allTiles[static_cast<size_t>(cell)]; }
    void resetMergedFlags();
    // The first slide or merge that the line allows; false when there is none.
    bool makeOneMoveDownIndex(const Line& line, Move& move);
    bool makeOneMoveUpIndex(Line line, Move& move);
    std::vector<int> emptyTiles() const;
    void reMove(int row, engine::Random& random);

    std::array<Tile, side * side> allTiles{};
};

}  // namespace Tovani::Game::Eliminate::V2048
