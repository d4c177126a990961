#pragma once
#include "app/play/virtual_player.h"
#include "games/puzzles/blockpuzzle/ui_manager.h"

namespace Tovani::Game::BlockPuzzle {

/// Drags a shape by its middle until its anchor stands over the cell.
inline void carry(app::VirtualPlayer& player, int slot, Index anchor) {
    const Field& field = player.the<UIManager>();
    const engine::Rect bounds = field.boundsOf(*field.play.tray.blockContainer[slot]);
    const engine::Vec2 finger =
        field.placeOf(anchor) + bounds.centre() - engine::Vec2{0, bounds.h / 2 + Field::clearance};
    player.drag(
        {player.at(field, Field::slotPlace(slot)), player.at(field, layout::rug.centre()), player.at(field, finger)});
}

}  // namespace Tovani::Game::BlockPuzzle
