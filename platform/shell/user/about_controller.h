#pragma once
#include "platform/look/panel.h"

namespace Tovani {

/// The player's space number.
namespace AboutController {
void Show();
void OnMine();  ///< the shop's page of the player
}  // namespace AboutController

/// A panel for which the hub has made room: closing it brings the hub back. Its close button comes after a second.
look::Panel* newUserPanel(std::string_view name, Game::Palette palette);

}  // namespace Tovani
