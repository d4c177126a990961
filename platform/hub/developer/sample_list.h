#pragma once

namespace Tovani {

/// A list of numbered items, with a button for each thing that its data source can do.
void showSampleList();

}  // namespace Tovani
