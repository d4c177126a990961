#pragma once

/// A rounded tile with a switch for each corner, one that makes it a hole, and a slider for its radius.
namespace Tovani::MaterialManager {
void Show();
}
