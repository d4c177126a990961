#pragma once
#include <functional>

namespace app {

/// What `measure` gives in a process of its own, which finds nothing loaded by an earlier one; infinity if it fails.
double measureApart(const std::function<double()>& measure);

}  // namespace app
