#include "platform/farm/back_to.h"

#include "platform/account/scene_loading.h"

namespace Tovani {

bool BackTo::onBack() { return Sences::LoadScene(scene); }

}  // namespace Tovani
