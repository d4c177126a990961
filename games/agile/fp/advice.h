#pragma once
#include <bitset>
#include <optional>

#include "games/agile/fp/rules.h"

namespace Tovani::Game::Agile::FP {

/// What to do next, on the way by which people learn it: the upper rows one after another, then the lower two column by
/// column. The last two numbers of each go in together: one waits in the other's cell, and the other behind it.
struct Advice {
    enum Kind : uint8_t { home, ahead, behind, away } kind;
    int number, partner;                  ///< the partner is 0 where the number goes alone
    int cell;                             ///< where the number is to go
    std::bitset<GameManager::size> kept;  ///< cells that needn't be touched for it
};
std::optional<Advice> adviceFor(const GameManager& board);  ///< none once all numbers are in order

}  // namespace Tovani::Game::Agile::FP
