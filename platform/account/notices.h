#pragma once

#include <functional>
#include <string_view>

namespace Tovani {

/// Shows the player a short message. The toast's screen sets `onToast`; without it nothing is shown.
void toast(std::string_view message);
extern std::function<void(std::string_view)> onToast;

}  // namespace Tovani
