#pragma once

namespace Tovani {

/// Binds the account to the code of the player who invited it.
namespace PromoCodeController {
void Show();
}

}  // namespace Tovani
