#pragma once
#include <string>

namespace app {

/// Opens the window and plays until the player leaves. `scene`: where to begin; empty: as on a phone.
/// `check`: only until the first screen has answered a touch; 1 when it doesn't.
int run(const std::string& scene, bool check = false);

}  // namespace app
