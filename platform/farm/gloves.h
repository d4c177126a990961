#pragma once

/// A glove picks the tree's current fruit without its target being reached.
namespace Tovani {

namespace HelpGloveController {
void Show();
}

/// Sells gloves for lucky gems.
namespace GloveController {
void Show();
}

/// Tells how the farm works, and leads to the tree or to a tribute.
namespace HelpController {
void Show();
}

}  // namespace Tovani
