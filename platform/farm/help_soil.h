#pragma once

namespace Tovani {

/// The soil's nutrients, and the bags to feed it with.
namespace HelpSoilController {
void Show();
}

}  // namespace Tovani
