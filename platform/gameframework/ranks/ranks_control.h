#pragma once
#include <string>

#include "platform/catalogue/game_spec.h"

namespace Tovani::Game {

/// A game's board, over the running scene.
namespace RanksControl {
constexpr int anyMode = -1;
void Show(std::string dappid, int playMode, int desc);  ///< `desc` 1: highest first, else lowest first
inline void Show(std::string dappid, int desc) { Show(std::move(dappid), anyMode, desc); }
void ShowPass(std::string dappid);
}  // namespace RanksControl

/// The players with the most cash.
namespace RichListController {
void Show();
}

namespace UIButtonRank {
/// Games with a board for each mode write theirs here.
inline int playMode = 0;
/// Opens the board that suits the game.
void OnRank(const GameSpec& game);
}  // namespace UIButtonRank

}  // namespace Tovani::Game
