#pragma once
#include "engine/scene/object.h"
#include "engine/ui/label.h"
#include "platform/look/type.h"

namespace Tovani {

/// A line of a row or card, from its upper left corner.
engine::Label& leftLine(engine::Object& card, engine::Vec2 at, float width, std::string text,
                        float size = look::noteSize, engine::Color colour = look::ink2);

}  // namespace Tovani
