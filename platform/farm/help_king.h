#pragma once

namespace Tovani {

/// All about the reign; here the king names his era.
namespace HelpKingController {
void Show();
}

}  // namespace Tovani
