#pragma once

#include <functional>

/// Signing in and registering, as dialogs over the running scene. Only one of them is open.
namespace Tovani {

namespace LoginController {
/// `then` is what the player wanted to do, and follows a success.
void Show(std::function<void()> then = {});
bool isOpen();
void afterSignIn(std::function<void()> action);  ///< at once for all but a guest
}  // namespace LoginController

namespace LoginRegisterController {
void Show(std::function<void()> then = {});
}  // namespace LoginRegisterController

}  // namespace Tovani
