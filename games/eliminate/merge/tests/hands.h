#pragma once
#include "app/play/virtual_player.h"
#include "games/eliminate/merge/bakery.h"
#include "games/eliminate/merge/field.h"

namespace Tovani::Game::Eliminate::MG {

/// Drags what lies in the slot by its middle until it stands over these tiles.
inline void carry(app::VirtualPlayer& player, int slot, const std::vector<Index>& cells) {
    const Field& field = player.the<Field>();
    const engine::Vec2 a = Field::placeOf(cells.front()), b = Field::placeOf(cells.back());
    const engine::Vec2 finger{(a.x + b.x) / 2, std::min(a.y, b.y) - pitch / 2 - Field::clearance};
    player.drag({player.at(field, Field::slotMiddle(slot)), player.at(field, Field::placeOf({2, 2})),
                 player.at(field, finger)});
}

}  // namespace Tovani::Game::Eliminate::MG
