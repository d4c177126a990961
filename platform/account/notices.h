#pragma once

#include <functional>
#include <string_view>

namespace Tovani {

/// Shows the player a short message (`platform/front/toast.h`).
void toast(std::string_view message);
/// When set, gets the messages instead.
extern std::function<void(std::string_view)> onToast;

}  // namespace Tovani
