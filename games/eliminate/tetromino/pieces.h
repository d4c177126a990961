#pragma once
#include <vector>

#include "engine/core/random.h"
#include "platform/kit/grid.h"

namespace Tovani::Game::Eliminate::TT {

enum class TetrominoType { J, L, S, Z, T, I, O };
enum class TetrominoBlockType { Blue, Red, Yellow, Green, Brown };

struct TetrominoData {
    /// All ways a type can lie.
    static const std::vector<std::vector<Index>>& tetrominoMap(TetrominoType type);
};

/// A piece on offer.
struct TetrominoBlockDrag {
    int index;  ///< its slot in the tray
    TetrominoType tetrominoType;
    TetrominoBlockType tetrominoBlockType;
    std::vector<Index> listTetromino;
};

/// The four pieces of the tray. They never share a type.
class Tray {
public:
    static constexpr int slots = 4;

    explicit Tray(engine::Random& random) : random(random) {}
    void fill();  ///< four new ones
    const TetrominoBlockDrag& at(int slot) const;
    void replace(int slot);  ///< by one of another type than all offered
    const std::vector<TetrominoBlockDrag>& all() const {
        return dicTetrominoBlock;
    }  ///< in the order in which hints look at them

private:
    engine::Random& random;
    std::vector<TetrominoBlockDrag> dicTetrominoBlock;
    std::ptrdiff_t vacant = slots;  // place that the last replaced piece left
    TetrominoBlockDrag createTetrominoBlockDrag(int slot);
};

}  // namespace Tovani::Game::Eliminate::TT
