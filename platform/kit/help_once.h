#pragma once
#include "engine/scene/object.h"

namespace Tovani::Game {

/// A line of help that shows for four seconds, once for each installation.
void showHelpTextOnce(engine::Object& parent, engine::Vec2 centreFromTopLeft, std::string text);

}  // namespace Tovani::Game
