#pragma once

namespace Tovani {

/// Tells how the farm works, and leads to the tree or to a tribute.
namespace HelpController {
void Show();
}

}  // namespace Tovani
