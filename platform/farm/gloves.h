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

}  // namespace Tovani
