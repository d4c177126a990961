#pragma once

namespace Tovani {

/// The player's space number.
namespace AboutController {
void Show();
void OnMine();  ///< the shop's page of the player
}  // namespace AboutController

}  // namespace Tovani
