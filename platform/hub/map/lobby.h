#pragma once

namespace Tovani::Game {

namespace LobbyControl {
void Show();
}

}  // namespace Tovani::Game
