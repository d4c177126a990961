#pragma once
#include "engine/ui/text_input.h"
#include "platform/look/pieces.h"

namespace look {

/// A white field with an icon, at the left of a row that is 120 high.
engine::TextInput& textField(Object& row, float width, const char* icon, const char* hint,
                             engine::TextInput::Kind kind = engine::TextInput::Kind::Text, int limit = 0);

}  // namespace look
