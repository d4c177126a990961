#pragma once
#include "engine/draw/mesh.h"
#include "platform/gameframework/shell.h"
#include "platform/kit/wardrobe/wardrobe.h"

namespace Tovani::Game::Racing::SS {

/// A rider and its board. The board lies along z; the rider stands on y = 0 and looks along +z.
struct CharacterInfo {
    static constexpr float deck = 0.4f;  ///< the height of the board's top
    engine::Mesh board, main, hand;
    engine::Mesh scarf;  ///< one piece of its flying end

    static CharacterInfo make(int index);
    /// `side` is -1 or 1, `raised` in degrees.
    static engine::Affine handPlace(float side, float raised);
};

Wardrobe characters(const GameSpec& game);
void selectCharacter(Shell& shell);

}  // namespace Tovani::Game::Racing::SS
