#pragma once
#include "platform/look/panel.h"

namespace Tovani::Game {

/// The picture at the top of a result without a record: the game's friend stands in its landscape and says what
/// happened, after a loss drooping under a small rain cloud.
void pictureSetback(look::Panel& panel, std::string_view friendIcon, std::string says, bool lost);

}  // namespace Tovani::Game
