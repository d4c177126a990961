#pragma once
#include "platform/look/panel.h"

namespace Tovani {

/// A panel for which the hub has made room: the hub comes back with its end. Its close button comes after a second.
look::Panel* newUserPanel(std::string_view name, Game::Palette palette);

}  // namespace Tovani
