#pragma once
#include <string>

namespace app {

/// Opens the window and plays until the player leaves. `scene`: where to begin; empty: as on a phone.
int run(const std::string& scene);

}  // namespace app
