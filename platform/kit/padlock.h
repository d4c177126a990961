#pragma once
#include "engine/scene/object.h"

namespace Tovani::Game {

/// A padlock over a prop that can't be used yet.
void showLock(engine::Object& item, bool isLock);

}  // namespace Tovani::Game
