#pragma once
#include "app/play/virtual_player.h"
#include "games/casual/match30/field.h"

namespace Tovani::Game::Casual::match30 {

/// Drags a piece by its centre until its first unit stands over the cell.
inline void carry(app::VirtualPlayer& player, int slot, Index first) {
    const Field& field = player.the<Field>();
    const PentominoHolder& piece = *field.run.pentominoHolderList[slot];
    const engine::Vec2 below{0, Field::sizeOf(piece).y / 2 + Field::clearance};
    player.drag({player.at(field, Field::defaultPosition(slot)), player.at(field, Field::placeOf({5, 5})),
                 player.at(field, Field::placeOf(first) - Field::unitsOf(piece)[0] - below)});
}

}  // namespace Tovani::Game::Casual::match30
