/*
 * Answers the back key by loading the scene given at construction and returns what LoadScene
 * returns.
 */
#include "platform/farm/back_to.h"

#include "platform/front/scene_loading.h"

namespace Tovani {

bool BackTo::onBack() { return Sences::LoadScene(scene); }

}  // namespace Tovani
