#pragma once
#include "engine/scene/object.h"
#include "engine/ui/text_input.h"

namespace Tovani {

/// A white box in which several lines are written.
engine::TextInput& writingBox(engine::Object& box, const char* hint);

/// A writing box that tells how much of its room is used.
engine::TextInput& messageBox(engine::Object& box, const char* hint, int most);
int lengthOf(std::string_view text);  ///< as the servers count it
/// The trimmed reply; none, and the player is told, when it is too short.
std::optional<std::string> replyIn(const engine::TextInput& input);

}  // namespace Tovani
