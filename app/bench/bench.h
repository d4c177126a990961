#pragma once

namespace app {

/// Measures the engine against its budgets; 1 when one is broken.
int bench();

}  // namespace app
