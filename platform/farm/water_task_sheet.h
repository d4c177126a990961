#pragma once

namespace Tovani {

/// The sheet with the daily ways to water.
namespace WaterDropletsController {
void Show();
}

}  // namespace Tovani
