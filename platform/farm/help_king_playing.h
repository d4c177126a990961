#pragma once

namespace Tovani {

/// How the throne is won.
namespace HelpKingPlayingController {
void Show();
}

}  // namespace Tovani
