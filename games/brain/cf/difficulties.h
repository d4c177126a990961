#pragma once
#include "platform/gameframework/shell.h"

namespace Tovani::Game::Brain::CF {

/// A row for each difficulty. A tap puts it into the record, then `chosen` is called.
void addDifficulties(look::Panel& panel, Shell& shell, std::function<void()> chosen);

}  // namespace Tovani::Game::Brain::CF
