#pragma once

namespace Tovani {

/// The player's own invitation code, and what it brings.
namespace HelpInviteController {
void Show();
}

}  // namespace Tovani
