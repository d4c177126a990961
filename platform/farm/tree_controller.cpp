#include "platform/farm/tree_controller.h"

namespace Tovani {

void TreeController::SetupTree() {}

}  // namespace Tovani
