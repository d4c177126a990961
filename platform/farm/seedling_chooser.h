#pragma once

namespace Tovani {

/// Chooses what to plant.
namespace SeedlingsController {
void Show();
}

}  // namespace Tovani
